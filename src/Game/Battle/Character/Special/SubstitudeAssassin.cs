namespace DravGame.CharacterScript;

/// <summary>A decoy that looks like its owner.</summary>
public sealed class SubstitudeAssassin : Summon
{
    public VInt3 TargetPosition;

    int SummonOwnerIOLevel;

    /// <summary>Puts the decoy in its owner's place and starts its AI.</summary>
    public void SetOwner(Character? owner)
    {
        if (owner is null) return;
        BtAIManager.Instance.CreateStateAI(this);
        OnJoinBattle(owner.Position, owner.FaceDirection);
        SummonOwnerIOLevel = owner.Level;
        PropertyComp.UpdateValueProperty(this, true);
        HudComp.CallSafely(static hud => hud.RefreshHud());
    }

    public override int GetIOExp()
    {
        if (SummonOwner is not { } owner || Engine.MapScript?.GetExpTableItem(CharacterID, SummonOwnerIOLevel) is not { } row) return 0;
        return row.GetSumExp(owner.Info[CharacterPropertyType.LevelExpCoef]);
    }
}
