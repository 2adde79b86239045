namespace DravGame;

/// <summary>Starting point of a moving platform. The platform moves sideways, or up and down when its distance is 0.</summary>
public sealed partial class ShuttleSpot : SceneComponent
{
    public float Speed = 2;

    /// <summary>Distance in units by which the platform moves along x; 0 for a platform that moves up and down.</summary>
    public float Distance;

    /// <summary>Height (y coordinate) at which a rising platform turns round.</summary>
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
