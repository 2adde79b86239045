namespace DravGame;

/// <summary>Area of a capture point. Reports every hero inside to the rules of the match's mode.</summary>
public sealed class OccupyArea : BaseArea
{
    /// <summary>Radius, in world units, with which the small map draws the area.</summary>
    public float Radius;

    public override void Affect(Character character, VFixedPoint dt)
    {
        if (character is { Camp: > 0, PlayerIndex: not -1 } && Engine?.MapScript is IOccupyProgressReceiver mode) mode.OnHeroIsOccupying(character);
    }

    public override AreaType GetAreaType() => AreaType.Occupy;
}
