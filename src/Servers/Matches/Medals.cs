using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>
/// Finds the best player of a match, the best by kills, assists, damage and other figures, and everybody who has defeated many others without falling.
/// </summary>
static class Medals
{
    public static pb_best_express Of(List<pb_battle_player_result> players, LevelMode mode)
    {
        var medals = new pb_best_express();
        Award(medals.mvp, player => mode == LevelMode.IO ? player.map_score
            : SettlementSystem.WorthOf(mode, player.k, player.a, player.d, (long)player.damage + player.cure));
        Award(medals.kill, static player => player.k);
        Award(medals.assist, static player => player.a);
        Award(medals.damage, static player => player.damage);
        Award(medals.cure, static player => player.cure);
        Award(medals.injury, static player => player.injury);
        Award(medals.map, static player => player.map_score);
        medals.legendary.AddRange(players.Where(static player => player.legendary_kill > 0).Select(static player => player.index));
        return medals;

        void Award(List<int> medal, Func<pb_battle_player_result, long> by)
        {
            if (players.MaxBy(by) is { } best && by(best) > 0) medal.Add(best.index);
        }
    }
}
