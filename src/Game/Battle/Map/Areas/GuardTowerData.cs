using System.Collections.Generic;

namespace DravGame;

/// <summary>One tower of a <see cref="GuardTowerArea"/>.</summary>
[Saved]
public sealed class GuardTowerData
{
    /// <summary>Its row, what it carries while it is awake (0 for nothing), and what it fires then.</summary>
    public int spawnID, addBuffId, castSkillId;

    /// <summary>Seconds between two shots, and at each point.</summary>
    public float skillCD, PatrolWaitTime;

    /// <summary>It starts at the first, and goes home there.</summary>
    public List<Placement> PatrolPostion = [];

    Character? towerUnit;
    int curMoveIndex;

    public VFixedPoint SkillLeftTime { get; set; }
    public VFixedPoint WaitLeftTime { get; set; }
    public bool IsMoving { get; set; }

    /// <summary>Nothing once it has been shot: nobody builds another.</summary>
    public Character? Tower => towerUnit is { Alive: true } ? towerUnit : null;

    /// <summary>True while it heads for its own place, the first point.</summary>
    public bool IsHome => curMoveIndex == 0;

    public VInt3 Target => new(PatrolPostion[curMoveIndex].Position);

    public void HeadOn() => curMoveIndex = (curMoveIndex + 1) % PatrolPostion.Count;

    public void Station(CharacterManager characters)
    {
        Placement home = PatrolPostion[0];
        (curMoveIndex, IsMoving, WaitLeftTime, SkillLeftTime) = (0, false, VFixedPoint.Zero, VFixedPoint.Create(skillCD));
        towerUnit = characters.Spawn(spawnID, 0, CharacterType.Summon, new VInt3(home.Position), new VInt3(home.Forward), true);
    }
}
