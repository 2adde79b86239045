namespace DravGame;

/// <summary>How far a camp has taken the cargo. The other camp must remove that progress before it gains its own.</summary>
public sealed class OccupyProgress
{
    /// <summary>Progress of the camp in capturing the cargo, from 0 to 1.</summary>
    public VFixedPoint Progress { get; private set; }

    /// <summary>The camp to which <see cref="Progress"/> belongs. None only while the progress is 0.</summary>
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
