namespace DravGame;

/// <summary>Shows beginners tips about what happens to them for the first time.</summary>
public sealed partial class BattleFirstTeach : GameLogicBase
{
    public enum FirstTeachType
    {
        Normal_DiscoverDroppedItem = 1, Normal_DiscoverMonster, Survive_DiscoverGodFire, Survive_GetGodFireDamage, Survive_DiscoverAirDrop,
        Survive_EnterTrans, Survive_KillOtherPlayer, Survive_ActivePotential, Survive_CanSneak, Survive_BeSneaked,
        Team_GrabBox, Team_OccpyDot, Team_KillMonster, Team_OccpyFort, IO_EatExp, IO_FirstEvolution, IO_KillOtherPlayer, IO_Killed,
    }
}
