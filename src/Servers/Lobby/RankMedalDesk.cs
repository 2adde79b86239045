using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Raises and lowers the ranks of players after ranked matches.</summary>
sealed class RankMedalDesk : Desk
{
    public RankMedalDesk(LocalLobby lobby) : base(lobby) => lobby.MatchOver += (player, report) =>
    {
        if (report.Mode != LevelMode.Rank) return;
        player.Record.RankMedal = RankAfter(report, Of(player));
        lobby.Save();
        // After a victory the client itself adds a step to the rank that it knows, and shows that. So it gets the new rank only when the player leaves the
        // result, see MatchMaker, or is called away from it to the next match, see LocalMatch.
        if (!report.IsWon) Send(player);
    };

    /// <summary>
    /// Returns a player's rank. If it has been taken out of the table, this is the highest one below it. The record keeps the former rank until the next ranked
    /// match, since the table may be incomplete only for a while.
    /// </summary>
    public static int Of(LocalPlayer player)
    {
        int stored = player.Record.RankMedal;
        return TableRankMedalScriptable.Get()?.GetAllData().Keys.Where(rank => rank <= stored).DefaultIfEmpty(stored).Max() ?? stored;
    }

    /// <summary>Sends a player's rank to their client.</summary>
    public static void Send(LocalPlayer player) => player.Send(OpCode.REP_UPDATE_RANK_MEDAL_TOC, new update_rank_medal_toc { medal = Of(player) });

    static int RankAfter(MatchReport report, int rank)
    {
        TableRankMedalScriptable? ranks = TableRankMedalScriptable.Get();
        if (report.IsWon) return ranks?.GetData(rank + 1)?.ID ?? rank;
        // The place is 0 when nobody has won, or when the player has left while leading.
        return report.Place > 0 && ranks?.GetData(rank) is { Diminish: true } ? rank - 1 : rank;
    }
}
