namespace DravGame;

/// <summary>The mode of a map row, key of the rules in the map interface table. Only modes that rules ask for have a name.</summary>
public enum MapMode
{
    Survival = 7,
}
