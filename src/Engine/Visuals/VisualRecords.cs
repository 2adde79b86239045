namespace Engine.Visuals;

/// <summary>A material in a file: <code>&lt;Material shader="Glow" colour="gold"/&gt;</code></summary>
internal sealed class MaterialRecord
{
    public string Shader = "Solid";
    public Colour Colour = Colour.White;
    public Texture? Texture;

    public Material Make(string name) => new(name, Shader) { Colour = Colour, Texture = Texture };
}

/// <summary>
/// A texture in a file: a blank one into which cameras draw, a sprite with a texture of its own, or a lookup table for colour grading.
/// <code>
/// &lt;Texture size="512 512"/&gt;
/// &lt;Texture sprite="Drop"/&gt;
/// &lt;Texture contrast="1.1" saturation="1.15" dark="#F4F6FF" light="#FFFBF2"/&gt;
/// </code>
/// </summary>
internal sealed class TextureRecord
{
    public Vec2 Size;
    public Sprite? Sprite;
    public float Contrast = 1, Saturation = 1;

    /// <summary>Whether the colour table is made as a cube, as <c>post_ColorCorrectionLookup</c> needs it.</summary>
    public bool IsCube;

    /// <summary>Colour by which the colour table multiplies dark pixels.</summary>
    public Colour Dark = Colour.White;

    /// <summary>Colour by which the colour table multiplies bright pixels.</summary>
    public Colour Light = Colour.White;

    public Texture Make(string name)
    {
        if (Sprite is not null) return Sprite.ToTexture(name);
        if (Size != Vec2.Zero) return new Texture(name, (int)Size.X, (int)Size.Y);
        return IsCube ? GradingTable.MakeCube(name, Grade) : GradingTable.Make(name, Grade);
    }

    Colour Grade(Colour from)
    {
        float light = from.R * 0.3f + from.G * 0.59f + from.B * 0.11f;
        Colour tint = Colour.Lerp(Dark, Light, light);
        float Part(float part, float tinted) => System.Math.Clamp(((light + (part - light) * Saturation - 0.5f) * Contrast + 0.5f) * tinted, 0, 1);
        return new Colour(Part(from.R, tint.R), Part(from.G, tint.G), Part(from.B, tint.B));
    }
}
