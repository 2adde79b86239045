/*
 * Lays a sprite along the line between two points by handing its placement and width to
 * TransformHelper.
 */
using Engine.Visuals;

namespace Pellmar;

public static class SpriteHelper
{
    /// <summary>Stretches a sprite from one point to another.</summary>
    public static void JoinTwoPoint(SpriteView? spriteRenderer, Vec3 startPoint, Vec3 endPoint)
    {
        if (spriteRenderer.Live()?.Sprite.Live() is null) return;
        spriteRenderer!.FacesCamera = false;
        // With a width of 0 or less the placement stays unchanged.
        spriteRenderer.Placement.JoinTwoPoint(startPoint, endPoint, spriteRenderer.Size.X);
    }
}
