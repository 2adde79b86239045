namespace DravGame.Skill;

/// <summary>Buff effect that changes attributes of one of the carrier's skills, named by ID or slot, for as long as the buff lasts.</summary>
public sealed class BuffActionModSkill : BuffActionBase
{
    /// <summary>The event object that reports a changed skill. It is filled anew for each event.</summary>
    static readonly UIEventModSkill ArgsModSkill = new();

    /// <summary>Amount that the buff effect has added to each attribute of the skill.</summary>
    readonly VFixedPoint[] modRecords = new VFixedPoint[SkillAttributeBase.GetPropertyCount()];

    SkillCondition? skill;

    protected override void Init() =>
        skill = Type == BuffActionType.SlotMod ? Target.GetSkillBySlot(Args!.ArgInt) : Target.GetSkillByID(Args!.ArgInt);

    public override void Run()
    {
        if (skill is null)
        {
            Buff.Abort();
            return;
        }
        for (int i = 0; GetModProperty(i) is { } name; i++)
        {
            int index = SkillAttributeBase.GetPropertyIndex(name);
            if (index >= 0) Change(skill, index, GetAttributeMod(skill.Info.Base[index]));
        }
    }

    protected override void Stop()
    {
        for (int i = 0; i < modRecords.Length && skill is not null; i++)
        {
            if (modRecords[i] != VFixedPoint.Zero) Change(skill, i, -modRecords[i]);
        }
        skill = null;
    }

    void Change(SkillCondition skill, int index, VFixedPoint delta)
    {
        modRecords[index] += delta;
        skill.Info.Buff[index] += delta;
        var type = (SkillPropertyType)index;
        if (Target.IsMainChar) FirePropertyModEvent(skill, type);
        if (type == SkillPropertyType.RegainTime) skill.Ammo?.Reset(false);
    }

    static void FirePropertyModEvent(SkillCondition skill, SkillPropertyType type)
    {
        ArgsModSkill.SkillID = skill.SkillID;
        ArgsModSkill.Type = type;
        ArgsModSkill.CurrentValue = skill.Info[(int)type];
        BattleEvents.MainPlayerSkillPropertyMod.Trigger(ArgsModSkill);
    }
}
