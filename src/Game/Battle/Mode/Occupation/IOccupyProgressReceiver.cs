namespace DravGame;

/// <summary>A map script that is told which heroes stand in an area that can be captured.</summary>
public interface IOccupyProgressReceiver
{
    void OnHeroIsOccupying(Character character);
}
