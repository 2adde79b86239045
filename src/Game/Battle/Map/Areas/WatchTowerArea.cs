namespace DravGame;

/// <summary>Area that puts a lookout above itself, which sees for the camp that has taken the area.</summary>
public sealed class WatchTowerArea : PlayerOccupyArea
{
    public int SpawnCharacterId = 10065;

    /// <summary>Height of the lookout above the area, in units of the world.</summary>
    public float SpawnHeight = 5;

    Character? lookout;

    public override AreaType GetAreaType() => AreaType.WatchTower;

    public override void OnAreaActive()
    {
        VInt3 place = new VInt3(Position).AddV3Y(VFixedPoint.Create(SpawnHeight));
        lookout = Engine?.CharacterMgr.Spawn(SpawnCharacterId, OccupyCamp, CharacterType.Summon, place, new VInt3(Placement.Forward), true);
    }

    /// <summary>Kills the lookout on the tower. Has no effect on a lookout that is dead already.</summary>
    public override void OnAreaDisactive()
    {
        lookout?.Die(lookout, null, Character.DieType.normal);
        lookout = null;
    }
}
