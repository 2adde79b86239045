using System;

namespace DravGame.Skill;

/// <summary>A script that remembers nothing: what it does is the same for all its buffs.</summary>
public sealed class HookScript : BaseBuffScript
{
    public Action<BaseBuffScript>? Interval { get; init; }
    public Action<BaseBuffScript, Damage>? MakeDamage { get; init; }
    public Action<BaseBuffScript, Damage>? TakeDamage { get; init; }

    /// <summary>With the skill's id.</summary>
    public Action<BaseBuffScript, int>? CastSkill { get; init; }

    /// <summary>With the slot.</summary>
    public Action<BaseBuffScript, int>? AmmoChanged { get; init; }

    public override void OnBuffInterval() => Interval?.Invoke(this);
    public override void OnMakeDamage(Damage damage) => MakeDamage?.Invoke(this, damage);
    public override void OnTakeDamage(Damage damage) => TakeDamage?.Invoke(this, damage);
    public override void OnCastSkill(int slot, int skillId) => CastSkill?.Invoke(this, skillId);
    public override void OnAmmoChanged(int slot, VFixedPoint ammoChanged) => AmmoChanged?.Invoke(this, slot);
}
