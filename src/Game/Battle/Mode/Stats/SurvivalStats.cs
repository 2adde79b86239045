namespace DravGame;

/// <summary>Statistics on the watched player of a survival match, from which the player's death is explained.</summary>
public sealed class SurvivalStats
{
    BattleEngine engine = null!;

    public bool isFocusPlayerDead { get; private set; }

    /// <summary>Logic frame of the player's death; -1 before.</summary>
    public int focusPlayerDieTicks { get; private set; } = -1;
    public int focusPlayerGetBackstabTicks { get; private set; } = -1;

    public Character? focusPlayerKiller { get; private set; }
    public Damage? focusPlayerDeathDamage { get; private set; }
    public bool focusPlayerHasDealedSneakDamage { get; private set; }
    public bool focusPlayerHasEnteredTransferGate { get; private set; }
    public VFixedPoint HPPercentWhenPlayerEnterLastCombat { get; private set; } = VFixedPoint.One;

    public Character? FocusedPlayer => engine.GetFocusedCharacter();

    public int FocusedPlayerItemLevel => 1
        + (engine.MapScript.GetLogicComponent<GameLogicItemSystem>()?.GetInventory(engine.MyPlayerIndex)?.GetTotalEquipLevel() ?? 0);

    public bool HasBeenBackstabed => focusPlayerGetBackstabTicks >= 0;
    public VFixedPoint TimeToLastGetBackstab => engine.Dt * (engine.Ticks - focusPlayerGetBackstabTicks);
    public bool IsFocusedPlayerDeadAtGentlemenSquare => !focusPlayerHasEnteredTransferGate;

    public void OnInit(BattleEngine engine)
    {
        this.engine = engine;
        BattleEvents.CharacterDie.Register(OnCharacterDie);
        BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamage);
        // The names of these two events are swapped: the first one ends a fight, the second one begins it. The hero may have healed in between. A hero who
        // dies at the first blow only has the value from the end of the previous fight.
        BattleEvents.CharacterEnterCombat.Register(SampleHealth);
        BattleEvents.CharacterExitCombat.Register(SampleHealth);
        BattleEvents.InBattleSurvivalCharacterTeleported.Register(OnCharacterTeleported);
    }

    public void OnEndBattle()
    {
        BattleEvents.CharacterDie.Unregister(OnCharacterDie);
        BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamage);
        BattleEvents.CharacterEnterCombat.Unregister(SampleHealth);
        BattleEvents.CharacterExitCombat.Unregister(SampleHealth);
        BattleEvents.InBattleSurvivalCharacterTeleported.Unregister(OnCharacterTeleported);
    }

    public bool IsFocusedPlayerKilledBy(int characterID) => focusPlayerKiller?.CharacterID == characterID;
    public bool IsFocusedPlayerKilledByGodFire() => focusPlayerDeathDamage?.IsType(DamageType.GodFire) == true;
    public bool IsFocusedPlayerKilledByCircle() => focusPlayerDeathDamage?.IsType(DamageType.SurvivalCircle) == true;

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (dead != FocusedPlayer) return;
        (isFocusPlayerDead, focusPlayerDieTicks) = (true, engine.Ticks);
        (focusPlayerKiller, focusPlayerDeathDamage) = (killer, damage);
        BattleEvents.SurvialDeathStatReady.Trigger(this);
    }

    void OnCharacterTakeDamage(Character victim, Damage damage)
    {
        if (!damage.IsType(DamageType.Sneak) || damage.GetCaster() is not { } caster) return;
        if (victim == FocusedPlayer)
        {
            if (caster.Type == CharacterType.Player) focusPlayerGetBackstabTicks = engine.Ticks;
        }
        else if (caster == FocusedPlayer && victim.Type == CharacterType.Player) focusPlayerHasDealedSneakDamage = true;
    }

    void SampleHealth(Character character)
    {
        // A hero who has been knocked down has hardly any health left, no matter how the fight began.
        if (character == FocusedPlayer && !character.IsDying) HPPercentWhenPlayerEnterLastCombat = character.HpPercent;
    }

    void OnCharacterTeleported(Character character, VInt3 place)
    {
        if (character == FocusedPlayer) focusPlayerHasEnteredTransferGate = true;
    }
}
