using System.Collections.Generic;
using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>
/// AI of the boss in survival matches. The boss attacks the strongest and nearest players, hunts at night, and goes berserk against its worst attacker when
/// several players damage it badly at once.
/// </summary>
public sealed partial class SurviveBossAI : NormalHeroAI
{
    public enum BossState { Idle, Hunt, Patrol, Crazy }

    const int BigSkillSlot = 3, RandNotifyChance = 40;

    /// <summary>Hate of the boss for each kill by a player. The boss attacks the player whom it hates most.</summary>
    const int KillHate = 10;

    /// <summary>Hate of the boss for each level of a player's rune stones.</summary>
    const int StoneHate = 10;

    /// <summary>Hate of the boss for each talent of a player.</summary>
    const int TalentHate = 20;

    /// <summary>Hate of the boss for each usable item in a player's shortcuts.</summary>
    const int PropHate = 6;

    /// <summary>Hate of the boss for each percent of its health that a player has taken from it lately.</summary>
    const int DamageHate = 5;

    /// <summary>Hate of the boss for each point of nearness: a player has 1 point when far away and 10 when close by.</summary>
    const int DistanceHate = 8;

    static readonly VFixedPoint crazyCheckDamage = VFixedPoint.Create(10), crazyDurTime = VFixedPoint.Create(10);
    static readonly VFixedPoint randNotifyDurTime = VFixedPoint.Create(5), randNotifyAddPoint = VFixedPoint.Create(100);
    static readonly VFixedPoint closeBy = VFixedPoint.Create(10), farAway = VFixedPoint.Create(30), nearness = VFixedPoint.Create(1000);

    /// <summary>The boss changes its target only for a character whom it hates this many times as much as the current one.</summary>
    static readonly VFixedPoint loyalty = VFixedPoint.Create(1.1f);

    readonly Dictionary<Character, DmgData> playerDamageMap = [];
    readonly VFixedPoint crazyCheckRange;
    VFixedPoint lastCrazyTime;
    bool inNight;

    public SurviveBossAI(Character owner) : base(owner)
    {
        SearchPathTarget.SetUseView(false);
        crazyCheckRange = owner.GetSkillBySlot(BigSkillSlot)?.Info.AimMaxLimit ?? VFixedPoint.Zero;
        inNight = MapDataHolder.Instance.Live()?.GetMapEvent<DayAndNight>(EventType.DayAndNight)?.CurDayOrNight == DayAndNight.DayOrNight.Night;
        SetState(CalmState);
        BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamaged);
        BattleEvents.InBattleDayNightSwitch.Register(OnDayNightSwitch);
        for (int slot = 1; slot <= BigSkillSlot; slot++) AutoAttack.AddSkillCheck(slot, CheckSkillFunc);
    }

    public Character? AITarget { get; private set; }
    public BossState CurBossState { get; private set; }

    BossState CalmState => inNight ? BossState.Hunt : BossState.Patrol;

    public Character? GetCurTarget() => AITarget;

    public void SetState(BossState newState)
    {
        CurBossState = newState;
        if (newState == BossState.Crazy) lastCrazyTime = Now;
    }

    public bool CanAttackCurTarget() => AITarget is { } target && target.IsExposedToCamp(Owner.Camp) && target.CanBeAimmedBy(Owner)
        && Owner.GetSkillBySlot(Character.MainSkillSlot) is { } weapon
        && Owner.Engine.CalcCanCharacterAimAnother(Owner, target, weapon.Info.AimMaxLimit, false);

    /// <summary>True when the boss's current state allows the skill in the given slot.</summary>
    public bool CheckSkillFunc(int skillSlot) => skillSlot switch
    {
        2 => CurBossState != BossState.Hunt,
        3 => CurBossState != BossState.Patrol,
        9 => CurBossState == BossState.Crazy,
        _ => true,
    };

    public bool CanUseBigSkill() => Owner.GetSkillBySlot(BigSkillSlot)?.Ammo?.CurAmmo > VFixedPoint.Zero;

    public override void StopListening()
    {
        base.StopListening();
        BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamaged);
        BattleEvents.InBattleDayNightSwitch.Unregister(OnDayNightSwitch);
    }

    public override void Release()
    {
        base.Release();
        for (int slot = 1; slot <= BigSkillSlot; slot++) AutoAttack.RemoveSkillCheck(slot, CheckSkillFunc);
    }

    public override void ResetStatus()
    {
        base.ResetStatus();
        AITarget = null;
    }

    void OnDayNightSwitch(int dayOrNight)
    {
        inNight = dayOrNight == (int)DayAndNight.DayOrNight.Night;
        if (CurBossState != BossState.Crazy) SetState(CalmState);
    }

    void OnCharacterTakeDamaged(Character victim, Damage damage)
    {
        if (damage.GetCaster() is not { Type: CharacterType.Player } player || damage.Amount <= VFixedPoint.Zero) return;
        if (victim.CharacterIndex == Owner.CharacterIndex) RecordOf(player).OnMakDamage(damage.Amount * 100 / Owner.MaxHP, Now);
    }

    DmgData RecordOf(Character player)
    {
        if (!playerDamageMap.TryGetValue(player, out DmgData? record)) playerDamageMap[player] = record = new DmgData();
        return record;
    }
}
