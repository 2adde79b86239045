using DravNet;

namespace DravGame;

/// <summary>What a match is worth: experience, levels and gold, more for those who won it.</summary>
sealed class RewardDesk : Desk
{
    const int Part = 20, Victory = 10;

    public RewardDesk(LocalLobby lobby) : base(lobby) => lobby.MatchOver += (player, report) =>
    {
        (report.Exp, report.Gold) = report.IsWon ? (Part + Victory, Part + Victory) : (Part, Part);
        Give(player, report.Exp, report.Gold);
    };

    void Give(LocalPlayer player, int exp, int gold)
    {
        PlayerRecord record = player.Record;
        record.Gold += gold;
        record.Exp += exp;
        while (TablePlayerExpScriptable.Get()?.GetData(record.Level) is { UpgradeExp: > 0 and var needed } && record.Exp >= needed)
        {
            record.Exp -= needed;
            record.Level++;
        }
        Lobby.Save();
        player.SendCurrency();
        player.Send(OpCode.REP_UPDATE_LEVEL_TOC, new update_level_toc { level = record.Level, exp = record.Exp });
    }
}
