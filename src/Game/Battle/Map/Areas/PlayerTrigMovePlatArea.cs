namespace DravGame;

/// <summary>A platform that leaves once enough characters are in its area.</summary>
public sealed class PlayerTrigMovePlatArea : TrigMovePlatArea
{
    public int PlayerCount;

    public override bool IsActive() => CharacterList.Count >= PlayerCount;
    public override AreaType GetAreaType() => AreaType.PlayerTrigMovePlat;
}
