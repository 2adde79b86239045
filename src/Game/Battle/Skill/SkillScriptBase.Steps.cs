using Engine.Physics;

namespace DravGame.Skill;

// Helper methods from which many skill scripts are built.
public partial class SkillScriptBase
{
    /// <summary>Duration of a state that lasts until other code ends it.</summary>
    protected static readonly VFixedPoint ForGood = VFixedPoint.Create(-1);

    protected BattleEngine Engine => Caster.Engine;
    protected SkillInfo Info => Condition.Info;

    /// <summary>Id of the caster's skin; 0 for heroes without a skin.</summary>
    protected int SkinId => Caster.Info.SkinInfo?.ID ?? 0;

    /// <summary>True when the character has the buff. Also true for a buff that has ended but has not been removed yet.</summary>
    protected bool HasBuff(Character? character, int buffId) => Engine.BuffMgr.FindBuff(character, buffId) is not null;

    /// <summary>Returns the number of stacks of a buff; 0 without the buff.</summary>
    protected int StackCount(Character character, int buffId) => Engine.BuffMgr.FindBuff(character, buffId)?.CurrentStackCount ?? 0;

    /// <summary>Converts a script argument that holds an id or a count to an integer.</summary>
    protected static int Whole(VFixedPoint argument) => (int)argument.ToInt;

    protected VFixedPoint DistanceTo(Character other) => (other.Position - Caster.Position).magnitude;

    /// <summary>True when a wall stands between the caster's eyes and those of another character.</summary>
    protected bool IsBehindWall(Character other) => Engine.SkillMgr.PerformRaycast(Caster.EyePos, other.EyePos, other);

    /// <summary>Place on the ground to which the aim points.</summary>
    protected VInt3 AimedPlace => GroundAt(Result.MainVector);

    /// <summary>Returns the ground at an offset from the caster. It may be higher or lower than the caster, on a ramp or below an edge.</summary>
    protected VInt3 GroundAt(VInt3 offset)
    {
        VInt3 place = Caster.Position + offset.SetV3Y(VFixedPoint.Zero);
        return GroundBelow(place.AddV3Y(VFixedPoint.One)) ?? place;
    }

    /// <summary>
    /// Position to which a blink moves the caster. With a BlinkCalculator this is the free ground found while aiming, which stays the same when the caster is
    /// pushed.
    /// </summary>
    protected VInt3 BlinkTarget => Condition.Calculator is BlinkCalculator ? Result.AimedPosition : Caster.Position + Result.MainVector;

    /// <summary>Landing position of a throw; null when the aim has found none.</summary>
    protected VInt3? ThrowTarget => Result.TrajectoryPointCount > 0 ? Result.TrajectoryPoints[Result.TrajectoryPointCount - 1] : null;

    /// <summary>Place on the ground for what a throw leaves behind; null when the aim has found none. Where the throw hits a wall, it is the foot of the wall.</summary>
    protected VInt3? ThrownOnGround => ThrowTarget is { } place ? GroundBelow(place) ?? place : null;

    /// <summary>Gives the caster a buff on the first attack frame.</summary>
    protected void FireBuffOnFirstFrame(int currentAttackFrame, int buffId)
    {
        if (currentAttackFrame == 0) FireBuff(Caster, buffId);
    }

    /// <summary>
    /// On the first attack frame, gives the caster a buff, mostly one that slows. The skill's last script argument is the buff's id, or 0 for no buff.
    /// </summary>
    protected void FireBuffOnFirstFrame(int currentAttackFrame) => FireBuffOnFirstFrame(currentAttackFrame, Whole(Info.ScriptArg5));

    /// <summary>Starts or ends a stance of the caster, which is a buff. Does nothing in the air.</summary>
    protected void ToggleStance(int buffId)
    {
        if (!Caster.IsOnGround) return;
        if (Engine.BuffMgr.FindBuff(Caster, buffId) is { IsFinished: false }) Engine.BuffMgr.RemoveBuff(Caster, buffId);
        else FireBuff(Caster, buffId);
    }

    /// <summary>Moves a skill of the caster into a slot. The skill from that slot moves into the slot that becomes free.</summary>
    protected void PutInSlot(int slot, int skillId)
    {
        if (Caster.GetSkillByID(skillId) is { } skill) Caster.ExchangeSkill(slot, skill.Slot);
    }

    protected void StandStill(VFixedPoint time)
    {
        Caster.TurnOnState(CharacterStateType.Crippled, time);
        Caster.TurnOnState(CharacterStateType.CannotRotate, time);
    }

    /// <summary>Turns the caster to the aim and holds it still for some seconds.</summary>
    protected void Brace(VFixedPoint time)
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        StandStill(time);
    }

    /// <summary>Moves the caster over a distance in a given time, and then holds it still for a while.</summary>
    protected void Dash(VInt3 direction, VFixedPoint distance, VFixedPoint time, VFixedPoint stopTime) =>
        Caster.PushSelf(direction * distance / time, time, stopTime);

    /// <summary>Makes the caster fly, with speeds in units per second; a negative speed ahead means backwards. The caster may still turn and shoot.</summary>
    protected void Jet(VInt3 direction, int ahead, int up, VFixedPoint time) =>
        Caster.JetPush((direction.Normalize() * ahead).SetV3Y(VFixedPoint.Create(up)), time);

    /// <summary>Turns a velocity around the vertical axis.</summary>
    protected static VInt3 Turn(VInt3 velocity, VFixedPoint degrees) =>
        FMath.Trig.CalcAnotherVector(velocity.Normalize(), degrees) * velocity.magnitude;

    protected Projectile? EmitProjectile(int id, VInt3 position, VInt3 velocity) =>
        EmitProjectile(new Projectile.ProjectileInfo { Id = id, Position = position, Velocity = velocity });

    /// <summary>Plays one of the skill's cues on a character.</summary>
    protected void PlayCue(int id, Character owner) => Condition.Fx.CallSafely(static (fx, id, owner) => fx.PlayCmtOn(owner, id), id, owner);

    /// <summary>Tells the skill's cues whether the next hit is vital.</summary>
    protected void ShowVital(bool isVital) =>
        Condition.Fx.CallSafely(static (fx, isVital) => fx.GetBlackboard().SetData("isVitalEffect", isVital), isVital);

    /// <summary>Puts up a summon at a position, in the caster's camp and facing like the caster.</summary>
    protected T? Build<T>(int id, VInt3 position) where T : Character
    {
        T? summon = Caster.CreateSummon<T>(id, CharacterType.Summon, false);
        summon?.SetPosition(position);
        return summon;
    }

    /// <summary>Puts up a summon that lives for some seconds.</summary>
    protected Summon? Build(int id, VInt3 position, VFixedPoint lifeTime)
    {
        Summon? summon = Build<Summon>(id, position);
        summon?.SetLifeTime(lifeTime);
        return summon;
    }

    /// <summary>Lays a summon that lives for some seconds on the ground below a position, such as that of a hit on a body.</summary>
    protected Summon? BuildOnGround(int id, VInt3 position, VFixedPoint lifeTime) => Build(id, GroundBelow(position) ?? position, lifeTime);

    /// <summary>
    /// Returns the ground below a position; null when there is none within the given depth. The search starts a little higher: the place of a hit on the ground
    /// may be rounded to one inside it.
    /// </summary>
    protected static VInt3? GroundBelow(VInt3 position, float depth = 20) =>
        Rays.Below(position.vec3 + Vec3.Up * 0.1f, depth, LayerManager.Mask.AllBlockPhysics, out RayHit hit) ? new VInt3(hit.Point) : null;

    /// <summary>Removes the caster's oldest summon of a class when their number has reached the limit.</summary>
    protected void MakeRoom<T>(int limit) where T : Character
    {
        if (Caster.GetSummonCount<T>() >= limit) RemoveOldest<T>();
    }

    /// <summary>Removes the caster's oldest summon of a class. False when there is none.</summary>
    protected bool RemoveOldest<T>() where T : Character
    {
        if (Caster.GetSummon<T>(0) is not { } oldest) return false;
        oldest.Die(null, null, Character.DieType.normal);
        return true;
    }
}
