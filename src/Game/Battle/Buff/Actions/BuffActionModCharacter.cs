namespace DravGame.Skill;

/// <summary>Buff effect that changes attributes of the carrier for as long as the buff lasts.</summary>
public sealed class BuffActionModCharacter : BuffActionBase
{
    /// <summary>Amount that the buff effect has added to each attribute of the character.</summary>
    readonly VFixedPoint[] modRecords = new VFixedPoint[CharacterAttributeBase.GetPropertyCount()];

    public override void Run()
    {
        for (int i = 0; GetModProperty(i) is { } name; i++)
        {
            int index = CharacterAttributeBase.GetPropertyIndex(name);
            if (index >= 0) Mod((CharacterPropertyType)index, GetAttributeMod(Target.Info.Base[index]));
        }
    }

    public void Mod(CharacterPropertyType type, VFixedPoint value)
    {
        // The amount is recorded first, since the change may end the buff.
        modRecords[(int)type] += value;
        Target.Info.Buff[type] += value;
    }

    protected override void Stop()
    {
        for (int i = 0; i < modRecords.Length; i++)
        {
            VFixedPoint added = modRecords[i];
            modRecords[i] = VFixedPoint.Zero;
            Target.Info.Buff[i] -= added;
        }
    }
}
