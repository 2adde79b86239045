namespace DravGame;

/// <summary>Which of the two camps stand in an area for which they fight.</summary>
public enum CampType
{
    None,
    Camp1,
    Camp2,
    Both,
}
