/*
 * Records when the monster was hit and whether it is night, and answers questions about this for
 * the decision to attack or heal. Damage events set the flag and both times, and RetBeAttackedFlag
 * clears only the flag, so that the next hit starts a new count of the night delay.
 */
namespace DravGame;

/// <summary>AI of monsters that attack only after they have been hit (at night, after a delay), and heal when they are left alone.</summary>
public sealed class MonsterMiddleAI : MonsterLowAI
{
    readonly SelfCure cure;
    VFixedPoint nightAttackDelay = VFixedPoint.One, firstTimeBeAttacked, timeAtBeAttacked;
    bool hasBeenAttacked, inNight;

    public MonsterMiddleAI(Character owner) : base(owner)
    {
        cure = new SelfCure(owner);
        BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamaged);
        BattleEvents.InBattleDayNightSwitch.Register(OnDayNightSwitch);
    }

    public bool HasBeenAttacked() => hasBeenAttacked;
    public void RetBeAttackedFlag() => hasBeenAttacked = false;
    public bool CheckAttackDelay() => !inNight || Now - firstTimeBeAttacked > nightAttackDelay;
    /// <summary>
    /// With a last hit at 12 seconds and a duration of 5, this is true after second 17. A monster
    /// never hit counts from the start of the match.
    /// </summary>
    public bool IsTooLongForNotBeingAttacked(VFixedPoint duration) => timeAtBeAttacked + duration < Now;
    public void ReturnBlood() => cure.Heal(VFixedPoint.Zero);

    public override void StopListening()
    {
        BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamaged);
        BattleEvents.InBattleDayNightSwitch.Unregister(OnDayNightSwitch);
    }

    void OnCharacterTakeDamaged(Character victim, Damage damage)
    {
        if (damage.Amount <= VFixedPoint.Zero || victim.CharacterIndex != Owner.CharacterIndex) return;
        // Must run before the flag is set; later hits then leave the start of the night delay
        // alone.
        if (!hasBeenAttacked) firstTimeBeAttacked = Now;
        hasBeenAttacked = true;
        timeAtBeAttacked = Now;
    }

    void OnDayNightSwitch(int dayOrNight)
    {
        inNight = dayOrNight == 1;
        // Without such a map event, the delay keeps its earlier value, at first one second.
        if (MapDataHolder.Instance.Live()?.GetMapEvent<DayAndNight>(EventType.DayAndNight) is { } time) nightAttackDelay = time.MonsterAttackDelayInNight;
    }
}
