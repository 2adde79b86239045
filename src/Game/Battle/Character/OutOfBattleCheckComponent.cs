namespace DravGame;

/// <summary>Measures how long a hero has been out of combat, and raises events when the hero enters or leaves combat.</summary>
public sealed class OutOfBattleCheckComponent(Character owner) : CharComponent(owner, ComponentType.OutOfBattleCheck)
{
    /// <summary>Seconds for which damage between two players counts as a fight.</summary>
    static readonly VFixedPoint FightTime = VFixedPoint.Create(5);

    static readonly VFixedPoint Never = VFixedPoint.Create(-1);

    /// <summary>Seconds since the hero last dealt or took damage.</summary>
    VFixedPoint duration;

    bool isOutOfBattlePreviousUpdate = true, isBattleWithEnemyPreviousUpdate;

    /// <summary>Seconds since the hero last hurt another player; -1 for never.</summary>
    public VFixedPoint TimeSinceLastTakeDamage { get; private set; } = Never;

    /// <summary>Seconds since another player last hurt the hero; -1 for never.</summary>
    public VFixedPoint TimeSinceLastGetDamage { get; private set; } = Never;

    public VFixedPoint TimeSinceLastRelatedDamage => duration;

    public bool IsOutOfBattle => duration >= GameConst.ConstKeyOutOfBattleThreshold.Value;

    /// <summary>True when the hero has hurt another player, and was hurt by one, within the last few seconds.</summary>
    public bool IsBattleWithEnemy => IsRecent(TimeSinceLastTakeDamage) && IsRecent(TimeSinceLastGetDamage);

    public override void Init() => BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamage);
    public override void OnDestroy() => UnRegisterMessages();
    public void UnRegisterMessages() => BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamage);

    public override void Update(VFixedPoint dt)
    {
        duration += dt;
        if (TimeSinceLastTakeDamage >= VFixedPoint.Zero) TimeSinceLastTakeDamage += dt;
        if (TimeSinceLastGetDamage >= VFixedPoint.Zero) TimeSinceLastGetDamage += dt;

        // The names of these two events are swapped, and listeners rely on it: CharacterEnterCombat means that the hero has left combat, CharacterExitCombat
        // that combat has begun.
        TriggerChange(IsOutOfBattle, ref isOutOfBattlePreviousUpdate, BattleEvents.CharacterEnterCombat, BattleEvents.CharacterExitCombat);
        TriggerChange(IsBattleWithEnemy, ref isBattleWithEnemyPreviousUpdate, BattleEvents.CharacterEnterBattle, BattleEvents.CharacterExitBattle);
    }

    void TriggerChange(bool now, ref bool before, Event<Character> begins, Event<Character> ends)
    {
        if (now == before) return;
        before = now;
        (now ? begins : ends).Trigger(Owner);
    }

    void OnCharacterTakeDamage(Character victim, Damage damage)
    {
        if (damage.Amount <= VFixedPoint.Zero || Owner != damage.Caster && Owner != damage.Victim) return;
        duration = VFixedPoint.Zero;
        if (damage.Caster is not { Type: CharacterType.Player } || damage.Victim is not { Type: CharacterType.Player }) return;
        if (Owner == damage.Caster) TimeSinceLastTakeDamage = VFixedPoint.Zero;
        if (Owner == damage.Victim) TimeSinceLastGetDamage = VFixedPoint.Zero;
    }

    static bool IsRecent(VFixedPoint time) => time >= VFixedPoint.Zero && time <= FightTime;
}
