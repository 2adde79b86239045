namespace DravGame;

/// <summary>State that limits the vision range to half a unit of the world.</summary>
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

/// <summary>State that fixes the vision range, whatever the character's attributes are.</summary>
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

/// <summary>State in which all enemies within a distance see the character, whatever lies between.</summary>
public sealed class ExposeState : CharacterState
{
    public VFixedPoint ExposeDist { get; private set; }

    public void SetExposeDist(VFixedPoint distance) => ExposeDist = distance;

    protected override void OnStart() => Owner.TurnOffState(CharacterStateType.Transparent);
    protected override void OnFinish() => ExposeDist = VFixedPoint.Zero;
}

/// <summary>State in which some camps see the character from everywhere, in the scene or on the radar.</summary>
public sealed class ForceVisibleState : CharacterState
{
    /// <summary>The camps that see the character, one bit for each.</summary>
    public int CampMask { get; set; }

    protected override void OnFinish() => CampMask = 0;
}

/// <summary>Counts the overlapping grass areas in which a character stands. Unlike other states, this one is never turned on or off.</summary>
public sealed class GrassBuffState : CharacterState
{
    /// <summary>Number of the grass patch in which the character stands; -1 for none.</summary>
    public int grassID = -1;

    public int inGrassCount;

    /// <summary>Whether to play the cue for a character who stands in grass.</summary>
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
