using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame.Skill;

namespace DravGame;

/// <summary>Buffs: timed effects on a character, with up to three attribute effects and one script.</summary>
[Table("SkillBuff")]
public sealed class TableSkillBuff : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(4)] public VFixedPoint BuffTime { get; set; } // seconds; negative until removed, 0 is refused
    [Column(5)] public string BuffState { get; set; } // names of CharacterStateType, cut at ";"
    [Column(6)] public VFixedPoint BuffHitRate_pct { get; set; } // chance that a skill's firing lands it, 1 for always
    [Column(7)] public int MaxStackTimes { get; set; } // with IsSuperposition the limit of instances side by side
    [Column(8)] public bool IsSuperposition { get; set; } // each addition is an instance of its own
    [Column(9)] public int[] AffectChrType { get; set; } // CharacterType values that may carry it, 0 for all
    [Column(10)] public int BuffTrg { get; set; } // a SkillBuffTriggerType
    [Column(11)] public int BuffAddTarget { get; set; } // a SkillBuffTargetStrategy
    [Column(12)] public VFixedPoint EffectTrgInterval { get; set; } // seconds; above 0 the effects tick at once and then at this interval
    [Column(13)] public string EffectType { get; set; } // a BuffActionType by name, empty for no effect
    [Column(14)] public string EffectInfo { get; set; } // text argument, such as the attribute to change
    [Column(15)] public int EffectArg0 { get; set; } // slot for SlotMod, skill for SkillMod
    [Column(16)] public int AttributeEffectFomula { get; set; } // an EffectModifyFormula
    [Column(17)] public VFixedPoint AttributeEffectFactor { get; set; } // magnitude
    [Column(18)] public bool IsEveryLevel { get; set; } // the magnitude is multiplied by the character's level
    [Column(19)] public string PlusAttribute { get; set; } // character attribute that scales the magnitude
    [Column(20)] public VFixedPoint PlusRatio { get; set; } // percentage that each point of PlusAttribute adds
    [Column(21)] public string EffectType1 { get; set; }
    [Column(22)] public string EffectInfo1 { get; set; }
    [Column(23)] public int EffectArg1 { get; set; }
    [Column(24)] public int AttributeEffectFomula1 { get; set; }
    [Column(25)] public VFixedPoint AttributeEffectFactor1 { get; set; }
    [Column(26)] public bool IsEveryLevel1 { get; set; }
    [Column(27)] public string PlusAttribute1 { get; set; }
    [Column(28)] public VFixedPoint PlusRatio1 { get; set; }
    [Column(29)] public string EffectType2 { get; set; }
    [Column(30)] public string EffectInfo2 { get; set; }
    [Column(31)] public int EffectArg2 { get; set; }
    [Column(32)] public int AttributeEffectFomula2 { get; set; }
    [Column(33)] public VFixedPoint AttributeEffectFactor2 { get; set; }
    [Column(34)] public bool IsEveryLevel2 { get; set; }
    [Column(35)] public string PlusAttribute2 { get; set; }
    [Column(36)] public VFixedPoint PlusRatio2 { get; set; }
    [Column(37), Refers(typeof(TableSkill))] public int SwitchWeaponFrom { get; set; } // the target exchanges the slots of this skill and SwitchWeaponTo
    [Column(38), Refers(typeof(TableSkill))] public int SwitchWeaponTo { get; set; }
    [Column(39)] public string BuffScript { get; set; } // name of a script in a BuffFamily, empty for the plain one
    [Column(40)] public VFixedPoint bScriptArg0 { get; set; }
    [Column(41)] public VFixedPoint bScriptArg1 { get; set; }
    [Column(42)] public VFixedPoint bScriptArg2 { get; set; }
    [Column(43)] public VFixedPoint bScriptArg3 { get; set; }
    [Column(44)] public VFixedPoint bScriptArg4 { get; set; }
    [Column(45)] public bool CanBePurified { get; set; } // purifying removes it, immunity refuses it
    [Column(46)] public int ShowType { get; set; } // a BuffIconShowType
    [Column(47)] public int CountdownType { get; set; } // not 0: the head bar shows the time left
    [Column(48)] public int CountdownShow { get; set; } // on whose head bars: 0 the player's own, 1 also allies, 2 all
    [Column(50), Refers(eStringTypeEnum.Skill)] public int BuffInfoID { get; set; } // text of kind Skill that pops up at the start, 0 for none
    [Column(51), Refers(eStringTypeEnum.Skill)] public int BuffDescID { get; set; } // text of kind Skill
    [Column(52), Refers(typeof(TableCMTControl))] public int CmtID { get; set; } // cue while the buff is attached
    [Column(53), Refers(TableAsset.Picture)] public string BuffIcon { get; set; } // empty for a buff that is not shown
    [Column(54), Refers(typeof(TableSkillPopup))] public int PopupID { get; set; } // row of SkillPopup for its damage and heal numbers
    [Column(55)] public string Shape { get; set; }
    [Column(56)] public string GizmoUseTemplate { get; set; } // template of the mark on the ground, empty for none
    [Column(57)] public int UseSlot { get; set; } // id of the caster's skill whose attributes the sizes below name
    [Column(58)] public string r { get; set; } // name of a skill attribute or a number, like the other sizes
    [Column(59)] public string a { get; set; }
    [Column(60)] public string b { get; set; }
    [Column(61)] public string theta { get; set; }
    [Column(62)] public bool AttachRotate { get; set; } // the mark turns with its owner
    [Column(63)] public int GizmoVisibleType { get; set; } // a GizmoVisibleType
    [Column(64)] public int BuffAffectTarget { get; set; } // a BuffTriggerTarget
    [Column(65)] public string BuffAffectAreaShape { get; set; } // a SkillAoeShapeType by name, empty for round
    [Column(66)] public VFixedPoint BuffAffectArea { get; set; }
    [Column(67)] public VFixedPoint BuffAffectAreaA { get; set; } // length
    [Column(68)] public VFixedPoint BuffAffectAreaB { get; set; } // width
    [Column(69)] public VFixedPoint BuffAffectAreaTheta { get; set; }
    [Column(70)] public VFixedPoint BuffAffectAreaThickness { get; set; } // 0 makes a round area a sphere
    [Column(71)] public int bCallBackSkillID { get; set; } // skill that each character in the area casts at the callback
    [Column(72), Refers(typeof(TableSkillBuff))] public int[] bCallBackBuffID { get; set; } // buffs that each character in the area gets at the callback
    [Column(73)] public int bCallBackTrigger { get; set; } // a BuffCallbackType
    [Column(74)] public string BuffInfoPopup { get; set; } // template of the popup text, empty for the usual one

    /// <summary>The attribute effects of the buff, in the order of the columns. Effects without a type are left out.</summary>
    public TableSkillBuffEffect[] EffectParams { get; private set; } = [];

    /// <summary>States that the buff sets on its carrier, again each time it stacks.</summary>
    public CharacterStateType[] SpecialStates { get; private set; } = [];

    /// <summary>Shape of the area around its carrier in which the buff works.</summary>
    public SkillAoeShapeType TriggerType { get; private set; }

    /// <summary>Error message for an effect, attribute, state, shape or script that does not exist, and so would change nothing; null when all exist.</summary>
    protected internal override string? Mistake =>
        MistakeOf(EffectType, EffectInfo) ?? MistakeOf(EffectType1, EffectInfo1) ?? MistakeOf(EffectType2, EffectInfo2)
        ?? UnknownOf<CharacterStateType>("state", BuffState) ?? UnknownOf<SkillAoeShapeType>("shape", BuffAffectAreaShape)
        ?? (BuffScript == "" || BuffFamily.Names.Contains(BuffScript) ? null : $"there is no script \"{BuffScript}\" in a {nameof(BuffFamily)}");

    static string? MistakeOf(string type, string attribute)
    {
        if (type.Length == 0) return null;
        if (!EnumNames.TryParse(type, out BuffActionType action)) return $"there is no effect {type}, only {string.Join(", ", Enum.GetNames<BuffActionType>()[1..])}";
        string[] known = action switch
        {
            BuffActionType.CharMod => Enum.GetNames<CharacterPropertyType>(),
            BuffActionType.SkillMod or BuffActionType.SlotMod => Enum.GetNames<SkillPropertyType>(),
            _ => [attribute],
        };
        bool isGroup = TableCharacterAttributesScriptable.Get()?.GetAllData().Values.Any(row => row.Name == attribute) == true;
        return isGroup || known.Contains(attribute, StringComparer.OrdinalIgnoreCase) ? null : $"{type} has no attribute \"{attribute}\", only {string.Join(", ", known)}";
    }

    /// <summary>
    /// Resolves the names of effects, states and shapes in the columns; throws for unknown ones. Must run for every row before buffs are created.
    /// </summary>
    public void Reinit()
    {
        EffectParams = ParseEffects();
        SpecialStates = BuffState.Length == 0 ? [] : Array.ConvertAll(BuffState.Split(';'), EnumNames.Parse<CharacterStateType>);
        TriggerType = BuffAffectAreaShape.Length == 0 ? SkillAoeShapeType.Round : EnumNames.Parse<SkillAoeShapeType>(BuffAffectAreaShape);
    }

    TableSkillBuffEffect[] ParseEffects()
    {
        var effects = new List<TableSkillBuffEffect>(3);
        Add(EffectType, EffectInfo, EffectArg0, AttributeEffectFomula, AttributeEffectFactor, IsEveryLevel, PlusAttribute, PlusRatio);
        Add(EffectType1, EffectInfo1, EffectArg1, AttributeEffectFomula1, AttributeEffectFactor1, IsEveryLevel1, PlusAttribute1, PlusRatio1);
        Add(EffectType2, EffectInfo2, EffectArg2, AttributeEffectFomula2, AttributeEffectFactor2, IsEveryLevel2, PlusAttribute2, PlusRatio2);
        CheckSlots(effects);
        return [.. effects];

        void Add(string type, string text, int number, int formula, VFixedPoint factor, bool everyLevel, string growth, VFixedPoint growthRatio)
        {
            if (type.Length == 0) return;
            effects.Add(new(EnumNames.Parse<BuffActionType>(type), text, number, (EffectModifyFormula)formula, factor, growth, growthRatio, everyLevel));
        }
    }

    /// <summary>Throws when the effects change the skills of more than one slot, which is not supported.</summary>
    void CheckSlots(List<TableSkillBuffEffect> effects)
    {
        int slot = -1;
        foreach (var effect in effects)
        {
            if (effect.Type != BuffActionType.SlotMod) continue;
            if (slot >= 1 && slot != effect.ArgInt) throw new ArgumentException($"不支持多个skill slot mod效果， id = {ID}");
            slot = effect.ArgInt;
        }
    }
}

public sealed class TableSkillBuffScriptable : TableLoader<TableSkillBuffScriptable, int, TableSkillBuff>;

public sealed class DictionaryTableSkillBuff : SerializableDictionary<int, TableSkillBuff>;
