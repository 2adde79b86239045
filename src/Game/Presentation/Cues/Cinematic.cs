namespace DravGame;

/// <summary>An effect cue: a short piece of what is seen and heard of the match.</summary>
public partial class Cinematic : PoolCtrl
{
    /// <summary>How it was played.</summary>
    public CinematicInfo Info;

    /// <summary>Lets the cue run out.</summary>
    public void End() { }

    /// <summary>The next point of the way of a cue that flies.</summary>
    public void AddPathInfo(Vec3 position, Vec3 forward, float dt, float playSpeedRatio, bool impactForward) { }
}
