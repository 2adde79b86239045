namespace DravGame;

/// <summary>A player's statistics over all matches of one kind or with one hero, such as the numbers of victories and kills.</summary>
public sealed class BattleLog
{
    public int totalCount, mvpCount, winCount;
    public int k, d, a, kda;
    public int k_max;
    public int k3, k4, k5; // three, four and five kills in a row
    public int kg; // legendary kills
    public int damage, injury, cure;
    public int battleRate;
    public int v1, v2, v3;
    public int max_damage, max_assist, max_injury, max_cure, max_map;
    public int score;
}
