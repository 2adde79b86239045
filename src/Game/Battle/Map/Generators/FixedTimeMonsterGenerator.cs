namespace DravGame;

/// <summary>Fills up at listed times.</summary>
public abstract partial class FixedTimeMonsterGenerator : MonsterGenerator
{
    /// <summary>Seconds from the start of the match.</summary>
    public int[] FixedTimes = [];
}
