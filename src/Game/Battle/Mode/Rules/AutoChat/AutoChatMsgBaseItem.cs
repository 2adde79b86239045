/*
 * Decides whether one row of the table of chat messages fits the focused character's situation,
 * and builds its text. Init registers handlers just for the situations that arise from events.
 * These handlers store the item, area or monster that IsSo and Value read later, while the other
 * situations are read from the focused character on demand. Both timers advance only through
 * update, and Clear must be called before the object is dropped.
 */
namespace DravGame;

/// <summary>A chat message that fits one kind of situation.</summary>
public sealed partial class AutoChatMsgBaseItem
{
    /// <summary>Kinds of situations as the table of chat messages numbers them. Messages for further kinds are never offered.</summary>
    enum Situation { PickUp = 5, TransferGate = 6, MonsterFight = 7, Downed = 8, Hurt = 9 }

    static readonly VFixedPoint never = -VFixedPoint.One, hundred = VFixedPoint.Create(100);

    Situation ConditionType;
    /// <summary>
    /// CD is in seconds. ConditionValues depends on the situation: for MonsterFight the seconds a
    /// hit stays relevant, for Hurt the health percentage to stay below.
    /// </summary>
    VFixedPoint CD, ConditionValues;
    int SpeakContent;
    Item? CurrenPickUpItem;
    Character? MonsterCurAttack;
    BaseArea? SurvivalTransferArea;

    /// <summary>Seconds since the player last hurt a monster; below zero for never.</summary>
    VFixedPoint TimeSinceLastAttackMonster = never;
    /// <summary>Seconds since this chat message was last sent; below zero for never.</summary>
    VFixedPoint MainCD = never;

    public int Priority { get; private set; }

    static Character? Focused => BattleEngine.Current?.GetFocusedCharacter();

    /// <summary>
    /// The comparison is strict: with a CD of 10, exactly 10 seconds is still too early.
    /// </summary>
    bool IsReady => MainCD < VFixedPoint.Zero || MainCD > CD;

    /// <summary>The name or number to insert into the text of the chat message; null for none.</summary>
    string? Value => ConditionType switch
    {
        Situation.PickUp => CurrenPickUpItem?.GetName(),
        Situation.MonsterFight => Number(PercentOf(MonsterCurAttack)),
        Situation.Downed => Number(Focused?.DyingComp?.GetDyingLeftSecs() ?? VFixedPoint.Zero),
        Situation.Hurt => Number(PercentOf(Focused)),
        _ => null,
    };

    bool IsSo => ConditionType switch
    {
        Situation.PickUp => CurrenPickUpItem is not null,
        Situation.TransferGate => SurvivalTransferArea is not null,
        Situation.MonsterFight => MonsterCurAttack is not null && PercentOf(MonsterCurAttack) >= VFixedPoint.One
            && TimeSinceLastAttackMonster >= VFixedPoint.Zero && TimeSinceLastAttackMonster <= ConditionValues,
        Situation.Downed => Focused is { IsDying: true },
        Situation.Hurt => Focused is { IsDying: false, IsOutOfBattle: true } hero && PercentOf(hero) < ConditionValues,
        _ => false,
    };

    public void Init(TableSurvivalConvenientSpeak row)
    {
        (ConditionType, ConditionValues) = ((Situation)row.ConditionTypes, row.ConditionValues);
        (CD, SpeakContent, Priority) = (row.Cd, row.SpeakContentId, row.Priority);
        // Downed and Hurt need no event, because IsSo reads them from Focused at each call.
        switch (ConditionType)
        {
            case Situation.PickUp: BattleEvents.FindMiniDistPickItem.Register(OnItem); break;
            case Situation.TransferGate:
                BattleEvents.EnterTriggerArea.Register(OnEnter);
                BattleEvents.ExitTriggerArea.Register(OnExit);
                break;
            case Situation.MonsterFight: BattleEvents.CharacterTakeDamage.Register(OnDamage); break;
        }
    }

    public void Clear()
    {
        // Unregisters all four handlers whatever the ConditionType. A handler left registered
        // would keep this object reachable and still changing.
        BattleEvents.FindMiniDistPickItem.Unregister(OnItem);
        BattleEvents.EnterTriggerArea.Unregister(OnEnter);
        BattleEvents.ExitTriggerArea.Unregister(OnExit);
        BattleEvents.CharacterTakeDamage.Unregister(OnDamage);
    }

    public void update(VFixedPoint dt)
    {
        // A negative timer must stand still. If dt were added to -1, it would reach zero after a
        // second and look like a real hit.
        if (TimeSinceLastAttackMonster >= VFixedPoint.Zero) TimeSinceLastAttackMonster += dt;
        if (MainCD >= VFixedPoint.Zero) MainCD += dt;
    }

    /// <summary>
    /// The "or" belongs to the pattern: a missing focused character passes, a dead one does not.
    /// </summary>
    public bool IsCurrentItemUseful() => BattleEngine.Current is not null && Focused is null or { Alive: true } && IsReady && IsSo;

    /// <summary>
    /// Replace removes the placeholder when Value is null, so texts without a value need no case of
    /// their own.
    /// </summary>
    public string GetCharString() => Focused is null || ConditionType is < Situation.PickUp or > Situation.Hurt ? ""
        : StringMgr.GetStrByID(eStringTypeEnum.Battlechat, SpeakContent).Replace("{0}", Value);

    void OnItem(Item? item) => CurrenPickUpItem = item;
    void OnEnter(BaseArea area, Character hero) => Move(area, hero, area);
    void OnExit(BaseArea area, Character hero) => Move(area, hero, null);

    void Move(BaseArea area, Character hero, BaseArea? now)
    {
        if (hero == Focused && area.GetAreaType() == AreaType.SurvivalTransferGate) SurvivalTransferArea = now;
    }

    void OnDamage(Character victim, Damage damage)
    {
        // Each new hit restarts the time window and replaces the monster whose health is reported.
        if (damage.Caster == Focused && victim.Type == CharacterType.Monster) (TimeSinceLastAttackMonster, MonsterCurAttack) = (VFixedPoint.Zero, victim);
    }

    static VFixedPoint PercentOf(Character? who) => who is null ? VFixedPoint.Zero : who.HpPercent * hundred;

    /// <summary>
    /// Rounds up, so 34.2 becomes "35" and a remaining 0.2 still shows as "1".
    /// </summary>
    static string Number(VFixedPoint value) => value.Ceil().ToInt.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
