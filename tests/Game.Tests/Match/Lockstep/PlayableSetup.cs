using DravGame;

namespace Game.Tests;

/// <summary>What a client must be told before it loads a match, for tests that want no more than its frames.</summary>
static class PlayableSetup
{
    public static BattleSetupInfo Of(LevelType type = LevelType.Normal)
    {
        TableMapScriptable.Use(new TableMap { ID = 1, MapMode = 1, MapScript = "Occupy", CampCount = 2 });
        TableMapUIScriptable.Use(new TableMapUI { ID = 1 });
        return new BattleSetupInfo { MapID = 1, FrameInterval = 66, MaxCamp = 2, Type = type };
    }
}
