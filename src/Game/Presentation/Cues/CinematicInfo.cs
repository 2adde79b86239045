namespace DravGame;

/// <summary>What a cue is told when it is played: whose it is, and where and at what it plays.</summary>
public struct CinematicInfo
{
    public delegate void EndFunc(Cinematic cinematic);

    /// <summary>It plays in a running match.</summary>
    public bool IsBattle;

    public Blackboard? Blackboard;
    public Character? Owner, TargetCharacter;

    /// <summary>Called once, when the cue is over.</summary>
    public EndFunc? CmtEndFunc;

    /// <summary>The cue's own object.</summary>
    public SceneObject? Root;

    /// <summary>The aim of the shot.</summary>
    public TrajectoryCalculator.Result? Result;

    /// <summary>The row that it was played by.</summary>
    public int ID;

    public bool IsHeadShot, IsVital;
    public float ErrorAngle;

    /// <summary>The skill that plays the cue.</summary>
    public Skill.SkillCondition? SkillInfo;

    /// <summary>Who brought the buff that plays the cue.</summary>
    public Character? BuffCaster;

    /// <summary>Seconds until the shot leaves; below zero for one that left already.</summary>
    public float DeltaTime;

    public bool IsHit;
    public Vec3 StartPos, StartDir;

    SceneObject? target;
    Vec3 targetDir;

    /// <summary>Without one, the cue itself goes to <see cref="TargetPos"/> and is the target from then on.</summary>
    public SceneObject? Target
    {
        get
        {
            if (target.Live() is { } given) return given;
            if (Root is not null) Root.Placement.Position = TargetPos;
            return target = Root;
        }
        set => target = value;
    }

    public Vec3 TargetPos { get; set; }

    /// <summary>A target that is set already turns there.</summary>
    public Vec3 TargetDir
    {
        readonly get => targetDir;
        set
        {
            if (value == Vec3.Zero)
            {
                MDebug.LogError("TargetDir == zero");
                return;
            }
            targetDir = value;
            if (this.target.Live() is { } target) target.Placement.Forward = value;
        }
    }
}
