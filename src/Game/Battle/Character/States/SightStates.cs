namespace DravGame;

/// <summary>Sees no farther than its own feet.</summary>
public sealed class BlindState : CharacterState
{
    protected override void OnStart()
    {
        Owner.VRange = FMath.Min(Owner.Info[CharacterPropertyType.VRange], VFixedPoint.Half);
        Owner.RebuildVRange();
    }

    protected override void OnFinish()
    {
        Owner.VRange = Owner.Info[CharacterPropertyType.VRange];
        Owner.RebuildVRange();
    }
}

/// <summary>Sees as far as the state says.</summary>
public sealed class ControlVRangeState : CharacterState
{
    static readonly VFixedPoint range = VFixedPoint.Create(20);

    protected override void OnStart()
    {
        Owner.VRange = range;
        Owner.RebuildVRange();
    }

    protected override void OnFinish()
    {
        Owner.VRange = Owner.Info[CharacterPropertyType.VRange];
        Owner.RebuildVRange();
    }
}

public sealed class TransparentState : CharacterState
{
    protected override void OnStart() => Owner.TurnOffState(CharacterStateType.Expose);
}

/// <summary>Seen by every enemy within the distance, whatever lies between.</summary>
public sealed class ExposeState : CharacterState
{
    public VFixedPoint ExposeDist { get; private set; }

    public void SetExposeDist(VFixedPoint distance) => ExposeDist = distance;

    protected override void OnStart() => Owner.TurnOffState(CharacterStateType.Transparent);
    protected override void OnFinish() => ExposeDist = VFixedPoint.Zero;
}

/// <summary>Seen by some camps from everywhere, in the scene or on the radar.</summary>
public sealed class ForceVisibleState : CharacterState
{
    /// <summary>One bit a camp.</summary>
    public int CampMask { get; set; }

    protected override void OnFinish() => CampMask = 0;
}

/// <summary>Which grass the character stands in. Never on or off: areas that overlap count it in and out.</summary>
public sealed class GrassBuffState : CharacterState
{
    /// <summary>-1 for none.</summary>
    public int grassID = -1;

    public int inGrassCount;

    /// <summary>Plays the cue for standing in grass.</summary>
    public bool enableGrassCmt = true;

    public bool IsInGrass
    {
        get => inGrassCount > 0;
        set => inGrassCount = value ? 1 : 0;
    }

    public void EnterGrass(int grassID)
    {
        this.grassID = grassID;
        inGrassCount++;
    }

    public void ExitGrass(int grassID)
    {
        if (--inGrassCount < 1) this.grassID = -1;
    }
}
