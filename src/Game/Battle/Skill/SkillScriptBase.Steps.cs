namespace DravGame.Skill;

/// <summary>Steps that many scripts are made of.</summary>
public partial class SkillScriptBase
{
    /// <summary>The length of a state that lasts until somebody ends it.</summary>
    protected static readonly VFixedPoint ForGood = VFixedPoint.Create(-1);

    protected BattleEngine Engine => Caster.Engine;
    protected SkillInfo Info => Condition.Info;

    /// <summary>0 for heroes without a skin.</summary>
    protected int SkinId => Caster.Info.SkinInfo?.ID ?? 0;

    /// <summary>Also a buff that has just ended.</summary>
    protected bool HasBuff(Character? character, int buffId) => Engine.BuffMgr.FindBuff(character, buffId) is not null;

    /// <summary>0 without the buff.</summary>
    protected int StackCount(Character character, int buffId) => Engine.BuffMgr.FindBuff(character, buffId)?.CurrentStackCount ?? 0;

    /// <summary>What a script's argument holds when it stands for an id or a count.</summary>
    protected static int Whole(VFixedPoint argument) => (int)argument.ToInt;

    protected VFixedPoint DistanceTo(Character other) => (other.Position - Caster.Position).magnitude;

    /// <summary>Where the aim points, at the height of the caster's feet.</summary>
    protected VInt3 AimedPlace => Caster.Position + Result.MainVector.SetV3Y(VFixedPoint.Zero);

    /// <summary>
    /// Where a blink ends. With a calculator of its own that is the free ground it has found, also when the caster has been pushed since.
    /// </summary>
    protected VInt3 BlinkTarget => Condition.Calculator is BlinkCalculator ? Result.AimedPosition : Caster.Position + Result.MainVector;

    /// <summary>Where a throw comes down; null when the aim has found no way there.</summary>
    protected VInt3? ThrowTarget => Result.TrajectoryPointCount > 0 ? Result.TrajectoryPoints[Result.TrajectoryPointCount - 1] : null;

    /// <summary>For skills that begin with a buff on their caster.</summary>
    protected void FireBuffOnFirstFrame(int currentAttackFrame, int buffId)
    {
        if (currentAttackFrame == 0) FireBuff(Caster, buffId);
    }

    /// <summary>With the buff that the fifth argument names, mostly one that slows; 0 for none.</summary>
    protected void FireBuffOnFirstFrame(int currentAttackFrame) => FireBuffOnFirstFrame(currentAttackFrame, Whole(Info.ScriptArg5));

    /// <summary>Takes a stance, or leaves it. Nobody does either in the air.</summary>
    protected void ToggleStance(int buffId)
    {
        if (!Caster.IsOnGround) return;
        if (Engine.BuffMgr.FindBuff(Caster, buffId) is { IsFinished: false }) Engine.BuffMgr.RemoveBuff(Caster, buffId);
        else FireBuff(Caster, buffId);
    }

    /// <summary>Whatever the slot held goes where the skill was.</summary>
    protected void PutInSlot(int slot, int skillId)
    {
        if (Caster.GetSkillByID(skillId) is { } skill && skill.Slot != slot) Caster.ExchangeSkill(slot, skill.Slot);
    }

    protected void StandStill(VFixedPoint time)
    {
        Caster.TurnOnState(CharacterStateType.Crippled, time);
        Caster.TurnOnState(CharacterStateType.CannotRotate, time);
    }

    /// <summary>Looks where the player aimed, and stands like that for some seconds.</summary>
    protected void Brace(VFixedPoint time)
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        StandStill(time);
    }

    /// <summary>Covers the distance in a time, and stands still for another.</summary>
    protected void Dash(VInt3 direction, VFixedPoint distance, VFixedPoint time, VFixedPoint stopTime) =>
        Caster.PushSelf(direction * distance / time, time, stopTime);

    /// <summary>Flies off so fast ahead, or back below zero, and up. The caster may still turn and shoot.</summary>
    protected void Jet(VInt3 direction, int ahead, int up, VFixedPoint time) =>
        Caster.JetPush((direction.Normalize() * ahead).SetV3Y(VFixedPoint.Create(up)), time);

    /// <summary>Turns a velocity about the upright by some degrees.</summary>
    protected static VInt3 Turn(VInt3 velocity, VFixedPoint degrees) =>
        FMath.Trig.CalcAnotherVector(velocity.Normalize(), degrees) * velocity.magnitude;

    protected Projectile? EmitProjectile(int id, VInt3 position, VInt3 velocity) =>
        EmitProjectile(new Projectile.ProjectileInfo { Id = id, Position = position, Velocity = velocity });

    /// <summary>Plays one of the skill's cues on a character.</summary>
    protected void PlayCue(int id, Character owner) => Condition.Fx.CallSafely(static (fx, id, owner) => fx.PlayCmtOn(owner, id), id, owner);

    /// <summary>Tells the skill's cues how the hit looks that is about to come.</summary>
    protected void ShowVital(bool isVital) =>
        Condition.Fx.CallSafely(static (fx, isVital) => fx.GetBlackboard().SetData("isVitalEffect", isVital), isVital);

    /// <summary>Puts up something at a place, on the caster's side and facing like it.</summary>
    protected T? Build<T>(int id, VInt3 position) where T : Character
    {
        T? summon = Caster.CreateSummon<T>(id, CharacterType.Summon, false);
        summon?.SetPosition(position);
        return summon;
    }

    /// <summary>The same for a summon that lives for so many seconds.</summary>
    protected Summon? Build(int id, VInt3 position, VFixedPoint lifeTime)
    {
        Summon? summon = Build<Summon>(id, position);
        summon?.SetLifeTime(lifeTime);
        return summon;
    }

    /// <summary>Makes room for one more of a kind of which so many may stand at a time.</summary>
    protected void MakeRoom<T>(int limit) where T : Character
    {
        if (Caster.GetSummonCount<T>() >= limit) RemoveOldest<T>();
    }

    /// <summary>Takes down the oldest of a kind that the caster has put up. False when there is none.</summary>
    protected bool RemoveOldest<T>() where T : Character
    {
        if (Caster.GetSummon<T>(0) is not { } oldest) return false;
        oldest.Die(null, null, Character.DieType.normal);
        return true;
    }
}
