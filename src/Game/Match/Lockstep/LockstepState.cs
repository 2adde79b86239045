namespace DravGame;

/// <summary>How far a client is behind its match.</summary>
public enum LockstepState
{
    Disable,
    Reconnect,
    Fastforward,
    Normal,
}
