using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Raises and lowers the ranks of players after ranked matches.</summary>
sealed class RankMedalDesk : Desk
{
    public RankMedalDesk(LocalLobby lobby) : base(lobby)
    {
        lobby.Entered += player =>
        {
            // The ladder may have become shorter since the player's last match.
            if (TableRankMedalScriptable.Get() is not { } ranks || ranks.Containes(player.Record.RankMedal)) return;
            player.Record.RankMedal = ranks.GetAllData().Keys.Where(rank => rank < player.Record.RankMedal).DefaultIfEmpty().Max();
            lobby.Save();
        };
        lobby.MatchOver += (player, report) =>
        {
            if (report.Mode != LevelMode.Rank) return;
            player.Record.RankMedal = RankAfter(report, player.Record.RankMedal);
            lobby.Save();
            // After a victory the client itself adds a step to the rank that it knows, and shows that. So it gets the new rank only when the player leaves the
            // result, see MatchMaker.
            if (!report.IsWon) Send(player);
        };
    }

    /// <summary>Sends a player's rank to their client.</summary>
    public static void Send(LocalPlayer player) => player.Send(OpCode.REP_UPDATE_RANK_MEDAL_TOC, new update_rank_medal_toc { medal = player.Record.RankMedal });

    static int RankAfter(MatchReport report, int rank)
    {
        TableRankMedalScriptable? ranks = TableRankMedalScriptable.Get();
        if (report.IsWon) return ranks?.GetData(rank + 1)?.ID ?? rank;
        // The place is 0 when nobody has won, or when the player has left while leading.
        return report.Place > 0 && ranks?.GetData(rank) is { Diminish: true } ? rank - 1 : rank;
    }
}
