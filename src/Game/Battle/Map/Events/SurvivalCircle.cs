namespace DravGame;

/// <summary>The safe ground of a survival match, which shrinks in stages.</summary>
public sealed class SurvivalCircle : BaseMapEvent
{
    /// <summary>One stage: it holds, then it shrinks to the next.</summary>
    public struct CircleInfo
    {
        public float Radius, HoldTime, ReduceTime, DamagePercent;
        public int GodFireIndex;
    }

    /// <summary>Seconds from the start of the match.</summary>
    public float StartTime;

    /// <summary>The largest first.</summary>
    public CircleInfo[] Infos = [];

    public const int OutCircleId = 25, OutCircleId2 = 228;

    public int OutCircleBuffId = OutCircleId, OutCircleBuffId2 = OutCircleId2;

    /// <summary>That of the visible ring at scale 1.</summary>
    public float ModelBaseRadius = 14;

    public bool IsActive => false;
    public int Stage => 0;

    /// <summary>0 while it holds, 1 while it shrinks.</summary>
    public int SubStage => 0;

    public VFixedPoint SubStageContinuedTime => VFixedPoint.Zero;
    public VFixedPoint SubStageLeftTime => VFixedPoint.Zero;

    public VInt3 Centre => VInt3.zero;
    public VFixedPoint Radius => VFixedPoint.Zero;

    /// <summary>To which it shrinks; zero in the last stage.</summary>
    public VInt3 NextCentre => VInt3.zero;
    public VFixedPoint NextRadius => VFixedPoint.Zero;

    public override EventType GetEventType() => EventType.SurvivalCircle;
}
