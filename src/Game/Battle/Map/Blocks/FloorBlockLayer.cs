namespace DravGame;

/// <summary>Marks the object below which the map tools show the floor's cells.</summary>
public sealed class FloorBlockLayer : SceneComponent;
