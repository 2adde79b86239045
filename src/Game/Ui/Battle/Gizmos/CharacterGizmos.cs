using System.Collections.Generic;

namespace DravGame;

/// <summary>A mark on the ground that belongs to the player's hero. Hidden it waits far away.</summary>
public abstract class ICharacterGizmo : SceneComponent
{
    bool isEnabled;

    public bool Enable
    {
        get => isEnabled;
        set
        {
            if (value == isEnabled) return;
            isEnabled = value;
            if (value) Object.Active = true;
            else Placement.Position = WeaponGizmo.DummyPos;
        }
    }

    /// <summary>Called before the first frame.</summary>
    public virtual void OnStart() => Placement.Position = WeaponGizmo.DummyPos;

    /// <summary>Once a frame, while the hero is alive and to be seen.</summary>
    public abstract void OnLateUpdate(Character focusedCharacter);
}

/// <summary>Runs the marks below it.</summary>
public sealed class CharacterGizmoManager : SceneComponent
{
    List<ICharacterGizmo> childGizmos = [];

    public override void OnFirstFrame()
    {
        childGizmos = Object.AllBelow<ICharacterGizmo>();
        foreach (ICharacterGizmo gizmo in childGizmos) gizmo.OnStart();
    }

    public override void OnLateFrame()
    {
        if (BattleEngine.Current is not { State: BattleEngine.EState.Running } engine
            || engine.GetFocusedCharacter() is not { Alive: true } hero || hero.Actor.Live() is null)
        {
            CloseAllGizmo();
            return;
        }
        for (int i = 0; i < childGizmos.Count; i++) childGizmos[i].OnLateUpdate(hero);
    }

    public void CloseAllGizmo()
    {
        for (int i = 0; i < childGizmos.Count; i++) childGizmos[i].Enable = false;
    }
}

/// <summary>A shadow on the ground below whoever is above it.</summary>
public abstract class ShadowPositionGizmo : ICharacterGizmo
{
    /// <summary>Height above the ground.</summary>
    [Saved] float offsetY;

    protected void Show(Character character, float height, bool isHigh)
    {
        Enable = isHigh;
        if (isHigh) Placement.Position = character.Actor!.Placement.Position + Vec3.Up * (offsetY - height);
    }
}

/// <summary>Where a hero who was thrown or leaps comes down.</summary>
public sealed class InAirShadowPositionGizmo : ShadowPositionGizmo
{
    public override void OnLateUpdate(Character focusedCharacter)
    {
        float height = focusedCharacter.HeightToGround.ToFloat;
        Show(focusedCharacter, height, height >= GameConst.ShadowHeight.Number);
    }
}

/// <summary>Below a hero who flies over what stands in the way.</summary>
public sealed class FlyOverShadowPositionGizmo : ShadowPositionGizmo
{
    static readonly VFixedPoint MinFloatHeightToShowGizmo = VFixedPoint.One;

    public override void OnLateUpdate(Character focusedCharacter)
    {
        VFixedPoint height = focusedCharacter.Info[CharacterPropertyType.FloatHeight];
        Show(focusedCharacter, height.ToFloat, height >= MinFloatHeightToShowGizmo);
    }
}
