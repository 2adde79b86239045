namespace DravGame;

/// <summary>How far the client lags behind its match.</summary>
public enum LockstepState
{
    Disable,
    Reconnect,
    Fastforward,
    Normal,
}
