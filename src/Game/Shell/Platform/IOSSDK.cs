namespace DravGame;

/// <summary>Where no account service can be asked: everybody is signed in at once.</summary>
public sealed class IOSSDK : SDK;

/// <summary>Where an account service would call back.</summary>
public sealed class iOSMessageHandler : SceneComponent;
