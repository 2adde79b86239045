namespace DravGame;

// Values for the panels about the cargo. A spectator sees the match as camp 2 does.
public sealed partial class HourGlassOccupyMode
{
    public CampType GetMyCamp() => Engine.GetFocusedCharacter()?.Camp == 1 ? CampType.Camp1 : CampType.Camp2;

    public int GetMyScore() => GetMyCamp() == CampType.Camp1 ? Camp1Score : Camp2Score;
    public int GetEnemyScore() => GetMyCamp() == CampType.Camp1 ? Camp2Score : Camp1Score;

    /// <summary>Returns how far the cargo is taken, from 1 (taken by the viewer's camp) to -1 (taken by the enemies).</summary>
    public VFixedPoint GetOccupyProgress()
    {
        if (CurrentDot?.ProgressInfo is not { } taken) return VFixedPoint.Zero;
        return taken.Camp == GetMyCamp() ? taken.Progress : -taken.Progress;
    }

    void InitBarrels()
    {
        foreach (SceneObject barrel in config.camp1Barrels) barrel.Active = false;
        foreach (SceneObject barrel in config.camp2Barrels) barrel.Active = false;
    }
}
