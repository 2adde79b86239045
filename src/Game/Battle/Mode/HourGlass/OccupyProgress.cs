namespace DravGame;

/// <summary>How far a camp has taken the cargo. The other camp must remove that progress before it gains its own.</summary>
public sealed class OccupyProgress
{
    /// <summary>How much of the cargo the camp has taken, from 0 to 1.</summary>
    public VFixedPoint Progress { get; private set; }

    /// <summary>The camp that has taken a part of the cargo.</summary>
    public CampType Camp { get; private set; }

    public VFixedPoint GetProgress(CampType camp) => camp == Camp ? Progress : VFixedPoint.Zero;

    /// <param name="camp">The camps that stand at the cargo.</param>
    public void UpdateProgress(VFixedPoint delta, CampType camp)
    {
        if (camp == CampType.Both) return;
        Progress = FMath.Clamp(Progress + delta, VFixedPoint.Zero, VFixedPoint.One);
        if (Camp == CampType.None || Progress <= VFixedPoint.Zero) Camp = camp;
    }

    public void Reset() => (Camp, Progress) = (CampType.None, VFixedPoint.Zero);
}
