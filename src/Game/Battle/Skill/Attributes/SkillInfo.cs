namespace DravGame.Skill;

/// <summary>
/// The table rows and attributes of one character's skill. An attribute is the sum of its basic value and of what buffs and the skill's script add. It may also
/// grow with an attribute of the character.
/// </summary>
public sealed partial class SkillInfo : SkillAttributeBase
{
    readonly CharacterInfo characterInfo;
    readonly bool[] dirtyFlags = new bool[PropertyNames.Length];

    public SkillInfo(int skillID, CharacterInfo characterInfo)
    {
        this.characterInfo = characterInfo;
        Define = TableSkillScriptable.Get()!.GetData(skillID)!;
        Animation = TableSkillAnimScriptable.Get()?.GetData(skillID);
        AOE = TableSkillAOEScriptable.Get()?.GetData(skillID);
        Projectile = TableSkillProjectileScriptable.Get()?.GetData(skillID);
        TargetSelection = TableSkillTargetSelectScriptable.Get()?.GetData(skillID);
        Push = TableSkillPushScriptable.Get()?.GetData(skillID);
        UI = TableSkillUIScriptable.Get()?.GetData(skillID);
        Base = new SkillAttributeBase(OnPropertyModified);
        Buff = new SkillAttributeBase(OnPropertyModified);
        if (Define.NeedMod) Mod = new SkillAttributeBase(OnPropertyModified);
        Reload(Define);
    }

    /// <summary>The skill's basic attributes, which come from its table rows.</summary>
    public SkillAttributeBase Base { get; }

    /// <summary>What buffs add to the skill's attributes.</summary>
    public SkillAttributeBase Buff { get; }

    /// <summary>What the skill's own script adds to its attributes; null for the many skills whose rows do not ask for it.</summary>
    public SkillAttributeBase? Mod { get; }

    /// <summary>Ids of the buffs that the skill fires.</summary>
    public int[] BuffIDs { get; set; } = [];

    public TableSkill Define { get; }
    public TableSkillUI? UI { get; }
    public TableSkillAnim? Animation { get; }
    public TableSkillAOE? AOE { get; }
    public TableSkillProjectile? Projectile { get; }
    public TableSkillPush? Push { get; }
    public TableSkillTargetSelect? TargetSelection { get; }

    /// <summary>Creates the data of a skill. Null, with a line in the log, without a table row or a character.</summary>
    public static SkillInfo? Create(CharacterInfo? characterInfo, int skillID)
    {
        if (TableSkillScriptable.Get()?.GetData(skillID) is null)
        {
            MDebug.LogError("CreateSkillInfo, Skill ID Mismatch : " + skillID);
            return null;
        }
        if (characterInfo is null)
        {
            MDebug.LogError("CreateSkillInfo, characterInfo is null: " + skillID);
            return null;
        }
        return new SkillInfo(skillID, characterInfo);
    }

    public override VFixedPoint this[int index]
    {
        get
        {
            // A skill is not told when its character changes, so attributes that grow with the character are recalculated at every read.
            if (dirtyFlags[index] || Define.SkillGrowth.ContainsKey(index)) ApplyFormulas(index);
            return values[index];
        }
    }

    /// <summary>
    /// Returns how many seconds after the start of the attack an attack frame (a projectile or an immediate hit) is due. Zero means that the skill has no such
    /// frame, except for the first one, which can be due at once.
    /// </summary>
    public VFixedPoint GetAttackFrame(int frame) => frame switch
    {
        0 => AtkFrm0,
        1 => Animation?.AtkFrm1 ?? default,
        2 => Animation?.AtkFrm2 ?? default,
        3 => Animation?.AtkFrm3 ?? default,
        4 => Animation?.AtkFrm4 ?? default,
        5 => Animation?.AtkFrm5 ?? default,
        _ => default,
    };

    void OnPropertyModified(SkillPropertyType type) => dirtyFlags[(int)type] = true;

    void ApplyFormulas(int type)
    {
        VFixedPoint value = Base[type] + Buff[type];
        if (Mod is not null) value += Mod[type];
        if (Define.SkillGrowth.TryGetValue(type, out var growth))
            value *= VFixedPoint.One + characterInfo[growth.Attribute] * growth.Ratio / 100;
        PropertyDefine.Clamp(PropertyNames[type], ref value);
        values[type] = value;
        dirtyFlags[type] = false;
    }
}
