using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>
/// Replaces the colours of the picture by those of a cube. The layers of the cube, one for each step of blue, lie above one another in
/// the texture.
/// </summary>
public sealed class post_ColorCorrectionLookup() : SwitchableEffect<post_ColorCorrectionLookup>("Hidden/ColorCorrection3DLut")
{
    public Texture? converted3DLut;

    /// <summary>Sets a cube of colours that leaves the picture as it is.</summary>
    public void SetIdentityLut()
    {
        converted3DLut.Live()?.Destroy();
        converted3DLut = GradingTable.MakeCube("Identity", static colour => colour);
    }

    public override void Apply(Texture source, Texture target, ImageWork work)
    {
        if (converted3DLut.Live() is null) SetIdentityLut();
        float side = converted3DLut!.Width;
        Material look = Look();
        look.Values.Floats["_Scale"] = (side - 1) / side;
        look.Values.Floats["_Offset"] = 1 / (2 * side);
        look.Values.Textures["_ClutTex"] = converted3DLut;
        work.Draw(source, target, look);
    }
}
