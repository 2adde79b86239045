using SmallMap;

namespace DravGame;

// Shows the leader to all players: on the small map, and by a special halo.
public sealed partial class GameLogic1stPlayerExposeIO
{
    const int LeaderHint = 442;

    static void ShowLeader(Character whom)
    {
        BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.IO_FirstEvolution, LeaderHint);
        MarkOf(whom)?.Expose(CharacterIndicator.TintType.Rank1st);
        whom.HudComp?.IoGizmo?.SetHaloByPath(GameConst.Rank1stHaloPath);
    }

    static void HideLeader(Character whom)
    {
        MarkOf(whom)?.CancelExpose();
        whom.HudComp?.IoGizmo?.SetHaloByLevel();
    }

    static CharacterIndicator? MarkOf(Character whom) =>
        DravUIManager.Instance.m_BattleMainUI.Live()?.SmallMapManager.Live()?.GetCharacterIndicator(whom.CharacterIndex);
}
