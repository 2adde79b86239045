namespace DravGame;

public partial class IoMode
{
    readonly CmtMgr cmtMgr = new();

    void ShowDeath(Character dead) => cmtMgr.PlayCMT(GameConst.DeadEnergyBomb01, new CinematicInfo { Owner = dead }, 0);
}
