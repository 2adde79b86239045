namespace DravGame;

/// <summary>Holds the head bars and the markers over things of the map where they belong on the screen.</summary>
public partial class HUDManager : SceneComponent;
