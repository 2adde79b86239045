namespace DravGame;

/// <summary>Tells the mode of every hero who stands in it.</summary>
public sealed class OccupyArea : BaseArea
{
    /// <summary>Radius on the small map.</summary>
    public float Radius;

    public override void Affect(Character character, VFixedPoint dt)
    {
        if (character is { Camp: > 0, PlayerIndex: not -1 } && Engine?.MapScript is IOccupyProgressReceiver mode) mode.OnHeroIsOccupying(character);
    }

    public override AreaType GetAreaType() => AreaType.Occupy;
}
