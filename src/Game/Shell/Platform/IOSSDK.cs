namespace DravGame;

/// <summary>Account service for releases without one: players are signed in at once.</summary>
public sealed class IOSSDK : SDK;

/// <summary>Component that would receive the callbacks of an account service.</summary>
public sealed class iOSMessageHandler : SceneComponent;
