using System;

namespace DravGame;

/// <summary>The states of the camera in a match. The active one places the camera.</summary>
public sealed class CameraStateRoot : ExFsmState
{
    public enum ChildStateId { Sleep, Init, Follow, Dead, FreeMove, End_Up, End_Move, Complete, WatchFollow }

    public CameraStateRoot()
    {
        AddAsDefaultChildState((int)ChildStateId.Sleep, new CameraStateSleep());
        AddChildState((int)ChildStateId.Init, new CameraStateInit());
        AddChildState((int)ChildStateId.Follow, new CameraStateFollow());
        AddChildState((int)ChildStateId.Dead, new CameraStateDead());
        AddChildState((int)ChildStateId.FreeMove, new CameraStateFreeMove());
        AddChildState((int)ChildStateId.End_Up, new CameraStateEnd());
        AddChildState((int)ChildStateId.End_Move, new CameraStateEndMove());
        AddChildState((int)ChildStateId.Complete, new CameraComplete());
        AddChildState((int)ChildStateId.WatchFollow, new CameraWatchFollow());
    }

    public void Start() => SwitchChildState((int)ChildStateId.Init);
    public void Stop() => SwitchChildState((int)ChildStateId.Sleep);
}

/// <summary>Base class of the states that place the camera.</summary>
public abstract class CameraState : ExFsmState
{
    protected static CameraController Controller => CameraController.Instance!;
    protected static BattleEngine? Engine => BattleEngine.Current;

    /// <summary>The character that the camera follows; null as soon as another character is watched.</summary>
    protected static Character? Target => Engine?.GetFocusedCharacter() is { } focused && focused == Controller.TargetChar ? focused : null;

    /// <summary>True in the modes in which dead players may look around.</summary>
    protected static bool HasCamps => Engine?.Mode is LevelMode.Team or LevelMode.Rank or LevelMode.OverThrowBattle;

    /// <summary>
    /// Distance, in units, by which the camera may be outside the map. It needs that when its hero is at the edge, since it stands behind the hero.
    /// </summary>
    const float Margin = 13;

    /// <summary>Returns the position moved into the map, at the same height.</summary>
    public static Vec3 WithinMap(Vec3 place)
    {
        if (MapDataHolder.Instance.Live() is not { MapRange: var range }) return place;
        return new Vec3(Math.Clamp(place.X, range.X - Margin, range.MaxX + Margin), place.Y,
            Math.Clamp(place.Z, range.Y - Margin, range.MaxY + Margin));
    }

    protected void Goto(CameraStateRoot.ChildStateId id) => GotoBrotherState((int)id);
}

public sealed class CameraStateSleep : CameraState;

/// <summary>Leaves the camera where its last movement has ended.</summary>
public sealed class CameraComplete : CameraState;

/// <summary>Waits for a character to follow, then turns the camera in the direction of the character's camp.</summary>
public sealed class CameraStateInit : CameraState
{
    protected override void OnUpdate()
    {
        if (Engine is not { } engine || engine.GetFocusedCharacter() is not { } focused) return;
        if (engine.Scene?.MapData.Live() is not { CampConfigHolders: not null } map)
        {
            MDebug.LogError("engine.MapData == null || engine.MapData.CampConfigHolders == null");
            return;
        }
        Controller.Init(focused, map.GetCampConfig(focused.Camp)?.InitialCameraRotateAngle ?? 0);
        if (IsOnlyWatched(engine)) Goto(CameraStateRoot.ChildStateId.WatchFollow);
        else Goto(focused.Alive || !HasCamps ? CameraStateRoot.ChildStateId.Follow : CameraStateRoot.ChildStateId.FreeMove);
    }

    /// <summary>Returns whether the player is out of the match and only watches.</summary>
    static bool IsOnlyWatched(BattleEngine engine) =>
        engine.Type is LevelType.Normal or LevelType.Teaching && engine.MyPlayerIndex != engine.Info.MyPlayerIndex;
}
