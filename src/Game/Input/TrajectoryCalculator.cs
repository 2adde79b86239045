namespace DravGame;

/// <summary>Works out where a skill's stick aims.</summary>
public abstract partial class TrajectoryCalculator
{
    /// <summary>Who asks: the preview on the screen, or the match.</summary>
    public enum EUseType { UI, Firing }

    /// <summary>What an aim came to.</summary>
    public sealed partial class Result
    {
        public Character? LockedChar { get; set; }
    }

    /// <summary>Aiming does not ask whether the target can be seen.</summary>
    public static bool IsBlindShot = true;

    public virtual void ClearCach(EUseType useType) { }
}
