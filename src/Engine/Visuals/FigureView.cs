namespace Engine.Visuals;

public sealed class FigureView : Drawable
{
    internal override bool Measure(out Vec3 centre, out float radius) { centre = default; radius = 0; return false; }
}
