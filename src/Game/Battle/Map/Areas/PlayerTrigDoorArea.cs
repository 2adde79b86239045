namespace DravGame;

/// <summary>A door that opens once enough characters stand before it.</summary>
public sealed class PlayerTrigDoorArea : TrigDoorArea
{
    public int PlayerCount;

    public override bool IsCanTrig() => CharacterList.Count >= PlayerCount;
    public override AreaType GetAreaType() => AreaType.PlayerTrigDoor;
}
