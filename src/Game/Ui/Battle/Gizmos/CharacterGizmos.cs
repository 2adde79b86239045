using System.Collections.Generic;

namespace DravGame;

/// <summary>Base class of marks on the ground that belong to the player's hero. A hidden mark is moved far away.</summary>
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

    /// <summary>Moves the hero's mark on the ground out of view. Called before the first frame.</summary>
    public virtual void OnStart() => Placement.Position = WeaponGizmo.DummyPos;

    /// <summary>Updates the hero's mark on the ground. Called once a frame while the hero is alive and has a model.</summary>
    public abstract void OnLateUpdate(Character focusedCharacter);
}

/// <summary>Updates all marks on the ground that belong to the player's hero. The marks are children of this component's object.</summary>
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

/// <summary>Base class of shadows on the ground below a hero in the air.</summary>
public abstract class ShadowPositionGizmo : ICharacterGizmo
{
    /// <summary>Height of the hero's shadow above the ground, in world units.</summary>
    [Saved] float offsetY;

    protected void Show(Character character, float height, bool isHigh)
    {
        Enable = isHigh;
        if (isHigh) Placement.Position = character.Actor!.Placement.Position + Vec3.Up * (offsetY - height);
    }
}

/// <summary>Shadow on the ground below a hero who was thrown or leaps.</summary>
public sealed class InAirShadowPositionGizmo : ShadowPositionGizmo
{
    public override void OnLateUpdate(Character focusedCharacter)
    {
        float height = focusedCharacter.HeightToGround.ToFloat;
        Show(focusedCharacter, height, height >= GameConst.ShadowHeight.Number);
    }
}

/// <summary>Shadow on the ground below a hero who flies over obstacles.</summary>
public sealed class FlyOverShadowPositionGizmo : ShadowPositionGizmo
{
    static readonly VFixedPoint MinFloatHeightToShowGizmo = VFixedPoint.One;

    public override void OnLateUpdate(Character focusedCharacter)
    {
        VFixedPoint height = focusedCharacter.Info[CharacterPropertyType.FloatHeight];
        Show(focusedCharacter, height.ToFloat, height >= MinFloatHeightToShowGizmo);
    }
}
