using Engine.Ui;

namespace DravGame;

/// <summary>An invisible image that stops pointers.</summary>
public sealed class CollisionImg : Image
{
    public override void Write(WidgetPainter painter) { }
}
