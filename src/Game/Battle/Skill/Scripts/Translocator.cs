namespace DravGame.Skill.SkillScript;

/// <summary>Moves the caster to the aimed place at once, and leaves a beacon at the old place.</summary>
public sealed class Translocator : SkillScriptBase
{
    public const int AwayBuff = 26031;

    const int SummonID = 10078, BeaconCue = 260311;

    static readonly VFixedPoint beaconTime = VFixedPoint.Create(5.5f);

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonID, poolCount, skinId);

    /// <summary>Returns the beacon that a character has left; null for none. Its other summons, such as traps from the bag, are no beacons.</summary>
    public static Character? BeaconOf(Character caster) => caster.GetSummons().Find(static summon => summon.CharacterID == SummonID);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        BeaconOf(Caster)?.Die(null, null, Character.DieType.normal);
        Summon? beacon = Build(SummonID, Caster.Position, beaconTime);
        FireBuff(Caster, AwayBuff);
        if (beacon is not null) PlayCue(BeaconCue, beacon);
        Caster.SetPosition(BlinkTarget);
        return false;
    }
}

/// <summary>Moves the caster back to the beacon that <see cref="Translocator"/> has left.</summary>
public sealed class TranslocatorBack : SkillScriptBase
{
    /// <summary>Seconds for which a computer hero fights at the place to which it has blinked, before it goes back.</summary>
    static readonly VFixedPoint visit = VFixedPoint.Create(1.5f);

    public override bool IsWorthCasting(VFixedPoint distance) => Caster.FindBuff(Translocator.AwayBuff)?.TimePassed >= visit;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (Translocator.BeaconOf(Caster) is { } beacon)
        {
            Caster.SetPosition(beacon.Position);
            beacon.Die(null, null, Character.DieType.normal);
        }
        Engine.BuffMgr.RemoveBuff(Caster, Translocator.AwayBuff);
        return false;
    }
}
