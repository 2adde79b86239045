using System;
using Engine.Physics;

namespace DravGame;

/// <summary>Shortens a part of a cue that flies ahead of a hero, such as flames, where a wall stops the skill.</summary>
[FrameOrder(10)]
public sealed class CueWall : SceneComponent
{
    const float Shortest = 0.1f;

    /// <summary>Length of this part of the cue, in units.</summary>
    public float Length = 7;

    public override void OnLateFrame()
    {
        // A piece that is attached to a hero's model is not below its cue.
        if ((Object.Above<CharacterActor>() ?? Object.Above<Cinematic>()?.Info.Owner?.Actor.Live()) is not { } hero) return;
        // Areas begin at the eyes. The muzzle may be beyond a thin wall on which the hero leans.
        Vec3 body = hero.Placement.Position, ahead = (Placement.Forward with { Y = 0 }).Normalized;
        float muzzle = Vec3.Dot(Placement.Position - body, ahead), length = Length;
        if (Rays.Nearest(body + Vec3.Up * Character.EyeHeight.ToFloat, ahead, muzzle + Length, LayerManager.Mask.AllBlockPhysics, out RayHit wall))
            length = MathF.Max(wall.Distance - muzzle, Shortest);
        Placement.LocalScale = new Vec3(1, 1, length / Length);
    }
}
