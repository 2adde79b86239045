using System.Collections.Generic;

namespace DravGame;

/// <summary>How often each player has done something lately. Counting begins anew with each period of so many seconds.</summary>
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
