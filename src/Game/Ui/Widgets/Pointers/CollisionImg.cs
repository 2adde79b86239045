using Engine.Ui;

namespace DravGame;

/// <summary>Stops pointers and shows nothing.</summary>
public sealed class CollisionImg : Image
{
    public override void Write(WidgetPainter painter) { }
}
