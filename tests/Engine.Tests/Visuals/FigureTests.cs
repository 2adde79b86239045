/*
 * Checks that the parts of a figure become one mesh moved by its bones, and that a figure can copy
 * another in other colours. Both tests write figure files into a temporary folder. The first loads
 * a scene and examines what the camera draws, the second reads the meshes straight from the store.
 * They find a part in the mesh by the number of points of the shapes before it.
 */
using System.Linq;
using Engine.Content;
using Engine.Running;
using Engine.Tests.Content;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Visuals;

public class FigureTests
{
    [Fact]
    public void ShapesOnBonesBecomeOneMeshThatFollowsThem()
    {
        using var folder = new ContentFolder();
        folder.Write("figures/Man.xml", """
            <Figure rim="0.1">
              <Parts bones="Body" shape="Box" size="2 1 1" coat="1"/>
              <Parts bones="Arm" shape="Ramp" at="1 0 0" isPair="true" colour="#FF0000" glow="1"/>
            </Figure>
            """);
        folder.Write("scenes/Scene.xml", """
            <scene><object name="Camera" position="0 0 -10"><CameraView/></object>
              <object name="Man"><FigureView figure="Man"/><object name="Body"><object name="Arm" position="0 3 0"/></object></object></scene>
            """);
        using var run = Headless.Start(folder.Path);
        SceneChange.Request("Scene");
        run.Frames();
        World.Find("Man/Body/Arm")!.Placement.LocalPosition += Vec3.Up;
        // The arm moves from 3 to 4 after the first frame, so the bones must be read anew for the
        // second one.
        run.Frames();

        var drawn = run.Picture.Cameras[0].Solids.Single();
        var mesh = drawn.Mesh;
        Assert.Equal([0f, 4f], drawn.Bones!.Select(static bone => bone.Origin.Y));
        // In the mesh of a figure, the shape of each part is followed by the same shape as a rim, whose triangles face inwards.
        int box = Shapes.Box.Points.Length, arm = Shapes.Find("Ramp")!.Points.Length;
        // The points are ordered box, box rim, arm, arm rim, mirrored arm, mirrored arm rim. The
        // arm therefore begins at 2 * box and its mirror image 2 * arm later.
        Assert.Equal(2 * (box + 2 * arm), mesh.Points.Length);
        // Coat and glow travel in the texture places: (1, 0) for the box, (0, 1) for the arm.
        Assert.Equal((new Vec2(1, 0), new Vec2(0, 1)), (mesh.TexturePlaces[0], mesh.TexturePlaces[2 * box]));
        Assert.Equal((1f, 0f), (Colour.FromPacked(mesh.Colours[0]).A, Colour.FromPacked(mesh.Colours[2 * box]).A));
        Assert.Equal(-mesh.Points[2 * box].X, mesh.Points[2 * box + 2 * arm].X, 0.001f);
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            int first = mesh.Triangles[i];
            Vec3 a = mesh.Points[first], b = mesh.Points[mesh.Triangles[i + 1]], c = mesh.Points[mesh.Triangles[i + 2]];
            // Behind the box and its rim, blocks of arm points alternate between shape and rim, so
            // the odd blocks are rims.
            bool isRim = first >= box && first < 2 * box || first >= 2 * box && (first - 2 * box) / arm % 2 == 1;
            // A triangle turns the way of its normal unless it is a rim. Mirroring alone would
            // reverse that, so this also checks that the second arm is turned back.
            Assert.True(Vec3.Dot(Vec3.Cross(b - a, c - a), mesh.Normals[first]) > 0 != isRim, $"triangle {i / 3}");
        }
    }

    [Fact]
    public void AFigureCanCopyAnotherOneInOtherColours()
    {
        using var folder = new ContentFolder();
        folder.Write("figures/Man.xml",
            """<Figure><Parts bones="Body" shape="Box" colour="#FF0000"/><Parts bones="Body" shape="Box" colour="#00FF00"/></Figure>""");
        folder.Write("figures/Twin.xml",
            """<Figure like="Man"><Dyes from="#FF0000" to="#0000FF"/><Parts bones="Hat" shape="Box" colour="#FF0000"/></Figure>""");
        using var run = Headless.Start(folder.Path);
        var twin = Store.Load<Figure>("Twin")!;
        int box = Shapes.Box.Points.Length;
        Assert.Equal(["Body", "Hat"], twin.Bones);
        // There is no rim here, so each part takes just box points. The dye changes the copied red
        // and the red of the twin's own hat, and green stays.
        Assert.Equal("blue green blue", string.Join(" ", new[] { 0, box, 2 * box }.Select(corner => Name(twin.Mesh.Colours[corner]))));
        // The dyes must not reach the mesh of the figure that was copied.
        Assert.Equal("red", Name(Store.Load<Figure>("Man")!.Mesh.Colours[0]));

        // Red is in the lowest byte, then green, then blue, so the size of the number without its
        // alpha tells the three apart.
        static string Name(uint colour) => (colour & 0xFFFFFF) switch { > 0xFFFF => "blue", > 0xFF => "green", _ => "red" };
    }
}
