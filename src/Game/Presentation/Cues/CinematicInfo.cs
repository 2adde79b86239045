namespace DravGame;

/// <summary>How a cue is played: its owner, its position and its target.</summary>
public struct CinematicInfo
{
    public delegate void EndFunc(Cinematic cinematic);

    /// <summary>True when the cue plays in a running match.</summary>
    public bool IsBattle;

    public Blackboard? Blackboard;
    public Character? Owner, TargetCharacter;

    /// <summary>Called once, when the cue is over.</summary>
    public EndFunc? CmtEndFunc;

    /// <summary>Scene object that plays the cue; set when the cue starts.</summary>
    public SceneObject? Root;

    /// <summary>Result of aiming the skill that plays the cue, such as the target and the point of impact.</summary>
    public TrajectoryCalculator.Result? Result;

    /// <summary>Id of the cue's row in the table of cues; 0 for a cue that is played by its name.</summary>
    public int ID;

    public bool IsHeadShot, IsVital;
    public float ErrorAngle;

    /// <summary>The skill that plays the cue.</summary>
    public Skill.SkillCondition? SkillInfo;

    /// <summary>The character who has cast the buff that plays the cue.</summary>
    public Character? BuffCaster;

    /// <summary>Seconds until the shot that the cue shows leaves the weapon; negative if it has left already.</summary>
    public float DeltaTime;

    public bool IsHit;
    public Vec3 StartPos, StartDir;

    SceneObject? target;
    Vec3 targetDir;

    /// <summary>
    /// Object at which the cue plays. If there is none, reading this moves the cue's own object to <see cref="TargetPos"/> and makes that object the target.
    /// </summary>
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

    /// <summary>Direction of the cue. Setting it also turns a target that is already set.</summary>
    public Vec3 TargetDir
    {
        readonly get => targetDir;
        set
        {
            if (value == Vec3.Zero)
            {
                MDebug.LogError($"Cue {ID}: the target direction is zero and is ignored");
                return;
            }
            targetDir = value;
            if (this.target.Live() is { } target) target.Placement.Forward = value;
        }
    }
}
