namespace DravGame;

/// <summary>Tells of the treasure of the map.</summary>
public partial class TreasurePanel : SceneComponent;
