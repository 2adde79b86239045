namespace DravGame;

/// <summary>Replaces what has fallen, one after another.</summary>
public abstract partial class RespawnMonsterGenerator : MonsterGenerator
{
    /// <summary>Seconds.</summary>
    public int StartTime, RespawnCdTime;
}
