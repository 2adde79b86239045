using DravGame.Framework;

namespace DravGame;

/// <summary>Starts a lesson, or a match without a server, without going through the lobby. Buttons of scenes and templates can call its methods.</summary>
public sealed class QuickEnterGame : SceneComponent
{
    /// <summary>The game mode whose lesson is started.</summary>
    public LevelMode mode = LevelMode.IO;

    /// <summary>Id of the map for the match to start. Below 0, no match is started.</summary>
    public int mapId = 13;

    public int characterId = 1, skinId, campId = 1;
    public bool hasComputerHeroes, hasAllTalents;

    public void EnterModeTeaching() => GuideModule.Instance.EnterModeTeachingLevel((int)mode, false);
    public void EnterCharacterTeaching() => GuideModule.Instance.EnterTeachingLevel(characterId, 0, false);

    public void EnterScene()
    {
        if (mapId < 0) return;
        GameProcessManager.Instance.AttachProcess(new ProcessDebugLevel
        {
            MapId = mapId,
            Mode = ProcessDebugLevel.ModeOf(mapId),
            MainPlayerCharacterId = characterId,
            MainPlayerCharacterSkinId = skinId,
            MainPlayerCamp = campId,
            IsStartAiWhenInit = hasComputerHeroes,
            IsFullGenius = hasAllTalents,
        });
    }
}
