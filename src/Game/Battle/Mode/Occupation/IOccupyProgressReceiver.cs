namespace DravGame;

/// <summary>A mode that is told which heroes stand in an area that can be captured.</summary>
public interface IOccupyProgressReceiver
{
    void OnHeroIsOccupying(Character character);
}
