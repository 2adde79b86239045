namespace DravGame;

/// <summary>Moment at which a buff makes the characters in its reach cast a skill, or gives them further buffs.</summary>
public enum BuffCallbackType
{
    None,
    Start,
    Interval,
    Finish,
    FullStack,
    Abort,
}
