namespace DravGame;

/// <summary>The last camp alive wins.</summary>
[ModeName("SurvivalMode")]
public class SurvivalMode : EmptyMapScript
{
    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        var items = new GameLogicItemSystem();
        Add(items);
        Add(new GameLogicItemDieDrop(items));
    }

    /// <summary>One of the gates out of the hall where all begin.</summary>
    public VInt3 GetRandomTransferGatePos() => VInt3.zero;

    /// <summary>In that hall nobody fights.</summary>
    public bool CheckPosInGentleSquare(Vec3 pos) => false;

    /// <summary>Seconds until it hurts to be there.</summary>
    public VFixedPoint GentleSquareLeftTime() => VFixedPoint.Zero;
}
