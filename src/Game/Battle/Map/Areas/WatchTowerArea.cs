namespace DravGame;

/// <summary>Raises a look-out above itself that sees for the camp.</summary>
public sealed class WatchTowerArea : PlayerOccupyArea
{
    public int SpawnCharacterId = 10065;

    /// <summary>Height above the area.</summary>
    public float SpawnHeight = 5;

    Character? lookout;

    public override AreaType GetAreaType() => AreaType.WatchTower;

    public override void OnAreaActive()
    {
        VInt3 place = new VInt3(Position).AddV3Y(VFixedPoint.Create(SpawnHeight));
        lookout = Engine?.CharacterMgr.Spawn(SpawnCharacterId, OccupyCamp, CharacterType.Summon, place, new VInt3(Placement.Forward), true);
    }

    /// <summary>It may have been shot before; whoever is dead does not die again.</summary>
    public override void OnAreaDisactive()
    {
        lookout?.Die(lookout, null, Character.DieType.normal);
        lookout = null;
    }
}
