namespace DravGame;

/// <summary>Belongs to the camp whose hero took it last.</summary>
public abstract class PlayerOccupyArea : BaseArea;
