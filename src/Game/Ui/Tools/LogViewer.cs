using DravGame.Framework;

namespace DravGame;

/// <summary>Shows the latest log lines over the game.</summary>
public sealed class LogViewer : SceneComponent
{
    static LogViewer() => StaticState.OnReset(static () => IsAskedFor = false);

    /// <summary>It opens on its next frame.</summary>
    public static bool IsAskedFor { get; set; }
}
