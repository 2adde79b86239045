using DravGame;

namespace Game.Tests;

/// <summary>The least setup with which a client loads a match, for tests that need only the match's frames.</summary>
static class PlayableSetup
{
    public static BattleSetupInfo Of(LevelType type = LevelType.Normal)
    {
        TableMapScriptable.Use(new TableMap { ID = 1, MapMode = 1, MapScript = "Occupy", CampCount = 2 });
        TableMapUIScriptable.Use(new TableMapUI { ID = 1 });
        return new BattleSetupInfo { MapID = 1, FrameInterval = 66, MaxCamp = 2, Type = type };
    }
}
