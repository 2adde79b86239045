using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Xunit;
using static Game.Tests.Battle.MapOf;

namespace Game.Tests.Battle.Map;

public sealed class PlatformTests
{
    /// <summary>The rows hold: whether the platform goes round and round, and its x after each frame. In a frame of 125 ms it moves one unit.</summary>
    [Theory]
    [InlineData(true, "0 1 2 3 4 4 4 4 3 2 1 0 0 0 0 0 0 1")]
    [InlineData(false, "0 1 2 3 4 4 4 4 3 2 1 0 0 0 0 0 0 0")]
    public void ARoundHasStopsAndARest(bool isLoop, string places)
    {
        using var match = new Match(withContent: false);
        match.Setup.FrameInterval = 125;
        Size(1, 1, map => map.Areas.Add(Platform(isLoop, At(0, 0), At(4, 0))));
        match.Run.Frames();
        match.Start();
        var plate = World.Find("Plate")!.Placement;
        match.Step(2);
        Assert.Equal(places, string.Join(' ', Enumerable.Range(0, 18).Select(_ =>
        {
            match.Step();
            return plate.Position.X;
        })));
    }

    [Fact]
    public void APlatformWithoutAPathStandsStill()
    {
        using var match = new Match(withContent: false);
        match.Run.Expect("need at least two path node");
        Size(1, 1, map => map.Areas.Add(Platform(true, At(3, 0))));
        match.Run.Frames();
        match.Start().Step(20);
        Assert.Equal(Vec3.Zero, World.Find("Plate")!.Placement.Position);
    }

    [Fact]
    public void MovingThingsTellTheirSpeed()
    {
        using var match = new Match(withContent: false);
        var thing = new SceneObject("Thing").Add<MovingObject>();
        match.Run.Frames();
        thing.Rotation = Turned(350);
        thing.OnTick(VFixedPoint.One);
        (thing.Position, thing.Rotation) = (At(3, 0), Turned(10));
        thing.OnTick(VFixedPoint.Half);
        Assert.Equal(At(6, 0), thing.LastVelocity);
        Assert.Equal(0.698f, thing.LastAngularVelocity.y.ToFloat, 0.01f);
        Assert.Equal(new Vec3(3, 0, 0), thing.Placement.Position);
        // A point two units ahead of a moving object moves with the object and with its turn.
        VInt3 ahead = thing.Position + thing.Rotation * VInt3.forward * 2;
        Assert.Equal(6 + 1.396f * 0.985f, thing.CalcLastVelocityOnWorldPoint(ahead).x.ToFloat, 0.03f);
        thing.OnTick(VFixedPoint.Half);
        Assert.Equal((VInt3.zero, VInt3.zero), (thing.LastVelocity, thing.LastAngularVelocity));

        static VIntQuaternion Turned(float degrees) => new(Quat.FromAngles(0, degrees, 0));
    }

    static TimeTrigMovePlatArea Platform(bool isLoop, params VInt3[] path)
    {
        var platform = new SceneObject("Platform").Add<TimeTrigMovePlatArea>();
        platform.PlatObject = new SceneObject("Plate");
        platform.MovePathNode = [.. path.Select(point => Point(point.x.ToFloat, point.z.ToFloat))];
        (platform.IsLoop, platform.MoveSpeed, platform.StayTime, platform.CoolDownTime) = (isLoop, 8, 0.25f, 0.25f);
        return platform;
    }
}
