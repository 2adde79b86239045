using System;
using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>
/// Replaces the colours of the picture by those of a table. The table has 16 by 16 squares, one for each step of blue, with red to the
/// right and green upward.
/// </summary>
public sealed class post_ColorCorrection2DLut() : SwitchableEffect<post_ColorCorrection2DLut>("Hidden/ColorCorrection2DLut")
{
    const int Side = 256;

    /// <summary>The table of colours. Null leaves the picture as it is.</summary>
    public Texture? SourceLut;

    public static bool ValidDimensions(Texture? tex2d) => tex2d is { Width: Side, Height: Side };

    /// <summary>Sets a table of colours that leaves the picture as it is.</summary>
    public void SetIdentityLut()
    {
        SourceLut.Live()?.Destroy();
        SourceLut = GradingTable.Make("post_ColorCorrection2DLut", static colour => colour);
    }

    public override void Apply(Texture source, Texture target, ImageWork work)
    {
        if (SourceLut.Live() is not { } table) return;
        float width = table.Width, squares = MathF.Sqrt(width);
        Material look = Look();
        look.Values.Floats["_ScaleRG"] = (squares - 1) / width;
        look.Values.Floats["_Dim"] = squares;
        look.Values.Floats["_Offset"] = 1 / (2 * width);
        look.Values.Textures["_LutTex"] = table;
        work.Draw(source, target, look);
    }
}
