using Engine.Physics;

namespace DravGame.Skill;

// Collisions of a projectile: with characters first, then with shields, then with the scene.
public sealed partial class Projectile
{
    /// <summary>Checks the projectile's way in this frame for collisions, and shortens it where the scene stops the projectile.</summary>
    void CollisionCheck(ref VInt3 advance)
    {
        int thisFlight = Flight;
        var collides = (ProjectileCollideType)Config.TakeEffectCondition;
        if (CanCollideCharacter(collides) && CheckCollideCharacters(advance, false, out VInt3 hitPos, out Character? hitTarget))
        {
            OnImpact(hitPos, false, hitTarget);
            if (HasEnded(thisFlight)) return;
            // Another character may stand exactly where the target of a homing projectile stands.
            if (Info.LockTargetIndex > 0 && CheckCollideCharacters(advance, true, out hitPos, out hitTarget)) OnImpact(hitPos, false, hitTarget);
            if (HasEnded(thisFlight)) return;
        }
        if (CheckCollideShield(advance))
        {
            OnImpact(Position, false, null);
            if (HasEnded(thisFlight)) return;
        }
        if (!CanCollideTerrain(collides)) return;
        if (firstCollisionCheck)
        {
            firstCollisionCheck = false;
            CheckInitPositionInsideBlock(ref advance);
            if (HasEnded(thisFlight)) return;
        }
        CheckCollideTerrain(ref advance);
    }

    static bool CanCollideTerrain(ProjectileCollideType type) => type is ProjectileCollideType.All or ProjectileCollideType.Terrain;
    static bool CanCollideCharacter(ProjectileCollideType type) => type is ProjectileCollideType.All or ProjectileCollideType.Character;

    /// <summary>Finds a character that the projectile reaches in this frame: the first in the engine's list of characters, not the nearest.</summary>
    /// <param name="onlyTarget">Whether to look only for the target that the projectile follows.</param>
    bool CheckCollideCharacters(VInt3 advance, bool onlyTarget, out VInt3 hitPos, out Character? hitTarget)
    {
        VInt3 flat = advance.SetV3Y(VFixedPoint.Zero), ahead = flat.Normalize(), side = VInt3.Cross(ahead, VInt3.up);
        VFixedPoint length = flat.magnitude;
        SkillCondition? skill = GetRelatedSkill();
        for (hitTarget = Engine.GetBegin(CharacterType.All); hitTarget is not null; hitTarget = Engine.GetNext(hitTarget, CharacterType.All))
        {
            if (onlyTarget && hitTarget.CharacterIndex != Info.LockTargetIndex) continue;
            if (hitTarget.Alive && CheckCollide(side, ahead, length, advance.y, hitTarget, out hitPos) && CanCollideWith(hitTarget, skill)
                && !(skill?.Aoe is { Block: true } && CheckAoeBlock(hitTarget))) return true;
        }
        hitPos = VInt3.zero;
        return false;
    }

    /// <summary>True when the projectile's box passes through the character's body in this frame.</summary>
    bool CheckCollide(VInt3 side, VInt3 ahead, VFixedPoint length, VFixedPoint rise, Character character, out VInt3 impactPos)
    {
        impactPos = VInt3.zero;
        VInt3 way = (character.Position - Position).SetV3Y(VFixedPoint.Zero);
        VFixedPoint width = character.Info.BodyRadius + Config.CollisionR;
        if (VInt3.Dot(way, side).Abs() > width) return false;
        VFixedPoint reach = VInt3.Dot(way, ahead);
        if (reach < VFixedPoint.Zero || reach > length + character.Info.BodyRadius) return false;
        // A vertical flight has no direction ahead or to the side, so the horizontal distance decides.
        if (length == VFixedPoint.Zero && way.magnitude > width) return false;

        VFixedPoint middle = Position.y + rise / 2, foot = character.Position.y;
        if (middle + Config.CollisionH < foot || middle - Config.CollisionH > foot + Character.Height) return false;
        impactPos = Position + ahead * reach;
        return true;
    }

    /// <summary>True when the projectile can hit the character. A homing projectile can always hit its target.</summary>
    bool CanCollideWith(Character character, SkillCondition? skill) =>
        character.CharacterIndex == Info.LockTargetIndex || skill is not null && skill.CheckAffectType(skill.Owner, character);

    /// <summary>True when a wall stands between the projectile and the character's eyes.</summary>
    bool CheckAoeBlock(Character character)
    {
        VInt3 way = character.EyePos - Position;
        return CastRay(Position, way, VFixedPoint.Zero, out _);
    }

    /// <summary>True when the projectile meets a shield of another camp in this frame.</summary>
    bool CheckCollideShield(VInt3 advance)
    {
        const int allCamps = 0xFFFFFF;
        int campMask = BattleUtilities.GetCampMask(GetRelatedSkill()?.Owner.Camp ?? 0) ^ allCamps;
        return BattleUtilities.SegmentShieldSweep(Engine, Position, Position + advance, campMask, out _, out _);
    }

    /// <summary>Stops a projectile at once when a wall lies between the caster and its starting point, so that no weapon fires through walls.</summary>
    void CheckInitPositionInsideBlock(ref VInt3 advance)
    {
        if (Engine.GetCharacter(Info.CasterIndex) is not { } caster) return;
        VInt3 from = caster.Position.SetV3Y(Position.y), way = Position - from;
        if (CastRay(from, way, VFixedPoint.Zero, out RayHit hit)) OnCollideTerrain(hit, ref advance);
    }

    /// <summary>Checks the projectile's way in this frame against the scene. A falling one lands as soon as it would touch the ground below it.</summary>
    void CheckCollideTerrain(ref VInt3 advance)
    {
        bool isHit = CastRay(Position, advance, Config.CollisionR, out RayHit hit);
        if (!isHit && Gravity > VFixedPoint.Zero && advance.y < VFixedPoint.Zero)
            isHit = CastRay(Position, VInt3.up * advance.y, Config.CollisionR, out hit);
        if (isHit) OnCollideTerrain(hit, ref advance);
    }

    /// <summary>Finds the nearest scenery on a way, or up to a distance beyond its end.</summary>
    static bool CastRay(VInt3 from, VInt3 way, VFixedPoint beyond, out RayHit hit)
    {
        // The length of a fixed-point vector is rounded down: the projectile could end inside a wall, which a ray from there no longer meets.
        Vec3 along = way.vec3;
        return Rays.Nearest(from.vec3, along, along.Length + beyond.ToFloat, LayerManager.Mask.AllBlockPhysics, out hit);
    }

    void OnCollideTerrain(in RayHit hit, ref VInt3 advance)
    {
        var place = new VInt3(hit.Point + hit.Normal * 0.1f, 1);
        if (Engine.Scene.GetPhysicsEntity(hit.Collider.Object)?.Owner is { } character
            && CanCollideCharacter((ProjectileCollideType)Config.TakeEffectCondition) && CanCollideWith(character, GetRelatedSkill()))
        {
            OnImpact(place, false, character);
            return;
        }
        advance = place - Position;
        if (Config.ImpactAfterCollide) OnImpact(place, true, null);
        else if (Config.Bounciness > VFixedPoint.Zero) OnBounce(place, new VInt3(hit.Normal, 1));
        else if (Config.StickBuilding)
        {
            isStopped = true;
            Velocity = VInt3.zero;
            stuckObject = Engine.Scene.GetMoveObject(hit.Collider.Object);
        }
    }

    /// <param name="isTerrain">True for a hit on the scene. Without scene and target, the projectile has hit a shield or reached its end.</param>
    void OnImpact(VInt3 impactPos, bool isTerrain, Character? impactTarget)
    {
        this.CallSafely(static (shot, hit) => shot.PlayImpactFx(hit.impactPos, hit.isTerrain, hit.impactTarget), (impactPos, isTerrain, impactTarget));
        int thisFlight = Flight;
        stateCallback?.OnProjectileImpact(this, impactPos, impactTarget, isTerrain);
        if (HasEnded(thisFlight)) return;
        if (Config.DestroyAfterImpact || impactTarget is not null && impactTarget.CharacterIndex == Info.LockTargetIndex) Terminate();
    }

    /// <summary>Reflects the projectile, which loses some of its speed. A projectile that is too slow stops.</summary>
    void OnBounce(VInt3 impactPosition, VInt3 normal)
    {
        if (isStopped) return;
        BounceTimes++;
        if (Velocity.magnitude <= Config.MinBounceSpeed)
        {
            isStopped = true;
            Velocity = VInt3.zero;
        }
        else
        {
            Velocity = (Velocity + normal * VInt3.Dot(Velocity, normal) * -2) * Config.Bounciness;
            var kept = new VInt3(Config.BounceOnXAxis ? 1 : 0, Config.BounceOnYAxis ? 1 : 0, Config.BounceOnZAxis ? 1 : 0);
            if (kept != VInt3.zero) Velocity *= kept;
        }
        stateCallback?.OnProjectileBounce(this, impactPosition, null);
    }
}
