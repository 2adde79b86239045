namespace DravGame;

/// <summary>A place on a leaderboard. Empty until the server has sent the player who holds it.</summary>
public abstract class RankPlayer
{
    public int RankPos;
    public long PlayerID;
    public string? Name;
    public int Facelook, Level;
}

public sealed class RankIOPlayer : RankPlayer
{
    public int Score, WinCount, WinRate; // WinRate in per cent
}

public sealed class RankLevelPlayer : RankPlayer
{
    public int Exp;
}

public sealed class RankTeamPlayer : RankPlayer
{
    public int Score, WinCount, WinRate;
}

public sealed class RankOBPlayer : RankPlayer
{
    public int Score, WinCount, WinRate;
}

public sealed class RankQualifyPlayer : RankPlayer
{
    public int Medal;
}

public sealed class RankHeroPlayer : RankPlayer
{
    public int CharacterID, Score;
}

public sealed class RankSurvivalPlayer : RankPlayer
{
    public int WinCount, TotalCount;
}
