using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using Engine.Content;

namespace DravGame;

/// <summary>Characters of a match: heroes, monsters, summons and other units.</summary>
[Table("Character")]
public sealed class TableCharacter : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public int Type { get; set; } // a CharacterType; only rows of Player (1) are offered as heroes
    [Column(3)] public int[] RoleDifinition { get; set; }
    [Column(4)] public int SelectLevel { get; set; } // the smaller value is locked on first
    [Column(5)] public bool IsDieBall { get; set; } // its death may drop experience balls
    [Column(6)] public VFixedPoint[] PlayMode { get; set; }
    [Column(7)] public VFixedPoint HPMax { get; set; }
    [Column(8), Within(0, 1000)] public VFixedPoint VRange { get; set; } // how far it sees
    [Column(9), Refers(typeof(TableSkin))] public int OriginalSkinID { get; set; }
    [Column(10)] public VFixedPoint BodyRadius { get; set; }
    [Column(11)] public VFixedPoint Height { get; set; }
    [Column(12)] public VFixedPoint HeadRadius { get; set; } // divided by BodyRadius: share of the aim cone that counts as a head hit
    [Column(13)] public bool IsCanMove { get; set; }
    [Column(14)] public VFixedPoint MoveSpeed { get; set; } // units a second
    [Column(15)] public VFixedPoint MoveSpeedModulus { get; set; }
    [Column(16)] public bool CanBeHurt { get; set; }
    [Column(17)] public bool CanCrouch { get; set; }
    [Column(18)] public bool IsUsingFoW { get; set; } // its model lifts the fog of war
    [Column(19)] public bool AlwaysVisible { get; set; } // every camp sees it
    [Column(20)] public bool CanBeSelectedAsTarget { get; set; }
    [Column(21)] public bool PhysicsEffect { get; set; } // walks on the ground, else it floats
    [Column(22)] public string PhysicsType { get; set; }
    [Column(23)] public string CharacterScript { get; set; } // a CharacterScriptType by name; the actor goes by the text itself
    [Column(24)] public string AIAsset { get; set; }
    [Column(25)] public string BTAI { get; set; } // name of its AI
    [Column(26)] public VFixedPoint HpBarHeight { get; set; } // the head bar hangs at twice this height
    [Column(27)] public int KilledImportance { get; set; } // not 0: its death counts for nobody's kills
    [Column(28)] public string AnimationCtrl { get; set; } // component type on its model
    [Column(29), Refers(TableAsset.Template)] public string HUD { get; set; } // template of its head bar, empty for none
    [Column(30)] public bool HUDAlwayVisible { get; set; } // else a monster's head bar hides after a while
    [Column(31), Refers(TableAsset.Picture)] public string SmallMapIcon { get; set; }
    [Column(32)] public VFixedPoint Difficulty { get; set; }
    [Column(33)] public int CommodityID { get; set; } // -1: not offered in training levels
    [Column(34)] public string PlusAttribute1 { get; set; } // source of the first formula
    [Column(35)] public string AffectAttribute1 { get; set; } // each point of the source changes this attribute by PlusRatio1 percent
    [Column(36)] public VFixedPoint PlusRatio1 { get; set; }
    [Column(37)] public string PlusAttribute2 { get; set; }
    [Column(38)] public string AffectAttribute2 { get; set; }
    [Column(39)] public VFixedPoint PlusRatio2 { get; set; }
    [Column(40), Refers(typeof(TableSkillBuff))] public int[] PassiveBuffs { get; set; } // always carried
    [Column(41), Refers(typeof(TableSkillBuff))] public int[] SurPassiveBuffs { get; set; } // added in survival matches, when the first is not 0
    [Column(42)] public VFixedPoint RecycleTime { get; set; } // seconds that the body stays
    [Column(43)] public bool IsRecommonedHero { get; set; }
    [Column(44)] public string PhysicEntity { get; set; } // name of the scene's physics entity
    [Column(45)] public string HalfCharacterImage { get; set; }

    CharacterScriptType categoryType;
    Dictionary<int, (int Source, VFixedPoint Ratio)>? propertyFormulas;
    Dictionary<int, int>? propertyCalcOrder;
    List<TableSkill>? skillDefines;
    Dictionary<int, int>? slotMapping;

    /// <summary>Returns the kind of the character, such as turret or monster, which decides the C# class that a match creates for it.</summary>
    public CharacterScriptType GetCategoryType()
    {
        if (categoryType == CharacterScriptType.None) categoryType = ParseCategoryType();
        return categoryType;
    }

    /// <summary>Returns, for each attribute that depends on another one, this other attribute and the percentage that each of its points adds.</summary>
    public Dictionary<int, (int Source, VFixedPoint Ratio)> GetPropertyFormulas()
    {
        if (propertyFormulas is null) InitFormulas();
        return propertyFormulas!;
    }

    /// <summary>Returns, for each attribute, the dependent attribute to recalculate after it has changed.</summary>
    public Dictionary<int, int> GetPropertyCalcOrder()
    {
        if (propertyCalcOrder is null) InitFormulas();
        return propertyCalcOrder!;
    }

    /// <summary>The skills that name this character as their owner, in the order of their table.</summary>
    public List<TableSkill> Skills => skillDefines ??= FindSkills();

    /// <summary>Slot, from 1 to 4, of each skill by its id.</summary>
    public Dictionary<int, int> SlotMapping => slotMapping ??= MapSlots();

    CharacterScriptType ParseCategoryType()
    {
        if (CharacterScript.Length == 0) return CharacterScriptType.Default;
        if (EnumNames.TryParse(CharacterScript, out CharacterScriptType type)) return type;
        MDebug.LogError($"Character type mismatch {ID}");
        return CharacterScriptType.Default;
    }

    void InitFormulas()
    {
        propertyFormulas = [];
        propertyCalcOrder = [];
        AddFormula(AffectAttribute1, PlusAttribute1, PlusRatio1);
        AddFormula(AffectAttribute2, PlusAttribute2, PlusRatio2);
    }

    void AddFormula(string affectedName, string sourceName, VFixedPoint ratio)
    {
        if (!EnumNames.TryParse(affectedName, out CharacterPropertyType affected)) return;
        if (!EnumNames.TryParse(sourceName, out CharacterPropertyType source)) return;
        // Each attribute may have only one dependent attribute, and no cycle is allowed, since recalculation follows that chain to its end.
        if (propertyFormulas!.ContainsKey((int)affected) || propertyCalcOrder!.ContainsKey((int)source) || Follows((int)source, (int)affected))
        {
            MDebug.LogError($"Character {ID}: the formula from {source} to {affected} is left out, because one of the two has a formula already or they form a cycle");
            return;
        }
        propertyFormulas.Add((int)affected, ((int)source, ratio));
        propertyCalcOrder.Add((int)source, (int)affected);
    }

    bool Follows(int attribute, int start)
    {
        while (start != attribute)
            if (!propertyCalcOrder!.TryGetValue(start, out start)) return false;
        return true;
    }

    List<TableSkill> FindSkills()
    {
        var skills = new List<TableSkill>();
        if (TableSkillScriptable.Get() is { } table)
            foreach (var skill in table.GetAllData().Values)
                if (skill.CharacterID == ID) skills.Add(skill);
        return skills;
    }

    Dictionary<int, int> MapSlots()
    {
        var slots = new Dictionary<int, int>();
        if (TableCharacterBattleUIScriptable.Get()?.GetData(ID) is { } ui)
            for (int i = 0; i < 4; i++) slots[ui.GetSkillID(i)] = i + 1;
        slots.Remove(0);
        return slots;
    }
}

public sealed class TableCharacterScriptable : TableLoader<TableCharacterScriptable, int, TableCharacter>
{
    /// <summary>The heroes that players can choose. Empty when the table is missing.</summary>
    public static IEnumerable<TableCharacter> Heroes =>
        (Get()?.GetAllData().Values ?? Enumerable.Empty<TableCharacter>()).Where(static row => row.Type == (int)CharacterType.Player);
}

public sealed class DictionaryTableCharacter : SerializableDictionary<int, TableCharacter>;
