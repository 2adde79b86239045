using DravGame.Framework;

namespace DravGame;

/// <summary>What a new player has learnt.</summary>
public sealed partial class GuideModule : Singleton<GuideModule>
{
    /// <param name="key">A <see cref="LevelMode"/>.</param>
    public bool IsTeachingFinish(int key) => false;
}
