namespace DravGame;

/// <summary>Area that makes all characters of other camps visible to the camp that has taken it.</summary>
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

    /// <summary>Does nothing: the characters' visibility ends by itself.</summary>
    public override void OnAreaDisactive() { }

    void Reveal(Character other)
    {
        other.TurnOnState(CharacterStateType.ForceVisible, ActiveMaxTime);
        if (other.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible) is { } seen) seen.CampMask |= 1 << OccupyCamp;
    }
}
