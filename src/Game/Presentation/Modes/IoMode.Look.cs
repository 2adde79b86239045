namespace DravGame;

public partial class IoMode
{
    const int CatchUpText = 2520, CatchUpSeconds = 8;

    readonly CmtMgr cmtMgr = new();

    /// <summary>Shows a tip on how to catch up when the player is in the last third of the ranking.</summary>
    void HelpWhoIsBehind()
    {
        if (RankOf(Engine.MyPlayerIndex) * 3 > Engine.MaxPlayerCount * 2)
            BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, StringMgr.GetStrByID(eStringTypeEnum.Map, CatchUpText), CatchUpSeconds);
    }

    void ShowDeath(Character dead) => cmtMgr.PlayCMT(GameConst.DeadEnergyBomb01, new CinematicInfo { Owner = dead }, 0);
}
