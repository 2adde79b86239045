using DravGame.CharacterScript;
using Engine.Visuals;

namespace DravGame;

// Models of barrels, robots, drones and towers, which the simulation treats as characters. Barrels and the EVE robot stay where they were put; they and the
// scout drone appear without a fade.

public class BarrelActor : CharacterActor
{
    /// <summary>Id of the cue for a barrel that is about to burst.</summary>
    public const int CmtStartBomb = 10000026;

    /// <summary>Range of a barrel's explosion, in units, that the disc on the ground shows at its normal size.</summary>
    const float DrawnRange = 2.15f;

    public override void UpdatePerformance(float dt)
    {
        if (GetCharacter() is not { } owner) return;
        IsVisible = owner.IsVisible;
        owner.FacadeComp.UpdateLogicPos();
        owner.HudComp.SetHeadUiInGrass(false);
        owner.HudComp.AffectActor(this, dt);
    }

    public void StartBomb(float range)
    {
        if (GetCharacter() is not { } owner) return;
        (owner.AnimComp.AnimCtrl as CacBarrel)?.StartBomb();
        owner.EffectComp.PlayCmt(CmtStartBomb);
        ShowRange(range);
    }

    public override void DoDead(bool isCritical)
    {
        base.DoDead(isCritical);
        ShowRange(0);
    }

    void ShowRange(float range)
    {
        if (Placement.Find("Range") is { } disc) disc.LocalScale = new Vec3(range / DrawnRange, range / DrawnRange, 1);
    }
}

public class EVEActor : CharacterActor
{
    public override void UpdatePerformance(float dt)
    {
        if (GetCharacter() is not { } owner) return;
        IsVisible = owner.IsVisible;
        owner.HudComp.SetHeadUiInGrass(false);
        owner.HudComp.AffectActor(this, dt);
    }

    public override void DoDead(bool isBombDead) => (GetCharacter()?.AnimComp.AnimCtrl as CacEVE)?.SetDead();
    public override void OnRevive() => (GetCharacter()?.AnimComp.AnimCtrl as CacEVE)?.SetIdle();
}

public class EngineerRobotActor : CharacterActor
{
    /// <summary>Mark on the robot in the colour of the robot's side.</summary>
    [Saved] SpriteView? spriteRenderer;

    /// <summary>Updates the model, and its mark too, since a viewer may change sides.</summary>
    public override void UpdatePerformance(float dt)
    {
        base.UpdatePerformance(dt);
        if (GetCharacter() is EngineerRobot { Owner: { } owner } robot) robot.AnimComp.ShowSide(owner.IsFocuesedCharCamp());
    }

    public void SetColor(Colour colour)
    {
        if (spriteRenderer.Live() is { } mark) mark.Colour = colour;
    }
}

public class ScoutDroneActor : CharacterActor
{
    public override void UpdatePerformance(float dt)
    {
        if (GetCharacter() is not { } owner) return;
        IsVisible = owner.IsVisible;
        owner.FaceDirComp.AffectActor(this, dt);
        owner.MoveComp.AffectActor(this, dt);
    }
}

public class BTowerActor : CharacterActor;

/// <summary>Colours a part of a barrel's explosion. Animation clips change the colour.</summary>
public class BarrelExploseAppend : SceneComponent
{
    public enum AffectType { SpriteRender, MeshRender }

    public Colour AnimColor = Colour.White;
    public AffectType RenderType;

    SpriteView? spriteRender;
    MeshView? meshRender;

    public override void OnFirstFrame()
    {
        if (RenderType == AffectType.SpriteRender) spriteRender = Object.Get<SpriteView>();
        else meshRender = Object.Get<MeshView>();
    }

    public override void OnFrame()
    {
        if (spriteRender.Live() is { } sprite) sprite.Colour = AnimColor;
        if (meshRender.Live() is { } mesh) mesh.OwnMaterial.Values.Colours["_EmissionColor"] = AnimColor;
    }
}
