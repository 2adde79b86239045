namespace DravGame;

/// <summary>Shows a moving platform. A flying board has a model of its own; a ladder is this object itself, which rises.</summary>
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
