namespace DravGame.Skill;

/// <summary>Steps that many scripts are made of.</summary>
public partial class SkillScriptBase
{
    protected BattleEngine Engine => Caster.Engine;
    protected SkillInfo Info => Condition.Info;

    /// <summary>0 for heroes without a skin.</summary>
    protected int SkinId => Caster.Info.SkinInfo?.ID ?? 0;

    /// <summary>Also a buff that has just ended.</summary>
    protected bool HasBuff(Character? character, int buffId) => Engine.BuffMgr.FindBuff(character, buffId) is not null;

    /// <summary>For skills that begin with a buff on their caster.</summary>
    protected void FireBuffOnFirstFrame(int currentAttackFrame, int buffId)
    {
        if (currentAttackFrame == 0) FireBuff(Caster, buffId);
    }

    /// <summary>Looks where the player aimed, and stands like that for some seconds.</summary>
    protected void Brace(VFixedPoint time)
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        Caster.TurnOnState(CharacterStateType.Crippled, time);
        Caster.TurnOnState(CharacterStateType.CannotRotate, time);
    }

    /// <summary>Covers the distance in a time, and stands still for another.</summary>
    protected void Dash(VInt3 direction, VFixedPoint distance, VFixedPoint time, VFixedPoint stopTime) =>
        Caster.PushSelf(direction * distance / time, time, stopTime);

    protected Projectile? EmitProjectile(int id, VInt3 position, VInt3 velocity) =>
        EmitProjectile(new Projectile.ProjectileInfo { Id = id, Position = position, Velocity = velocity });

    /// <summary>Plays one of the skill's cues on a character.</summary>
    protected void PlayCue(int id, Character owner) => Condition.Fx.PlayCmt(id, new CinematicInfo { Owner = owner });

    /// <summary>Puts up something at a place, on the caster's side and facing like it.</summary>
    protected T? Build<T>(int id, VInt3 position) where T : Character
    {
        T? summon = Caster.CreateSummon<T>(id, CharacterType.Summon, false);
        summon?.SetPosition(position);
        return summon;
    }

    /// <summary>Takes down the oldest of a kind that the caster has put up. False when there is none.</summary>
    protected bool RemoveOldest<T>() where T : Character
    {
        if (Caster.GetSummon<T>(0) is not { } oldest) return false;
        oldest.Die(null, null, Character.DieType.normal);
        return true;
    }
}
