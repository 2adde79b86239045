namespace DravGame.CharacterScript;

/// <summary>A robot that fights by itself. It starts at the level of the character who has built it.</summary>
public sealed class EngineerRobot : Summon
{
    int summonOwnerIOLevel;

    public Character Owner { get; private set; } = null!;

    /// <summary>Sets the owner of the robot and starts its AI.</summary>
    public void SetOwner(Character owner)
    {
        Owner = owner;
        AnimComp.CallSafely(static (model, isOurs) => model.ShowSide(isOurs), owner.IsFocuesedCharCamp());
        summonOwnerIOLevel = owner.Level;
        GainExperience();
        BtAIManager.Instance.CreateStateAI(this);
    }

    void GainExperience()
    {
        if (SummonOwner is not { } summoner || Engine.MapScript is not { } rules) return;
        if (rules.GetExpTableItem(CharacterID, summonOwnerIOLevel) is not { } reached || rules.GetExpTableItem(CharacterID, 1) is not { } first) return;
        VFixedPoint coef = summoner.Info[CharacterPropertyType.LevelExpCoef];
        int gain = reached.GetSumExp(coef) - first.GetSumExp(coef);
        if (gain > 0) AddExp(gain, false);
    }
}
