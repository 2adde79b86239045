using System.Collections.Generic;

namespace DravGame;

/// <summary>Counts how often each player does something. All counts return to 0 at the end of each period, whose length is given in seconds.</summary>
sealed class Recent(double period)
{
    readonly Dictionary<LocalPlayer, int> counts = [];
    double time;

    public int Of(LocalPlayer player) => counts.GetValueOrDefault(player);

    public void Add(LocalPlayer player) => counts[player] = Of(player) + 1;

    public void Update(double seconds)
    {
        if ((time += seconds) < period) return;
        time = 0;
        counts.Clear();
    }
}
