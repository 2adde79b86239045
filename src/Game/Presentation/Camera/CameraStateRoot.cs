using System;

namespace DravGame;

/// <summary>What the camera does at each time of a match. One child at a time places it.</summary>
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

/// <summary>Base of all that place the camera.</summary>
public abstract class CameraState : ExFsmState
{
    protected static CameraController Controller => CameraController.Instance!;
    protected static BattleEngine? Engine => BattleEngine.Current;

    /// <summary>Whom the camera serves; null as soon as somebody else is watched.</summary>
    protected static Character? Target => Engine?.GetFocusedCharacter() is { } focused && focused == Controller.TargetChar ? focused : null;

    /// <summary>In these matches the dead look around.</summary>
    protected static bool HasCamps => Engine?.Mode is LevelMode.Team or LevelMode.Rank or LevelMode.OverThrowBattle;

    /// <summary>How far behind the wall the camera may be: it stands that far behind its hero.</summary>
    const float Margin = 13;

    /// <summary>Moves a place into the map; its height stays.</summary>
    public static Vec3 WithinMap(Vec3 place)
    {
        if (MapDataHolder.Instance.Live() is not { MapRange: var range }) return place;
        return new Vec3(Math.Clamp(place.X, range.X - Margin, range.MaxX + Margin), place.Y,
            Math.Clamp(place.Z, range.Y - Margin, range.MaxY + Margin));
    }

    protected void Goto(CameraStateRoot.ChildStateId id) => GotoBrotherState((int)id);
}

public sealed class CameraStateSleep : CameraState;

/// <summary>Rests where the last journey ended.</summary>
public sealed class CameraComplete : CameraState;

/// <summary>Waits for somebody to follow, and looks as that one's camp does.</summary>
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

    /// <summary>The player is out of the match, and looks on.</summary>
    static bool IsOnlyWatched(BattleEngine engine) =>
        engine.Type is LevelType.Normal or LevelType.Teaching && engine.MyPlayerIndex != engine.Info.MyPlayerIndex;
}
