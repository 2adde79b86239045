using DravGame.Framework;

namespace DravGame;

/// <summary>Straight into a lesson or into a match without a server.</summary>
public sealed class QuickEnterGame
{
    /// <summary>Whose lesson it is.</summary>
    public LevelMode mode = LevelMode.IO;

    /// <summary>Below 0 there is none.</summary>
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
