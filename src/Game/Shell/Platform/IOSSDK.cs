namespace DravGame;

/// <summary>Stands in for the account service in releases that have none: players are signed in at once.</summary>
public sealed class IOSSDK : SDK;

/// <summary>Component without any function, since releases without an account service get no callbacks from one.</summary>
public sealed class iOSMessageHandler : SceneComponent;
