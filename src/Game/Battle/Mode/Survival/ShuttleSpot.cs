namespace DravGame;

/// <summary>From where a platform of the map goes to and fro: sideways, or up and down if it has no distance to go.</summary>
public sealed partial class ShuttleSpot : SceneComponent
{
    public float Speed = 2;

    /// <summary>Along x.</summary>
    public float Distance;

    /// <summary>Above the ground, where one that rises turns.</summary>
    public float Height;

    FlyBoard? board;
    LeftLadder? ladder;

    public void Init()
    {
        VInt3 home = new(Placement.Position);
        if (Distance != 0) board = FlyBoard.createFlyBoard(home, VFixedPoint.Create(Speed), VFixedPoint.Create(Distance));
        else ladder = LeftLadder.createLeftLadder(home, VFixedPoint.Create(Speed), VFixedPoint.Create(Height));
        this.CallSafely(static spot => spot.Show());
    }

    public void Tick(VFixedPoint dt)
    {
        board?.UpdateOnTick(dt);
        ladder?.UpdateOnTick(dt);
    }
}
