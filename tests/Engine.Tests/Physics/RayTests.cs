/*
 * Casts rays at boxes, spheres, capsules and a mesh and checks distance, point, normal, order and
 * which colliders count. Put and Shape build the colliders, which register themselves in the
 * static Rays, so the constructor and Dispose reset it around each test case. Two tests check the
 * search by comparison: one against asking every collider in turn, and one against the raw bits
 * from a process without vector instructions. Both use fixed seeds, so a failure can be repeated.
 */
using System;
using System.Linq;
using System.Text;
using Engine.Physics;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Physics;

public class RayTests : IDisposable
{
    /// <summary>
    /// A ray of this length has no end.
    /// </summary>
    const float Far = float.PositiveInfinity;

    public RayTests() => Rays.Reset();

    public void Dispose() => Rays.Reset();

    /// <summary>
    /// The scale is nullable because the default of a Vec3 is zero, which would flatten the
    /// collider. The object is placed before the collider is added.
    /// </summary>
    static T Put<T>(Vec3 position, Vec3 angles = default, Vec3? scale = null, int layer = 0) where T : Collider, new()
    {
        var thing = new SceneObject(typeof(T).Name) { Layer = layer };
        thing.Placement.LocalPosition = position;
        thing.Placement.LocalAngles = angles;
        thing.Placement.LocalScale = scale ?? Vec3.One;
        return thing.Add<T>();
    }

    /// <summary>Creates a collider of a kind, with its middle at (10, 0, 0).</summary>
    static Collider Shape(string kind)
    {
        var middle = new Vec3(10, 0, 0);
        switch (kind)
        {
            // Reaches from 9 to 11 in x, from -0.5 to 0.5 in y and from -1 to 1 in z.
            case "box": return Put<BoxCollider>(middle, default, new Vec3(2, 1, 2));
            // A turn by 270 degrees lays the depth of 4 along x, so the near face is at 8.
            case "quarter": return Put<BoxCollider>(middle, new Vec3(0, 270, 0), new Vec3(2, 1, 4));
            // Stands on its edge toward the ray, with corners at 10 plus and minus 1.414 in x.
            case "turned": return Put<BoxCollider>(middle, new Vec3(0, 45, 0), new Vec3(2, 1, 2));
            // The largest scale counts for the radius: 0.5 times 2 gives 1, so the near point is
            // at 9.
            case "sphere": return Put<SphereCollider>(middle, default, new Vec3(2, 1, 1));
            case "capsule":
                var capsule = Put<CapsuleCollider>(middle, default, new Vec3(2, 2, 2));
                // Axis 0 is x, so the capsule lies along the ray, from 8 to 12 with a radius of 1.
                capsule.Axis = 0;
                return capsule;
            default:
                var mesh = Put<MeshCollider>(middle);
                // A wedge: upright face toward -x, slope falling toward +x.
                mesh.Mesh = new Mesh("wedge")
                {
                    Points = [new(-1, -1, -1), new(-1, -1, 1), new(-1, 1, -1), new(-1, 1, 1), new(1, -1, -1), new(1, -1, 1)],
                    Triangles = [0, 1, 3, 0, 3, 2, 2, 3, 5, 2, 5, 4, 0, 4, 5, 0, 5, 1, 0, 2, 4, 1, 5, 3],
                };
                return mesh;
        }
    }

    /// <summary>
    /// Length is measured in world units, however long the direction is: 0.01 with length 9 still
    /// reaches the face at 9. A ray that starts inside meets nothing, and one that starts on a face
    /// meets it at distance 0 only when it goes inward. Of two opposite sides the lower belongs to
    /// the box and the upper does not, so z = -1 hits and z = 1 misses. For the turned box at z =
    /// 0.5 the face is at 10 - (1.414214 - 0.5) = 9.085786, up to rounding.
    /// </summary>
    [Theory]
    // The rows hold: kind of collider, start, direction and length of the ray, then distance (-1 for no hit), point and normal of the hit.
    [InlineData("box", "0 0 0", "1 0 0", Far, 9, "9 0 0", "-1 0 0")]
    [InlineData("box", "0 0 0", "0.01 0 0", 9, 9, "9 0 0", "-1 0 0")]
    [InlineData("box", "0 0 0", "100 0 0", 8.99f, -1, "", "")]
    [InlineData("box", "0 0 0", "0 0 0", Far, -1, "", "")]
    [InlineData("box", "0 0 0", "1 0 0", 0, -1, "", "")]
    [InlineData("box", "9.3 7.7 0.4", "0 -3 0", 20, 7.2f, "9.3 0.5 0.4", "0 1 0")]
    [InlineData("box", "10 0 0", "1 0 0", Far, -1, "", "")]
    [InlineData("box", "9 0 0", "1 0 0", Far, 0, "9 0 0", "-1 0 0")]
    [InlineData("box", "11 0 0", "-1 0 0", Far, 0, "11 0 0", "1 0 0")]
    [InlineData("box", "11 0 0", "1 0 0", Far, -1, "", "")]
    [InlineData("box", "0 0 -1", "1 0 0", Far, 9, "9 0 -1", "-1 0 0")]
    [InlineData("box", "0 0 1", "1 0 0", Far, -1, "", "")]
    [InlineData("box", "0 0.5 0", "1 0 0", Far, -1, "", "")]
    [InlineData("quarter", "0 0 0", "1 0 0", Far, 8, "8 0 0", "-1 0 0")]
    [InlineData("quarter", "10 9 0", "0 -1 0", Far, 8.5f, "10 0.5 0", "0 1 0")]
    [InlineData("turned", "0 0 0.5", "1 0 0", Far, 9.085787f, "9.085787 0 0.5", "-0.7071068 0 0.70710677")]
    [InlineData("turned", "10.9 0 0.9", "1 0 0", Far, -1, "", "")]
    [InlineData("sphere", "0 0 0", "1 0 0", Far, 9, "9 0 0", "-1 0 0")]
    [InlineData("sphere", "10.5 0 0", "1 0 0", Far, -1, "", "")]
    [InlineData("sphere", "9 0 0", "1 0 0", Far, 0, "9 0 0", "-1 0 0")]
    [InlineData("sphere", "0 1 0", "1 0 0", Far, -1, "", "")]
    [InlineData("capsule", "0 0 0", "1 0 0", Far, 8, "8 0 0", "-1 0 0")]
    [InlineData("capsule", "10.5 3 0", "0 -1 0", Far, 2, "10.5 1 0", "0 1 0")]
    [InlineData("capsule", "11.2 0 0", "1 0 0", Far, -1, "", "")]
    [InlineData("mesh", "0 0 0", "1 0 0", Far, 9, "9 0 0", "-1 0 0")]
    [InlineData("mesh", "10 5 0", "0 -1 0", Far, 5, "10 0 0", "0.70710677 0.70710677 0")]
    [InlineData("mesh", "9.5 -0.5 0.2", "0 1 0", Far, -1, "", "")]
    public void ARayEntersFromOutside(string kind, string from, string along, float length, float distance, string point, string normal)
    {
        Shape(kind);
        bool met = Rays.Nearest(Parse(from), Parse(along), length, 1, out RayHit hit);
        // A distance of 0 is a hit, so the sign decides and not whether the number is zero.
        Assert.Equal(distance >= 0, met);
        // Rows without a hit hold empty texts that Parse cannot read, so this runs for hits alone.
        // The comparison is exact, without tolerance.
        if (met) Assert.Equal((distance, Parse(point), Parse(normal)), (hit.Distance, hit.Point, hit.Normal));
    }

    [Fact]
    public void ARayMeetsTheOlderOfTwoEquallyNearCollidersAndListsHitsByAge()
    {
        // Created first but activated last and moved afterwards. It still leads the list, so age
        // means the order of creation and not of activation.
        var late = Put<BoxCollider>(new Vec3(2, 0, 0));
        late.Object.Active = false;
        var far = Put<BoxCollider>(new Vec3(8, 0, 0));
        var near = Put<BoxCollider>(new Vec3(4, 0, 0));
        var twin = Put<BoxCollider>(new Vec3(4, 0, 0), layer: 3);
        twin.IsTrigger = true;
        late.Object.Active = true;
        late.Placement.Position = new Vec3(9, 0, 0);

        var hits = new RayHit[8];
        // The layer mask -1 has all bits set and so takes in every layer.
        Assert.Equal(4, Rays.All(Vec3.Zero, Vec3.Right, 20, -1, hits));
        Assert.Equal([late, far, near, twin], [hits[0].Collider, hits[1].Collider, hits[2].Collider, hits[3].Collider]);
        Assert.Equal(3, Rays.All(Vec3.Zero, Vec3.Right, 20, -1, hits, triggers: false));
        // The result stops at the size of the array: four colliders are on the ray, but two fit.
        Assert.Equal(2, Rays.All(Vec3.Zero, Vec3.Right, 20, -1, new RayHit[2]));

        Assert.True(Rays.Nearest(Vec3.Zero, Vec3.Right, 20, -1, out RayHit hit));
        // near and twin are at the same place, and the older one wins. The mask 1 << 3 below
        // leaves twin alone.
        Assert.Same(near, hit.Collider);
        Assert.True(Rays.Nearest(Vec3.Zero, Vec3.Right, 20, 1 << 3, out hit));
        Assert.Same(twin, hit.Collider);
        Assert.True(Rays.One(far, Vec3.Zero, Vec3.Right, 20, out hit));
        // One asks a single collider, so near does not hide far: 8 - 0.5 gives 7.5.
        Assert.Equal(7.5f, hit.Distance);

        var found = new Collider[4];
        // The point lies on the lower faces at 3.5, which belong to the boxes. The upper faces at
        // 4.5 do not, as with rays.
        Assert.Equal(2, Rays.Holding(new Vec3(3.5f, 0, 0), -1, found));
        Assert.Equal([near, twin], found[..2]);
        Assert.Equal(0, Rays.Holding(new Vec3(4.5f, 0, 0), -1, found));
    }

    [Fact]
    public void ChangedCollidersCountForTheNextRay()
    {
        var root = new SceneObject("Root");
        var box = Put<BoxCollider>(new Vec3(5, 0, 0));
        box.Placement.SetParent(root.Placement);
        // Gives null for no hit. The mask 1 stands for layer 0, where the box starts.
        float? Distance(int layers = 1) => Rays.Nearest(Vec3.Zero, Vec3.Right, 50, layers, out RayHit hit) ? hit.Distance : null;

        Assert.Equal(4.5f, Distance());
        // Moving the parent must move the collider too: 5 + 2 - 0.5 gives 6.5. A width of 3 then
        // brings the face to 7 - 1.5 = 5.5.
        root.Placement.Position = new Vec3(2, 0, 0);
        Assert.Equal(6.5f, Distance());
        box.Size = new Vec3(3, 1, 1);
        Assert.Equal(5.5f, Distance());
        box.Object.Layer = 4;
        Assert.Null(Distance());
        Assert.Equal(5.5f, Distance(1 << 4));
        box.IsEnabled = false;
        Assert.Null(Distance(-1));
        box.IsEnabled = true;
        root.Active = false;
        Assert.Null(Distance(-1));
        root.Active = true;
        Assert.Equal(5.5f, Distance(-1));
        root.Destroy();
        // Rays pass the box as soon as its root is told to be destroyed, although the box itself
        // is not destroyed yet.
        Assert.Null(Distance(-1));
        Assert.False(box.IsDestroyed);
    }

    /// <summary>
    /// The boxes touch at z = 0.5, 1.5 and so on, and half of the rays run exactly there. If both
    /// sides counted there would be two hits, and if neither did the ray would slip through. The
    /// slanted ray meets the shared edge at x = 4.5, z = 1.5 after 1.414 units, just within its
    /// length of 1.5.
    /// </summary>
    [Fact]
    public void ARayAlongASeamMeetsExactlyOneWall()
    {
        for (int i = 0; i < 5; i++) Put<BoxCollider>(new Vec3(5, 0, i));
        var hits = new RayHit[8];
        for (float z = 0; z < 4; z += 0.5f)
            Assert.Equal(1, Rays.All(new Vec3(0, 0, z), Vec3.Right, 20, 1, hits));
        // A slanted ray through the edge that two boxes share.
        Assert.Equal(1, Rays.All(new Vec3(3.5f, 0, 0.5f), new Vec3(1, 0, 1), 1.5f, 1, hits));
    }

    [Fact]
    public void ARayThroughManyCollidersMeetsThoseThatItMeetsOneByOne()
    {
        var chance = new Random(5);
        // Gives a point in a flat block around the origin, x wide in both level directions and y
        // high.
        Vec3 Any(float x, float y) => new((chance.NextSingle() - 0.5f) * x, (chance.NextSingle() - 0.5f) * y, (chance.NextSingle() - 0.5f) * x);
        // Every fortieth box is a wide slab of 90 by 1 by 90 and the others are cubes of 4, so the
        // search has to deal with very different sizes.
        Collider[] all = [.. Enumerable.Range(0, 200).Select(i => Put<BoxCollider>(Any(200, 4), scale: i % 40 == 0 ? new Vec3(90, 1, 90) : Vec3.One * 4))];
        var hits = new RayHit[200];
        for (int i = 0; i < 400; i++)
        {
            // Moves each box twice in the 400 rounds, so the search must follow changes between
            // rays.
            all[i / 2].Placement.Position = Any(200, 4);
            // Even rounds switch a random box on and odd ones switch it off.
            if (i % 7 == 0) all[chance.Next(200)].IsEnabled = i % 2 == 0;
            // Every third ray goes straight down, with two parts of its direction at zero. The
            // others run nearly level.
            Vec3 from = Any(250, 9), along = i % 3 == 0 ? -Vec3.Up : Any(1, 0.1f);
            float length = i % 5 == 0 ? Far : 60;
            // Asks the boxes one by one in order of age, which is the order that Rays.All must
            // give. The array holds 200 hits, as many as there are boxes, so nothing is cut off.
            var met = all.Where(one => Rays.One(one, from, along, length, out _));
            Assert.Equal(met, hits[..Rays.All(from, along, length, 1, hits)].Select(static hit => hit.Collider));
        }
    }

    /// <summary>Casts the same rays in a process that does not use the processor's vector instructions.</summary>
    [Fact]
    public void EveryProcessorGivesTheSameBits() =>
        Assert.Equal(Scatter(), ChildProcess.Run(Scatter, "DOTNET_EnableHWIntrinsic=0"));

    /// <summary>Casts many rays through a heap of turned shapes and returns the raw bits of each hit.</summary>
    internal static string Scatter()
    {
        // Also runs in a child process, where no test constructor has reset Rays. The same seed
        // and the same order of random calls then build the same heap on both sides.
        Rays.Reset();
        var chance = new Random(7);
        Vec3 Any(float size) => new Vec3(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * size;
        for (int i = 0; i < 60; i++)
        {
            var thing = new SceneObject("Shape");
            thing.Placement.Position = Any(40);
            thing.Placement.Angles = Any(720);
            // Gives a scale between 1 and 5 for each axis, different in each, so the shapes are
            // stretched unevenly.
            thing.Placement.LocalScale = Vec3.One * 3 + Any(4);
            thing.Add((i % 3) switch { 0 => "BoxCollider", 1 => "SphereCollider", _ => "CapsuleCollider" });
        }
        var lines = new StringBuilder();
        for (int i = 0; i < 500; i++)
        {
            // Rays that miss leave no line, so a hit gained or lost also changes the text.
            if (!Rays.Nearest(Any(50), Any(2), 60, 1, out RayHit hit)) continue;
            // Bits show differences that rounded decimals would hide, down to the last place and
            // the sign of a zero.
            foreach (float value in new[] { hit.Distance, hit.Point.X, hit.Point.Y, hit.Point.Z, hit.Normal.X, hit.Normal.Y, hit.Normal.Z })
                lines.Append(BitConverter.SingleToInt32Bits(value).ToString("X8")).Append(' ');
            lines.Append('\n');
        }
        return lines.ToString();
    }

    static Vec3 Parse(string text)
    {
        string[] parts = text.Split(' ');
        // The invariant culture keeps the point as the decimal sign on machines whose own culture
        // uses a comma.
        float At(int i) => float.Parse(parts[i], System.Globalization.CultureInfo.InvariantCulture);
        return new Vec3(At(0), At(1), At(2));
    }
}
