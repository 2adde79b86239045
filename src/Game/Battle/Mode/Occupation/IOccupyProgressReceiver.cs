namespace DravGame;

/// <summary>A map script that wants to know who stands in an area to be taken.</summary>
public interface IOccupyProgressReceiver
{
    void OnHeroIsOccupying(Character character);
}
