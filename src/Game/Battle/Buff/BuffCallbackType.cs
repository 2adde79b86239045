namespace DravGame;

/// <summary>The moment that fires the callbacks of a buff.</summary>
public enum BuffCallbackType
{
    None,
    Start,
    Interval,
    Finish,
    FullStack,
    Abort,
}
