using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// What a character is made of: its table rows, passive buffs, energy and attributes. An attribute is the sum of three layers
/// (table row, growth, buffs), changed by the hero's formulas and clamped. Every change of a layer is applied at once, so
/// that readers always get final values.
/// </summary>
public sealed class CharacterInfo : CharacterAttributeBase
{
    VFixedPoint energy;

    public CharacterInfo()
    {
        Base = new CharacterAttributeBase(OnValueChanged);
        Mod = new CharacterAttributeBase(OnValueChanged);
        Buff = new CharacterAttributeBase(OnValueChanged);
    }

    /// <summary>Attributes from the hero's table row.</summary>
    public CharacterAttributeBase Base { get; }

    /// <summary>Attributes gained with levels in the match.</summary>
    public CharacterAttributeBase Mod { get; }
    /// <summary>Attributes added by buffs.</summary>
    public CharacterAttributeBase Buff { get; }

    public TableCharacter Define { get; set; } = null!;
    public TableSkin? SkinInfo { get; set; }

    /// <summary>Table row with the buff that helps a weak player in the growth mode; null for characters without a player.</summary>
    public TableIOVariableBalance? RevisionInfo { get; set; }

    public TableCharacterBattleUI? UI { get; set; }

    /// <summary>The place that the player marked on the map for the team; null before the first mark.</summary>
    public CharacterMapMark? MapMark { get; set; }

    public int PlayerIndex { get; set; }
    public bool IsFortState { get; set; }

    /// <summary>Ids of the buffs that the character gets whenever it enters the match.</summary>
    public List<int> PassiveBuffs { get; set; } = [];

    /// <summary>Largest share of its experience that the character can lose at death, 0 to 1. The leader of the ranking has a limit of its own.</summary>
    public VFixedPoint MaxDieExpDropRatio { get; set; } = VFixedPoint.One;

    public VFixedPoint AdditionExpDropRatio { get; set; }
    public VFixedPoint Shield { get; set; }

    /// <summary>Raised after a change of the character's energy, with the old value.</summary>
    public event Action<VFixedPoint>? OnEnergyChanged;

    public VFixedPoint Energy
    {
        get => energy;
        set
        {
            if (value == energy) return;
            VFixedPoint old = energy;
            energy = value;
            OnEnergyChanged?.Invoke(old);
        }
    }

    public float HpBarHeight => Define.HpBarHeight.ToFloat;
    public string? Avatar => SkinInfo?.Avatar;
    public string SmallMapIcon => Define.SmallMapIcon;
    public VFixedPoint HeadRadius => Define.HeadRadius;
    public VFixedPoint BodyRadius => Define.BodyRadius;
    public VFixedPoint BodyHeight => Define.Height;
    public bool IsAlwaysVisible => Define.AlwaysVisible;
    public bool IsUsingFOW => Define.IsUsingFoW;

    /// <param name="playerInfo">Null for characters without a player.</param>
    public static CharacterInfo? Create(int id, PlayerInfo? playerInfo)
    {
        if (TableCharacterScriptable.Get()?.Containes(id) != true)
        {
            MDebug.LogError("Character ID Mismatch : " + id);
            return null;
        }
        var info = new CharacterInfo();
        info.Init(id, playerInfo);
        return info;
    }

    public void Init(int id, PlayerInfo? playerInfo)
    {
        PlayerIndex = playerInfo?.PlayerIndex ?? 0;
        InitTables(id, playerInfo);
        InitValues();
        InitAddons(playerInfo);
    }

    public VFixedPoint GetRawPropertyValue(int index) => Base[index] + Mod[index] + Buff[index];

    /// <summary>Recalculates one attribute of the character, and then the attribute whose formula uses it, if there is one.</summary>
    public void ApplyFormulas(int index)
    {
        VFixedPoint value = GetRawPropertyValue(index);
        if (Define.GetPropertyFormulas().TryGetValue(index, out var formula))
            value *= VFixedPoint.One + GetRawPropertyValue(formula.Source) * formula.Ratio / 100;
        PropertyDefine.Clamp(PropertyNames[index], ref value);
        this[index] = value;
        if (Define.GetPropertyCalcOrder().TryGetValue(index, out int affected)) ApplyFormulas(affected);
    }

    void OnValueChanged(int index, VFixedPoint oldValue) => ApplyFormulas(index);

    void InitTables(int id, PlayerInfo? playerInfo)
    {
        Define = TableCharacterScriptable.Get()!.GetData(id)!;
        if (playerInfo is not null) SkinInfo = TableSkinScriptable.Get()?.GetData(playerInfo.skinID);
        SkinInfo ??= TableSkinScriptable.Get()?.GetData(Define.OriginalSkinID);
        if (SkinInfo is null) MDebug.LogError($"Character skin mismatch! id:{playerInfo?.skinID ?? Define.OriginalSkinID}");
        if (playerInfo is not null && RevisionInfo is null)
        {
            RevisionInfo = TableIOVariableBalanceScriptable.Get()?.GetData(playerInfo.ReviseLevel);
            if (RevisionInfo is null) MDebug.LogError($"Character IOVariableBalance mismatch! id:{playerInfo.ReviseLevel}");
        }
        UI = TableCharacterBattleUIScriptable.Get()?.GetData(id);
    }

    void InitValues()
    {
        Base[CharacterPropertyType.HPMax] = Define.HPMax;
        Base[CharacterPropertyType.SPD] = Define.MoveSpeed;
        Base[CharacterPropertyType.VRange] = Define.VRange;
        Base[CharacterPropertyType.VitalED] = VFixedPoint.Create(100);
        Base[CharacterPropertyType.HPGainRatio] = VFixedPoint.One;
        Base[CharacterPropertyType.EXP_Coef] = VFixedPoint.One;
        Base[CharacterPropertyType.LevelExpCoef] = VFixedPoint.One;
        Base[CharacterPropertyType.ChargeRatioWhenTakeDamage] = VFixedPoint.One;
    }

    void InitAddons(PlayerInfo? player)
    {
        PassiveBuffs = [.. Define.PassiveBuffs];
        foreach (int talent in player?.GeniusList ?? [])
        {
            if (TableTalentNewScriptable.Get()?.GetData(talent) is { } row) PassiveBuffs.Add(row.BuffID);
        }
        if (SkinInfo is { AddBuff: > 0 and int skinBuff }) PassiveBuffs.Add(skinBuff);
        if (BattleEngine.Current is not { } engine) return;
        if (player is not null) AddHelp(player, engine);
        if (engine.Mode == LevelMode.Survival && Define.SurPassiveBuffs is [not 0, ..]) PassiveBuffs.AddRange(Define.SurPassiveBuffs);
    }

    /// <summary>Adds the buffs that balance the heroes of the growth mode, and those that help new accounts.</summary>
    void AddHelp(PlayerInfo player, BattleEngine engine)
    {
        if (engine.Mode == LevelMode.IO && !GameConst.isInNewPlayerMap(engine.Info.MapID)
            && TableIOVariableBalanceScriptable.Get()?.GetData(player.ReviseLevel) is { AddBuffId: > 0 and int help }) PassiveBuffs.Add(help);
        if (TableNoobAssistScriptable.Get()?.GetData(player.CharacterID * 10000 + player.AccountLevel) is { } row) PassiveBuffs.Add(row.BuffID);
    }
}
