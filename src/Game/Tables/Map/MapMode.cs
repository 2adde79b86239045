namespace DravGame;

/// <summary>Mode of a map, which is the key in the table MapUI. Only modes that the code needs have a name here.</summary>
public enum MapMode
{
    Survival = 7,
}
