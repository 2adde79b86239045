namespace DravGame;

/// <summary>Who sees whom, and who can aim at whom.</summary>
public partial class VisionManager : BattleSystemBase
{
    public bool IsAimable(Character a, Character b, VFixedPoint maxDistance, bool throughWall) => false;
    public bool IsInSight(Character viewer, Character target) => false;
    public bool IsInSight(int viewerCamp, Character target) => false;
}
