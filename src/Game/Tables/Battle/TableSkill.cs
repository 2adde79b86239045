using System;
using System.Collections.Generic;
using ClientDataBase;
using DravGame.Skill;

namespace DravGame;

/// <summary>
/// Skills and weapons. Times are seconds of match time. Columns with CMT in their name hold the id of a cue, which plays effects and sounds; below 1 for none.
/// </summary>
[Table("Skill")]
public sealed class TableSkill : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2), Refers(typeof(TableCharacter))] public int CharacterID { get; set; } // the hero or unit that owns the skill
    [Column(4)] public int Slot { get; set; } // of the sheet; the slot in a match comes from CharacterBattleUI
    [Column(5)] public int AnimatorID { get; set; } // for the owner's animation controller while this is the current skill
    [Column(6)] public int WeaponType { get; set; } // a WeaponType
    [Column(7)] public int SkillType { get; set; } // a SkillType
    [Column(8)] public bool HasAimState { get; set; } // the skill has an aiming phase
    [Column(9)] public VFixedPoint ShootInterval { get; set; } // cool-down added by each cast
    [Column(10)] public VFixedPoint MaxCount { get; set; } // ammunition capacity, below 0 unlimited
    [Column(11)] public VFixedPoint EnergyPerAtk { get; set; } // energy that a cast needs, 0 for none
    [Column(12)] public VFixedPoint ChargeRatio { get; set; } // factor on the energy that damage by this skill earns
    [Column(13)] public int ShareAmmo { get; set; } // 0, or the slot whose ammunition this skill uses
    [Column(14)] public VFixedPoint AmmoPerAtk { get; set; } // below 0 the ammunition check always passes
    [Column(15)] public VFixedPoint RegainDelay { get; set; } // wait after a shot before ammunition comes back
    [Column(16)] public VFixedPoint OverheatPunish { get; set; } // lock-out once the ammunition is used up; summons with 0 never fire again after that
    [Column(17)] public VFixedPoint RegainTime { get; set; } // to regain one unit
    [Column(18), Refers(typeof(TableSkill))] public int ReloadFor { get; set; } // 0, or the skill of the same owner that a cast of this one refills
    [Column(19)] public VFixedPoint MaxChargeTime { get; set; } // longest hold
    [Column(20)] public float JoystickSensitivity { get; set; }
    [Column(21)] public VFixedPoint AimMinLimit { get; set; } // aim magnitude at which the reach begins
    [Column(22)] public VFixedPoint AimMaxLimit { get; set; } // aim magnitude at which the reach is full
    [Column(23)] public VFixedPoint AimingMoveSpeed_pct { get; set; } // percent of the normal speed
    [Column(24)] public string TakeEffectType { get; set; } // "Single", "AOE", anything else for no damage of its own
    [Column(25)] public int AffectedCamp { get; set; } // a SkillAffectType
    [Column(26)] public VFixedPoint MinDamage { get; set; }
    [Column(27)] public VFixedPoint StdDamage { get; set; }
    [Column(28)] public VFixedPoint HeadshotDamage { get; set; }
    [Column(29)] public bool GetHeadshot { get; set; } // the skill can score head hits
    [Column(30)] public VFixedPoint ExposeDist { get; set; } // above 0 a cast exposes the caster to enemies this near
    [Column(31)] public VFixedPoint VisibleRange { get; set; } // for the cues that the skill plays
    [Column(32), Refers(typeof(TableSkillBuff))] public int[] BuffID { get; set; } // rows of SkillBuff; each tells when and to whom it applies
    [Column(33), Refers(typeof(TableCMTControl))] public int RegainCMT { get; set; }
    [Column(34), Refers(typeof(TableCMTControl))] public int AimCMT { get; set; }
    [Column(35), Refers(typeof(TableCMTControl))] public int StartCMT { get; set; }
    [Column(36), Refers(typeof(TableCMTControl))] public int TriSkillCMT { get; set; } // along the trajectory
    [Column(37), Refers(typeof(TableCMTControl))] public int SecondTrgCMT { get; set; } // of the second trigger
    [Column(38), Refers(typeof(TableCMTControl))] public int ImpactCMT { get; set; }
    [Column(39), Refers(typeof(TableCMTControl))] public int BodyshotCMT { get; set; }
    [Column(40), Refers(typeof(TableCMTControl))] public int HeadshotCMT { get; set; }
    [Column(41), Refers(typeof(TableCMTControl))] public int ShieldCMT { get; set; }
    [Column(42), Refers(typeof(TableSkillPopup))] public int PopupID { get; set; } // row of SkillPopup for the damage numbers
    [Column(43)] public VFixedPoint ScriptArg0 { get; set; }
    [Column(44)] public VFixedPoint ScriptArg1 { get; set; }
    [Column(45)] public VFixedPoint ScriptArg2 { get; set; }
    [Column(46)] public VFixedPoint ScriptArg3 { get; set; }
    [Column(47)] public VFixedPoint ScriptArg4 { get; set; }
    [Column(48)] public VFixedPoint ScriptArg5 { get; set; }
    [Column(49)] public string WeaponScript { get; set; } // class name of the skill's script, empty for the plain one
    [Column(50)] public bool NeedMod { get; set; } // the skill gets a third attribute layer for modifiers
    [Column(51)] public string PlusAttribute1 { get; set; } // hero attribute whose points make AffectAttribute1 grow
    [Column(52)] public string AffectAttribute1 { get; set; } // skill attribute
    [Column(53)] public VFixedPoint PlusRatio1 { get; set; } // percent for each point
    [Column(54)] public string PlusAttribute2 { get; set; }
    [Column(55)] public string AffectAttribute2 { get; set; }
    [Column(56)] public VFixedPoint PlusRatio2 { get; set; }
    [Column(57)] public string PlusAttribute3 { get; set; }
    [Column(58)] public string AffectAttribute3 { get; set; }
    [Column(59)] public VFixedPoint PlusRatio3 { get; set; }
    [Column(60), Refers(TableAsset.Picture)] public string ButtonSprite { get; set; }
    [Column(61)] public string WeaponHudType { get; set; } // template of the ammunition bar, empty or "HUD_Bullet_None" for none
    [Column(62)] public string SkillStartVoice { get; set; }
    [Column(63)] public int AIType { get; set; } // for computer players: 2 for a skill that helps the hurt
    [Column(64)] public bool isExposed { get; set; } // a cast shows the exposure effect on the caster's own screen
    [Column(65), Refers(typeof(TableSkillProjectile))] public int ProjectileId { get; set; } // row of SkillProjectile
    [Column(66)] public VFixedPoint ProjectileTime { get; set; } // life time of its projectiles
    [Column(67)] public VFixedPoint JoystickSmallCircleRadii { get; set; } // share of the stick's radius beyond which it aims
    [Column(68)] public VFixedPoint SmartSelectInitialDeflect { get; set; } // share of that radius at which the stick starts toward a chosen target
    [Column(69)] public bool CanUseInTheAir { get; set; } // else the owner must stand on the ground

    readonly Dictionary<int, (int Attribute, VFixedPoint Ratio)> skillGrowth = [];
    Type? scriptType;

    /// <summary>
    /// For each skill attribute that grows with the hero: the hero's attribute that increases it, and the percentage that each point of this attribute adds.
    /// </summary>
    public Dictionary<int, (int Attribute, VFixedPoint Ratio)> SkillGrowth => skillGrowth;

    /// <summary>Whether computer players use the skill only when they are hurt: it heals, guards or leads away.</summary>
    public bool IsForTheHurt => AIType == 2;

    protected internal override string? Mistake =>
        MistakeOf(AffectAttribute1, PlusAttribute1) ?? MistakeOf(AffectAttribute2, PlusAttribute2) ?? MistakeOf(AffectAttribute3, PlusAttribute3)
        ?? (TakeEffectType is "" or "Single" or "AOE" ? null : $"TakeEffectType is \"{TakeEffectType}\" instead of Single or AOE; the skill does no damage");

    static string? MistakeOf(string skillAttribute, string heroAttribute) =>
        UnknownOf<SkillPropertyType>("skill attribute", skillAttribute) ?? UnknownOf<CharacterPropertyType>("hero attribute", heroAttribute);

    public SkillType GetSkillType() => (SkillType)SkillType;

    /// <summary>Returns the class of the skill's script. Valid only after <see cref="Reinit"/>.</summary>
    public Type GetScriptType() => scriptType ?? typeof(SkillScriptBase);

    /// <summary>Resolves the names of attributes and of the script class in the columns. Must run for every row before skills are created.</summary>
    public void Reinit()
    {
        skillGrowth.Clear();
        AddGrowth(AffectAttribute1, PlusAttribute1, PlusRatio1);
        AddGrowth(AffectAttribute2, PlusAttribute2, PlusRatio2);
        AddGrowth(AffectAttribute3, PlusAttribute3, PlusRatio3);
        scriptType = NamedClasses<SkillScriptBase>.Find(WeaponScript);
    }

    void AddGrowth(string skillAttribute, string heroAttribute, VFixedPoint ratio)
    {
        if (EnumNames.TryParse(skillAttribute, out SkillPropertyType affected) && EnumNames.TryParse(heroAttribute, out CharacterPropertyType source))
            skillGrowth.TryAdd((int)affected, ((int)source, ratio));
    }
}

public sealed class TableSkillScriptable : TableLoader<TableSkillScriptable, int, TableSkill>;

public sealed class DictionaryTableSkill : SerializableDictionary<int, TableSkill>;
