namespace DravGame;

// Vision of a character, who may see and aim at it, and the grass in which it stands.
public partial class Character
{
    static readonly VFixedPoint nearby = VFixedPoint.Create(25);

    VFixedPoint range;
    bool isCrouch;

    /// <summary>Vision range in units of the world. The setter takes the range without the effect of night; the getter includes that effect.</summary>
    public VFixedPoint VRange
    {
        get
        {
            if (MapDataHolder.Instance.Live()?.GetMapEvent<DayAndNight>(EventType.DayAndNight) is not { } time) return range;
            return range * (Type == CharacterType.Monster ? time.MonsterVRangeScale : time.VRangeScale);
        }
        set => range = value;
    }

    public VFixedPoint UnscaledVRange => range;
    public void AccumulateVRange(VFixedPoint accum) => range += accum;

    public bool IsCrouch
    {
        get => isCrouch;
        set
        {
            isCrouch = value;
            Actor.CallSafely(static (actor, height) => actor.SetFOWHeight(height.ToFloat), value ? Height * VFixedPoint.Half : Height);
        }
    }

    /// <summary>True when the hero whom this client plays or watches sees the character, or when there is no such hero.</summary>
    public bool IsVisible => Engine.GetFocusedCharacter() is not { } viewer || Engine.VisionMgr.IsInSight(viewer, this);

    public bool IsForceVisible => Engine.GetFocusedCharacter() is { } viewer && IsForceVisibleTo(viewer);

    public GrassBuffState? grassBuffState => GetBuffState<GrassBuffState>(CharacterStateType.Grass);

    public bool IsInGrass
    {
        get => grassBuffState!.IsInGrass;
        set => grassBuffState!.IsInGrass = value;
    }

    /// <summary>Number of the grass patch in which the character stands; -1 for none. Patches with the same number count as one.</summary>
    public int GrassID
    {
        get => grassBuffState!.grassID;
        set => grassBuffState!.grassID = value;
    }

    public bool SameCamp(Character? other) => other?.Camp == Camp;
    public bool IsExposedToCamp(int viewerCamp) => Engine.VisionMgr.IsInSight(viewerCamp, this);

    public bool CanBeAimmedBy(Character? other)
    {
        if (other is null || IsStatsActive(CharacterStateType.Untargettable)) return false;
        if (IsStatsActive(CharacterStateType.Expose) || SameCamp(other)) return true;
        if (IsForceVisibleTo(other) || other.IsStatsActive(CharacterStateType.AntiTransparent)) return true;
        if (IsStatsActive(CharacterStateType.Transparent)) return false;
        return !IsInGrass || other.CanSeeGrass(GrassID);
    }

    /// <summary>True when the character can see into a grass patch, because it stands there itself, or its summoner or one of its summons does.</summary>
    public bool CanSeeGrass(int grassId)
    {
        if (GrassID == grassId || SummonOwner?.GrassID == grassId) return true;
        for (int i = 0; i < summons.Count; i++)
        {
            if (summons[i].GrassID == grassId) return true;
        }
        return false;
    }

    /// <summary>Shows the current vision range on the screen.</summary>
    public void RebuildVRange() => UpdateFOWRevealerRange(VRange);

    public void UpdateFOWRevealerRange(VFixedPoint range) =>
        Actor.CallSafely(static (actor, range) => actor.SetFOWRange(range < VFixedPoint.One ? 0 : range.ToFloat), range);

    /// <summary>Opacity with which this client shows the character while it is transparent, 0 to 1.</summary>
    public float CalculateTransparentStrenght()
    {
        if (Engine.GetFocusedCharacter() is not { } viewer) return 0;
        return SameCamp(viewer) || (Position - viewer.Position).sqrMagnitude < nearby ? 0.8f : 0.2f;
    }

    void OnVisionChanged()
    {
        // The states Blind and ControlVRange set the vision range while they last.
        if (IsStatsActive(CharacterStateType.Blind) || IsStatsActive(CharacterStateType.ControlVRange)) return;
        range = Info[CharacterPropertyType.VRange];
        RebuildVRange();
    }

    bool IsForceVisibleTo(Character viewer) =>
        GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible) is { IsActive: true } state
        && BattleUtilities.CheckCampMask(state.CampMask, viewer.Camp);
}
