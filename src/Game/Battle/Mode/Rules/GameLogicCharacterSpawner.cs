namespace DravGame;

/// <summary>
/// Chooses the positions where characters enter the match and where they are revived, by the rules of the map's mode. Only answers calls and has no updates of
/// its own.
/// </summary>
public sealed partial class GameLogicCharacterSpawner : GameLogicBase
{
    /// <summary>Distance in units within which a living player makes a spawn point count as taken.</summary>
    public static int SpawnPointRadius = 15;

    readonly BattleEngine engine;
    readonly BirthRule birthRule;
    readonly RebirthRule respawnRule;

    public GameLogicCharacterSpawner(BattleEngine engine)
    {
        this.engine = engine;
        if (TableMapUIScriptable.Get()?.GetData(engine.MapConfig?.MapMode ?? 0) is { } mode)
            (birthRule, respawnRule) = ((BirthRule)mode.BirthRule, (RebirthRule)mode.RespawnRule);
    }

    static MapDataHolder? Map => MapDataHolder.Instance.Live();

    public VInt3 GetBirthPos(int camp, out VInt3 direction)
    {
        direction = VInt3.forward;
        switch (birthRule)
        {
            case BirthRule.ByCamps:
                return GetPosByCamp(camp, out direction);
            case BirthRule.BySpawnPoints:
                return GetPosBySpawnPoint(camp);
            case BirthRule.ByBricks:
                MDebug.LogError("BirthRule.ByBricks已经废弃了!");
                break;
        }
        return VInt3.zero;
    }

    public VInt3 GetRespawnPos(Character character) => respawnRule switch
    {
        RebirthRule.ByCamps => GetPosByCamp(character.Camp, out _),
        RebirthRule.BySpawnPoints => GetPosBySpawnPointNew(character),
        RebirthRule.ByBricksAndStrategy => GetPosByBricksAndStrategy(character),
        _ => VInt3.zero,
    };

    /// <summary>Returns the camp's next spawn point; the map's origin for a camp that the map does not have.</summary>
    public VInt3 GetPosByCamp(int camp, out VInt3 direction)
    {
        direction = VInt3.zero;
        if (Map is not { } map || (uint)(camp - 1) >= (uint)map.CampConfigHolders.Count) return VInt3.zero;
        Placement point = map.CampConfigHolders[camp - 1].GetNextSpawnPoint();
        direction = new VInt3(point.Forward);
        return new VInt3(point.Position);
    }

    /// <summary>Returns the number of living players near a spawn point.</summary>
    int CountPlayersNear(VInt3 point, int exceptPlayer = -1)
    {
        int near = 0;
        for (int i = 0; i < engine.MaxPlayerCount; i++)
        {
            if (i != exceptPlayer && engine.GetPlayerCharacter(i) is { Alive: true } player
                && (player.Position - point).sqrMagnitude.ToInt < SpawnPointRadius * SpawnPointRadius) near++;
        }
        return near;
    }
}
