using System;

namespace DravGame;

/// <summary>Lifts the fog around an object that can see.</summary>
public class FOWRevealer : SceneComponent
{
    const float Equal = 1e-5f;

    public FOWSystem.LOSChecks lineOfSightCheck;
    public bool isActive = true;

    /// <summary>Distance, in units, that the object must move before the fog is computed again.</summary>
    public float updateDistanceThreshold = 0.1f;

    FOWSystem.Revealer? revealer;
    Vec3 lastPos;

    /// <summary>Ranges of sight of the object that lifts the fog, in units. X: within it nothing blocks the view. Y: the greatest range.</summary>
    [field: Saved]
    public Vec2 range
    {
        get;
        set
        {
            field = value;
            AskForUpdate();
        }
    }

    /// <summary>Eye height above the ground, in units of the world, of the object that lifts the fog.</summary>
    [field: Saved]
    public float height
    {
        get;
        set
        {
            if (MathF.Abs(value - field) > Equal) AskForUpdate();
            field = value;
        }
    } = 1.5f;

    /// <summary>Makes this the object around which the fog is drawn.</summary>
    public void SetMainRevealer() => FOWSystem.mainRevealer = revealer;

    public void Rebuild()
    {
        if (this.revealer is { } revealer) revealer.isValid = false;
    }

    public override void OnFirstFrame()
    {
        revealer = FOWSystem.CreateRevealer();
        lastPos = Placement.Position;
        AskForUpdate();
    }

    public override void OnEnabled() => AskForUpdate();

    public override void OnDisabled()
    {
        if (this.revealer is { } revealer) revealer.isActive = false;
        AskForUpdate();
    }

    public override void OnDestroyed()
    {
        if (this.revealer is { } revealer) FOWSystem.DeleteRevealer(revealer);
        this.revealer = null;
        AskForUpdate();
    }

    public override void OnLateFrame()
    {
        if (this.revealer is not { } revealer) return;
        if (!isActive)
        {
            if (revealer.isActive) revealer.isActive = revealer.isValid = false;
            return;
        }
        Vec3 at = Placement.Position;
        if (Vec3.Distance(at, lastPos) > updateDistanceThreshold)
        {
            lastPos = at;
            AskForUpdate();
        }
        revealer.pos = at + Vec3.Up * height;
        (revealer.inner, revealer.outer) = (range.X, range.Y);
        revealer.los = lineOfSightCheck;
        revealer.isActive = true;
    }

    static void AskForUpdate()
    {
        if (FOWSystem.instance.Live() is { } fog) fog.needUpdate = true;
    }
}
