using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.SphereTree;
using Xunit;

namespace Game.Tests.Battle;

public sealed class SphereTreeTests
{
    static VFixedPoint N(long value) => VFixedPoint.Create(value);

    [Fact]
    public void ARangeFindsWhatIsInItHoweverThingsMove()
    {
        using var log = new LogLines();
        var chance = new System.Random(5);
        var tree = new SpherePackFactory(100, N(256), N(64), N(8));
        var things = new List<SpherePack>();
        VInt3 Place() => new(N(chance.Next(1024)), VFixedPoint.Zero, N(chance.Next(768)));
        for (int step = 0; step < 2000; step++)
        {
            if (things.Count < 100 && chance.Next(3) > 0) things.Add(tree.AddSphere(Place(), N(chance.Next(1, 5)), step, (int)SpherePackFlag.SPF_LEAF_TREE)!);
            else if (things.Count > 0 && chance.Next(4) == 0)
            {
                int gone = chance.Next(things.Count);
                tree.Remove(things[gone]);
                things.RemoveAt(gone);
            }
            foreach (SpherePack thing in things)
            {
                VInt3 way = new(N(chance.Next(-3, 4)), VFixedPoint.Zero, N(chance.Next(-3, 4)));
                if (chance.Next(50) == 0) thing.NewPosRadius(Place(), N(chance.Next(1, 5)));
                else thing.NewPos(thing.GetCenter() + way);
            }
            // A new group of spheres comes into the tree of groups one pass later, which may move other groups.
            for (int i = 0; i < 4; i++) tree.Process();

            var (centre, radius, found) = (Place(), N(chance.Next(10, 160)), new List<SpherePack>());
            tree.RangeTest(centre, radius, (_, _, thing, _) => found.Add(thing));
            var near = things.Where(t => (t.GetCenter() - centre).magnitude <= radius + t.GetRadius());
            Assert.Equal(near.OrderBy(t => (int)t.GetUserData()!), found.OrderBy(t => (int)t.GetUserData()!));
        }
        Assert.Empty(log);
    }

    [Fact]
    public void ThingsStayUngroupedWhenNoSphereIsLeft()
    {
        using var log = new LogLines();
        var tree = new SpherePackFactory(1, N(256), N(64), N(8));
        var things = Enumerable.Range(0, 5).Select(i => tree.AddSphere(new VInt3(i * 500, 0, 0), N(1), i, 4)).ToList();
        for (int i = 0; i < 5; i++)
        {
            tree.Process();
            things[0]!.NewPos(new VInt3(i, 0, 300));
        }
        Assert.Null(things[4]);
        Assert.Contains("GetFreeLink null", log);
        Assert.Contains("The sphere tree is full: no sphere is left for a group", log);
    }

    [Theory]
    [InlineData(-10, 100, true, -2)]
    [InlineData(-10, 8, true, -2)]
    [InlineData(-10, 7, false, 0)]
    [InlineData(10, 100, false, 0)]
    [InlineData(0, 100, true, 2)]
    public void ARayMeetsASphereAheadOfIt(int from, int length, bool isHit, int at)
    {
        var sphere = new Sphere(VInt3.zero, N(2));
        VInt3 hit = VInt3.zero;
        Assert.Equal(isHit, sphere.RayIntersection(new VInt3(from, 0, 0), VInt3.right, N(length), ref hit));
        Assert.Equal(new VInt3(at, 0, 0), hit);
        Assert.False(sphere.RayIntersection(new VInt3(-10, 0, 2), VInt3.right, ref hit));
        Assert.Equal((false, true), (sphere.InSphere(new VInt3(0, 3, 0), N(1)), sphere.InSphereXZ(new VInt3(0, 3, 0), N(1))));
    }
}
