using Engine.Visuals;

namespace Engine.Ui;

/// <summary>Shows a texture of its own: a map's fog, or what another camera draws.</summary>
public class TextureImage : Widget
{
    public Texture? Texture;

    /// <summary>The part of the texture that is shown, as shares of its size.</summary>
    public Rect Part = new(0, 0, 1, 1);

    public override void Write(WidgetPainter painter) => painter.Quad(Texture.Live() ?? Visuals.Texture.White, Part, Rect, Colour);
}
