namespace DravGame;

/// <summary>A board has a model of its own; what rises is the spot itself.</summary>
public sealed partial class ShuttleSpot
{
    void Show()
    {
        if (board is not null) FlyBoardActor.createFlyBoradActor(board);
    }

    public override void OnFrame()
    {
        if (ladder is not null) Placement.Position = ladder.Pos.vec3;
    }
}
