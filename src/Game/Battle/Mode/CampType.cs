namespace DravGame;

/// <summary>Who stands in an area that camps fight for.</summary>
public enum CampType
{
    None,
    Camp1,
    Camp2,
    Both,
}
