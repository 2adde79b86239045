namespace DravGame;

// Statistics on the places and objects of the map. Weak devices leave them out, since nothing in the match depends on them.
public sealed partial class BattleStats
{
    static bool IsDeviceTooLow => GameSetting.Instance.IsDeviceTooLow;

    public void OnAirAreaMakeNewItem(int areaID) => SceneDataCountInfo.AirAreaStats.Record(areaID);

    /// <summary>Counts one use of a switch of the map.</summary>
    /// <param name="activeOrOccupy">True when the switch was activated; false when another player or camp has taken it.</param>
    public void OnTriggerAreaRecordCount(int areaID, bool activeOrOccupy)
    {
        if (!SceneDataCountInfo.TriggerAreaStats.TryGetValue(areaID, out var area))
            SceneDataCountInfo.TriggerAreaStats.Add(areaID, area = new TriggerAreaCountInfo { ID = areaID });
        if (activeOrOccupy) area.ActiveCount++;
        else area.OccupyCount++;
    }

    void CountMapObjects()
    {
        BattleEvents.JumpboardTrig.Register(SceneDataCountInfo.JumpboardStats.Record);
        BattleEvents.PortalTrig.Register(SceneDataCountInfo.PortalStats.Record);
        BattleEvents.MonsterGenerate.Register((generator, _) => SceneDataCountInfo.MonsterGeneratorStats.Record(generator));
        BattleEvents.RunesGenerator.Register(SceneDataCountInfo.RunesGeneratorStats.Record);
    }

    void SampleDeath(Character dead)
    {
        if (GetPlayerStats(dead.PlayerIndex) is not { } player) return;
        player.HeroDieInfos.Add(PlaceOf(dead));
        if (Engine.GetPlayerCharacter(dead.PlayerIndex) is { Alive: true } other) player.HeroMoveInfos.Add(PlaceOf(other));
    }

    HeroMapCountInfo PlaceOf(Character character) => new() { ArrayPt = BlockSmarter.ConvertVec3ToArrayPt(character.Position), TimeInBattle = Seconds };
}
