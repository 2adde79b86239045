namespace DravGame;

// Shows a moving platform: creates the model of a flying board, or moves this object itself if the platform is a rising ladder.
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
