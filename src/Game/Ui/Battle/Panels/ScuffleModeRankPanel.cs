namespace DravGame;

/// <summary>Who leads in the growth mode.</summary>
public partial class ScuffleModeRankPanel : SceneComponent
{
    public int SelfRank { get; private set; }
}
