namespace DravGame;

/// <summary>Works out where a skill's stick aims.</summary>
public abstract partial class TrajectoryCalculator
{
    /// <summary>Who asks: the preview on the screen, or the match.</summary>
    public enum EUseType { UI, Firing }

    public virtual void ClearCach(EUseType useType) { }
}
