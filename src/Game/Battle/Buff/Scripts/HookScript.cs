using System;

namespace DravGame.Skill;

/// <summary>Buff script without state: all buffs with the same script name share its hooks.</summary>
public sealed class HookScript : BaseBuffScript
{
    public Action<BaseBuffScript>? Begin { get; init; }

    /// <summary>Called each time the buff is added.</summary>
    public Action<BaseBuffScript>? Stacked { get; init; }

    public Action<BaseBuffScript>? Interval { get; init; }
    public Action<BaseBuffScript>? End { get; init; }
    public Action<BaseBuffScript, Damage>? MakeDamage { get; init; }
    public Action<BaseBuffScript, Damage>? TakeDamage { get; init; }

    /// <summary>Called with the skill's ID when a skill of the buff's carrier begins its attack.</summary>
    public Action<BaseBuffScript, int>? CastSkill { get; init; }

    /// <summary>Called with the slot and the skill's ID when a skill of the buff's carrier has finished its attack.</summary>
    public Action<BaseBuffScript, int, int>? FinishSkill { get; init; }

    /// <summary>Called with the slot and the change when the buff carrier's ammunition has changed.</summary>
    public Action<BaseBuffScript, int, VFixedPoint>? AmmoChanged { get; init; }

    /// <summary>Called when the buff's carrier has killed a hero or assisted in the kill.</summary>
    public Action<BaseBuffScript>? Takedown { get; init; }

    public override void OnEnter() => Begin?.Invoke(this);
    public override void OnStack() => Stacked?.Invoke(this);
    public override void OnBuffInterval() => Interval?.Invoke(this);
    public override void OnEnd() => End?.Invoke(this);
    public override void OnMakeDamage(Damage damage) => MakeDamage?.Invoke(this, damage);
    public override void OnTakeDamage(Damage damage) => TakeDamage?.Invoke(this, damage);
    public override void OnCastSkill(int slot, int skillId) => CastSkill?.Invoke(this, skillId);
    public override void OnFinishSkill(int slot, int skillId) => FinishSkill?.Invoke(this, slot, skillId);
    public override void OnAmmoChanged(int slot, VFixedPoint ammoChanged) => AmmoChanged?.Invoke(this, slot, ammoChanged);

    public override void OnKill(Character victim)
    {
        if (victim.Type == CharacterType.Player) Takedown?.Invoke(this);
    }

    public override void OnAssist(Character? killer, Character victim)
    {
        if (killer is not null && killer != Target) OnKill(victim);
    }
}
