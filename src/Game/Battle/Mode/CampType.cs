namespace DravGame;

/// <summary>The camps that stand in an area for which both fight.</summary>
public enum CampType
{
    None,
    Camp1,
    Camp2,
    Both,
}
