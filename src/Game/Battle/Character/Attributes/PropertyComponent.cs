namespace DravGame;

/// <summary>The experience and level that a character gains in a match.</summary>
public sealed class PropertyComponent(Character owner) : CharComponent(owner, ComponentType.Property)
{
    /// <summary>Level from which on gained experience is shown only in the growth mode.</summary>
    const int LastShownLevel = 15;

    int ioLevel = 1, sumExp;

    public int IOLevel
    {
        get => ioLevel;
        set
        {
            int old = ioLevel;
            ioLevel = value;
            if (value > old) BattleEvents.CharacterLevelUp.Trigger(Owner);
        }
    }

    public int IOSumExp
    {
        get => sumExp;
        set => InternalSetExp(value);
    }

    /// <summary>Experience that the character gained (or lost, below zero) by the last change.</summary>
    public int ExpChange { get; private set; }

    public override void Init()
    {
        if ((Owner.SummonOwner ?? Owner).Type != CharacterType.Player) return;
        IOLevel = 1;
        if (RowOf(1) is { } row) InternalSetExp(ThresholdOf(row));
        UpdateValueProperty(Owner, true);
    }

    public void AddExp(Character character, int exp, bool isSalary)
    {
        int gained = (int)(Owner.Info[CharacterPropertyType.EXP_Coef] * exp).Round().ToInt;
        InternalSetExp(gained + sumExp);
        if (gained <= 0 || isSalary || !Owner.IsMainChar) return;
        if (ioLevel < LastShownLevel || Owner.Engine.Mode == LevelMode.IO) Owner.Actor.CallSafely(static (actor, exp) => actor.OnExp(exp), gained);
    }

    /// <summary>Sets the character's experience, but never below the threshold of the first level.</summary>
    public void SetExp(int exp)
    {
        int floor = RowOf(1) is { } row ? ThresholdOf(row) : 0;
        InternalSetExp(exp > floor ? exp : floor);
    }

    public void InternalSetExp(int value)
    {
        if (value == sumExp) return;
        ExpChange = value - sumExp;
        sumExp = value;
        if (ExpChange < 0) OnExpLose();
        else OnExpGain();
        if (Owner.IsMainChar && Owner.Engine.Mode == LevelMode.IO)
            BattleEvents.InBattleAchievementSet.Trigger(InBattleAchieveType.TotalScoreInIO, sumExp, Owner.PlayerIndex, null);
        BattleEvents.CharacterExpCahnged.Trigger(Owner);
    }

    /// <summary>Applies the attributes of the character's current level and resets the skills.</summary>
    /// <param name="clearSkillsCD">True to refill the magazines of all skills; false to keep the shots that are left, and the progress of the next one.</param>
    public void UpdateValueProperty(Character character, bool clearSkillsCD)
    {
        if (character.Engine is null) return;
        if (RowOf(ioLevel) is { } row)
        {
            CharacterAttributeBase growth = Owner.Info.Mod;
            growth[CharacterPropertyType.VIT] = row.VIT;
            growth[CharacterPropertyType.AD] = row.AD;
            growth[CharacterPropertyType.AP] = row.AP;
            growth[CharacterPropertyType.SPD_Mod] = row.SPD_Mod;
        }
        Owner.ResetAllSkills(clearSkillsCD);
    }

    /// <summary>Raises the character's level as far as its total experience allows. Its health stays the same share of the full health.</summary>
    void OnExpGain()
    {
        for (int level = ioLevel + 1; RowOf(level) is { } row && sumExp >= ThresholdOf(row); level++)
        {
            IOLevel++;
            VFixedPoint health = Owner.HpPercent;
            UpdateValueProperty(Owner, false);
            Owner.CurrHP = Owner.MaxHP * health;
            Owner.HudComp.CallSafely(static hud => hud.RefreshHud());
            if (Owner.IsMainChar) Owner.EffectComp.CallSafely(static effects => effects.PlayIoLevelUp());
        }
    }

    void OnExpLose()
    {
        while (ioLevel > 1 && RowOf(ioLevel) is { } row && sumExp < ThresholdOf(row)) IOLevel--;
        UpdateValueProperty(Owner, true);
        Owner.HudComp.CallSafely(static hud => hud.RefreshHud());
    }

    TableIOExp? RowOf(int level) => Owner.Engine.MapScript?.GetExpTableItem(Owner.CharacterID, level);
    int ThresholdOf(TableIOExp row) => row.GetSumExp(Owner.Info[CharacterPropertyType.LevelExpCoef]);
}
