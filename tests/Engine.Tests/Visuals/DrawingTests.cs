/*
 * Checks how a drawing becomes pixels and how mistakes in a sprite file are told. The first test
 * turns each pixel into a letter by its colour and compares the whole picture as text. The second
 * loads a faulty sprite from a temporary folder and reads the log.
 */
using System.Linq;
using Engine.Content;
using Engine.Running;
using Engine.Tests.Content;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Visuals;

public class DrawingTests
{
    [Fact]
    public void ShapesLieOneOverTheOtherWithLinesHolesAndGaps()
    {
        var drawing = new Drawing(new Vec2(26, 11)) { Upper = Colour.Hex("#F00"), Lower = Colour.Hex("#C00"), Line = Colour.Hex("#0F0"), Width = 1 };
        // Each shape keeps the colours and width set when it is added, so later changes leave it
        // alone. The circle lies wholly beyond the left edge and must leave no trace.
        drawing.Box(new Vec2(5, 5), new Vec2(10, 8)).Circle(new Vec2(-9, 5), 3);
        drawing.Fill = Colour.Hex("#0000FF80");
        drawing.Width = 0;
        drawing.Box(new Vec2(5, 5), new Vec2(4, 4));
        drawing.Line = Colour.White;
        // The first arc is a full ring, 2 wide around a radius of 4, with a hole. The second shows
        // that 90 degrees points to the right: 18.5 + 7 falls into the last column.
        drawing.Arc(new Vec2(18.5f, 5.5f), 4, 2, 0, 360).Arc(new Vec2(18.5f, 5.5f), 7, 1, 80, 100);

        var pixels = new Pixels(26, 11, new uint[26 * 11]);
        drawing.Draw(pixels, 1);

        // The pixels begin with the bottom row, so the rows are reversed to read from the top.
        string[] rows = [.. pixels.Colours.Select(Letter).Chunk(pixels.Width).Select(row => new string(row)).Reverse()];
        Assert.Equal("""
            ..........................
            ................WWWWW.....
            llllllllll.....WWW.WWW....
            lrrrrrrrrl....WW.....WW...
            lrrbbbbrrl....WW.....WW..W
            lrrbbbbrrl....W.......W..W
            lrrbbbbrrl....WW.....WW..W
            lrrbbbbrrl....WW.....WW...
            lrrrrrrrrl.....WWW.WWW....
            llllllllll......WWWWW.....
            ..........................
            """, string.Join('\n', rows));
    }

    [Theory]
    [InlineData("""<sprite siz="32 32"/>""", "<sprite> cannot have \"siz\", only size, border")]
    [InlineData("<sprite>\n<box colour=\"red\"/></sprite>", "line 2: <box> cannot have \"colour\", only at, size, ")]
    public void MisspeltAttributesOfASpriteAreTold(string file, string complaint)
    {
        using var folder = new ContentFolder(("sprites/Box.xml", file));
        using var run = Headless.Start(folder.Path);
        run.Expect("Box.xml");
        Store.Load<Sprite>("Box");
        Assert.StartsWith("Error: sprites/Box.xml: " + complaint, Assert.Single(run.Log));
    }

    /// <summary>
    /// The order matters: faint edges count as empty, and white has to be caught before green,
    /// since its green is full, too.
    /// </summary>
    static char Letter(uint pixel) => Colour.FromPacked(pixel) switch
    {
        { A: < 0.6f } => '.',
        { R: 1, G: 1, B: 1 } => 'W',
        { G: > 0.9f } => 'l',
        { B: > 0.3f } => 'b',
        _ => 'r',
    };
}
