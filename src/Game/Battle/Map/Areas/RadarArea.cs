namespace DravGame;

/// <summary>Shows the camp everybody else who is there when it is taken.</summary>
public sealed class RadarArea : PlayerOccupyArea
{
    public override AreaType GetAreaType() => AreaType.Radar;

    public override void OnAreaActive()
    {
        if (Engine?.CharacterMgr is not { } characters) return;
        for (Character? other = characters.GetBegin(CharacterType.All); other is not null; other = characters.GetNext(other, CharacterType.All))
        {
            if (other.Camp != OccupyCamp) Reveal(other);
        }
    }

    /// <summary>The effect runs out by itself.</summary>
    public override void OnAreaDisactive() { }

    void Reveal(Character other)
    {
        other.TurnOnState(CharacterStateType.ForceVisible, ActiveMaxTime);
        if (other.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible) is { } seen) seen.CampMask |= 1 << OccupyCamp;
    }
}
