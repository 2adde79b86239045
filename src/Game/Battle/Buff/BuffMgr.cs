using System;

namespace DravGame.Skill;

/// <summary>A buff may change the damage.</summary>
public delegate void BuffDamageEvent(BuffInstance buff, ref Damage damage);

/// <summary>All buffs of a match.</summary>
public partial class BuffMgr : BattleSystemBase
{
    public static readonly BuffDamageEvent EventWillMakeDamage = static (BuffInstance buff, ref Damage damage) => { };
    public static readonly BuffDamageEvent EventWillTakeDamage = static (BuffInstance buff, ref Damage damage) => { };
    public static readonly Action<BuffInstance, Damage> EventDamageTaken = static (buff, damage) => { };

    public BuffInstance? AddBuff(Character? caster, Character? target, int id, int fromSkillID, bool ignoreTypeCheck) => null;

    public BuffInstance? AddBuff(Character? caster, Character? target, int id, VFixedPoint duration, int fromSkillID, bool ignoreTypeCheck) => null;

    /// <summary>Tells the buffs of a character, newest first.</summary>
    public void FireBuffEvents(Character? target, BuffDamageEvent buffEvent, ref Damage damage) { }

    public void FireBuffEvents<T>(Character? target, Action<BuffInstance, T> buffEvent, T argument) { }
}
