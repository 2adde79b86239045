using System;
using Engine.Physics;

namespace DravGame.Skill.SkillScript;

/// <summary>Shoots a hook, which pulls the caster to whatever it hits, at the speed at which the hook flew.</summary>
public sealed class Hook : SkillScriptBase
{
    const int HookProjectile = 2504, GroundProbe = 5;

    /// <summary>Talent that rewards the caster for hooking a hero.</summary>
    const int Talent = 2513200;
    /// <summary>Buff for a caster who has hooked a hero and has the talent that rewards it.</summary>
    const int TalentBuff = 2513201;

    /// <summary>Share of the pull's duration after which the caster is shown landing instead of flying.</summary>
    static readonly VFixedPoint landing = VFixedPoint.Create(0.7f);

    int moveTimer;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        EmitProjectile(HookProjectile, GetFirePosition(), GetProjectileVelocity());
        return false;
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        if (impactTarget == Caster)
        {
            base.OnProjectileImpact(projectile, impactPos, impactTarget, false);
            return;
        }
        if (impactTarget is null && !impactTerrain)
        {
            projectile.Terminate();
            return;
        }
        VFixedPoint speed = projectile.Velocity.magnitude;
        VInt3 hookPoint = impactPos - projectile.Velocity.Normalize() * Caster.Info.BodyRadius;
        // Others whom a hook pulls through high ground may be just below its surface: they count as standing on it.
        VInt3 end = impactTarget is null ? GroundBelow(hookPoint, GroundProbe) ?? hookPoint
            : GroundBelow(impactTarget.Position.AddV3Y(VFixedPoint.One), 1) ?? impactTarget.Position;
        VFixedPoint duration = speed > VFixedPoint.Zero ? (end - Caster.Position).magnitude / speed : VFixedPoint.Zero;

        HoldOn(projectile, duration);
        Engine.Timer.Clear(ref moveTimer);
        moveTimer = Engine.Timer.SetTimer(VFixedPoint.Zero, CreateMoveAction(Caster.Position, end, duration), Engine.Dt, isLoop: true);
        ShowFlight(true);
        if (impactTarget is { Type: CharacterType.Player } && HasBuff(Caster, Talent)) FireBuff(Caster, TalentBuff);
    }

    /// <summary>Keeps the hook where it has struck for as long as it pulls the caster.</summary>
    void HoldOn(Projectile projectile, VFixedPoint duration)
    {
        projectile.Stop();
        projectile.IgnoreLifeTime();
        int thisFlight = projectile.Flight;
        Engine.Timer.SetTimer(duration, () =>
        {
            if (projectile.Flight == thisFlight) projectile.Terminate();
        });
    }

    /// <summary>Returns a timer action that moves the caster from start to end through all obstacles, one step in each logic frame.</summary>
    Action CreateMoveAction(VInt3 start, VInt3 end, VFixedPoint duration)
    {
        VFixedPoint elapsed = VFixedPoint.Zero;
        return () =>
        {
            if (elapsed >= duration * landing || !Caster.Alive) ShowFlight(false);
            if (elapsed >= duration || !Caster.Alive)
            {
                Engine.Timer.Clear(ref moveTimer);
                return;
            }
            elapsed += Engine.Dt;
            Caster.CarryTo(VInt3.Lerp(start, end, FMath.Min(elapsed / duration, VFixedPoint.One)));
        };
    }

    static VInt3? GroundBelow(VInt3 point, int depth) =>
        Rays.Below(point.vec3, depth, LayerManager.Mask.AllBlockPhysics, out RayHit hit) ? new VInt3(hit.Point, 1) : null;

    void ShowFlight(bool isFlying) => Caster.AnimComp.CallSafely(static (model, isFlying) => model.SetTransformed(isFlying), isFlying);
}
