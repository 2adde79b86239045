using DravGame.Framework;

namespace DravGame;

/// <summary>What a match needs outside the simulation: where its frames come from, and how it is run.</summary>
public sealed partial class Lockstep : Singleton<Lockstep>
{
    /// <summary>The client is catching up, and shows nothing of it.</summary>
    public static bool IsFastForward => false;
}
