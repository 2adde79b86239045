namespace DravGame;

/// <summary>Makes a visible part of a cue as large as the area that the cue's owner sees, which is smaller at night.</summary>
public sealed class CueSight : SceneComponent
{
    /// <summary>Radius of this part of the cue at a scale of 1, in units.</summary>
    public float Radius = 1;

    public override void OnLateFrame()
    {
        if (Object.Above<Cinematic>()?.Info.Owner is { } owner) Placement.LocalScale = Vec3.One * (owner.VRange.ToFloat / Radius);
    }
}
