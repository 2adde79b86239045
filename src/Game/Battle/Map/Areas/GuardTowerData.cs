using System.Collections.Generic;

namespace DravGame;

/// <summary>One tower of a <see cref="GuardTowerArea"/>.</summary>
[Saved]
public sealed class GuardTowerData
{
    /// <summary>Character ID of the tower.</summary>
    public int spawnID;

    /// <summary>ID of the buff that the tower has while it is active; 0 for none.</summary>
    public int addBuffId;

    /// <summary>ID of the skill that the tower uses while it is active.</summary>
    public int castSkillId;

    /// <summary>Seconds between two uses of the tower's skill.</summary>
    public float skillCD;

    /// <summary>Seconds for which the tower waits at each patrol point.</summary>
    public float PatrolWaitTime;

    /// <summary>Patrol points of the tower. The first one is the tower's own place.</summary>
    public List<Placement> PatrolPostion = [];

    Character? towerUnit;
    int curMoveIndex;

    public VFixedPoint SkillLeftTime { get; set; }
    public VFixedPoint WaitLeftTime { get; set; }
    public bool IsMoving { get; set; }

    /// <summary>The tower; null once it has been destroyed. Towers are not rebuilt.</summary>
    public Character? Tower => towerUnit is { Alive: true } ? towerUnit : null;

    /// <summary>True while the tower heads for its own place, the first patrol point.</summary>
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
