namespace DravGame;

/// <summary>The moment at which a buff runs its callbacks.</summary>
public enum BuffCallbackType
{
    None,
    Start,
    Interval,
    Finish,
    FullStack,
    Abort,
}
