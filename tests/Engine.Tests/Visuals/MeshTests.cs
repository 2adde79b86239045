using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Visuals;

public class MeshTests
{
    [Fact]
    public void AllNamedShapesTurnTheirFrontsTheWayTheirLightFalls()
    {
        foreach (string name in Shapes.Names)
        {
            var mesh = Shapes.Find(name)!;
            for (int i = 0; i < mesh.Triangles.Length; i += 3)
            {
                Vec3 a = mesh.Points[mesh.Triangles[i]], b = mesh.Points[mesh.Triangles[i + 1]], c = mesh.Points[mesh.Triangles[i + 2]];
                Vec3 front = Vec3.Cross(b - a, c - a).Normalized;
                Assert.True(Vec3.Dot(front, mesh.Normals[mesh.Triangles[i]]) > 0.9f, $"{name}, triangle {i / 3}");
            }
        }
    }

    [Fact]
    public void AnObjTextKeepsItsFrontsAndColoursOrIsRefusedWithItsLine()
    {
        using var run = Engine.Running.Headless.Start();
        const string text = "v 0 0 -1\nv 1 0 -1\nv 0 1 -1\nusemtl #FF0000\nf 1/1/1 2 -1\n";

        var mesh = ObjReader.Read("Flag", text)!;

        Assert.Equal([new Vec3(0, 1, 1), new Vec3(1, 0, 1), new Vec3(0, 0, 1)], mesh.Points);
        Assert.Equal(-Vec3.Forward, mesh.Normals[0]);
        Assert.Equal(0xFF0000FFu, mesh.Colours[0]);

        run.Expect("Mesh Flag, line 6");
        Assert.Null(ObjReader.Read("Flag", text + "f 1 2 9"));
    }
}
