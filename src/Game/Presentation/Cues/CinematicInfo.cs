namespace DravGame;

/// <summary>What a cue is told when it is played: whose it is, and where and at what it plays.</summary>
public struct CinematicInfo
{
    public delegate void EndFunc(Cinematic cinematic);

    /// <summary>Called once, when the cue is over.</summary>
    public EndFunc? CmtEndFunc;

    /// <summary>The row that it was played by.</summary>
    public int ID;

    public Blackboard? Blackboard;
    public Character? Owner, TargetCharacter;

    /// <summary>Who brought the buff that plays the cue.</summary>
    public Character? BuffCaster;

    /// <summary>The skill that plays the cue, and the aim of its shot.</summary>
    public Skill.SkillCondition? SkillInfo;

    public TrajectoryCalculator.Result? Result;
    public bool IsHeadShot, IsVital, IsHit;
    public float ErrorAngle;

    /// <summary>Seconds until the shot leaves; below zero for one that left already.</summary>
    public float DeltaTime;

    public SceneObject? Target;
    public Vec3 TargetPos, TargetDir, StartPos, StartDir;
}
