using System.Collections.Generic;
using DravGame;

namespace SmallMap;

// The players' heroes, and the spots that they show to each other.
public sealed partial class SmallMapMgr
{
    /// <summary>The icon of an arrow that points at such a spot.</summary>
    const int MarkArrow = 20001;

    readonly Dictionary<int, BaseIndicator> characterIndicatorsMap = [];
    readonly List<MapMarkIndicator> markIndicatorList = [];

    (BattleEvent, MessageFunc)[] Heard =>
    [
        (BattleEvent.InBattlePlayerAdd, OnAddPlayer),
        (BattleEvent.InBattlePlayerRemove, OnRemovePlayer),
        (BattleEvent.MainPlayerRevengeTargetUpdate, OnRevengeTargetUpdate),
        (BattleEvent.InBattleSurvivalCircleCreate, OnSurvivalCircleCreate),
        (BattleEvent.InBattlePlayerOccupyAreaCreate, OnPlayerOccupyAreaCreate),
        (BattleEvent.InBattleGodFireCreate, OnGodFireCreate),
        (BattleEvent.CharacterBuffStateOn, OnBuffStateOn),
        (BattleEvent.InBattleMainPlayerSwitch, OnMainPlayerSwitch),
        (BattleEvent.CountDownMonsterGenerate, OnCountDownMonsterGenerate),
        (BattleEvent.MonsterGenerate, OnGenerateMonster),
        (BattleEvent.RunesGenerate, OnGenerateRunes),
        (BattleEvent.CharacterDie, OnCharacterDie),
        (BattleEvent.RecvFriendQuickMsg, OnRecvFriendMsg),
        (BattleEvent.SetMapMark, OnSetMapMark),
    ];

    static BattleEngine? Engine => LockstepManager.GetBattleEngine();

    public CharacterIndicator? GetCharacterIndicator(int characterIndex) =>
        characterIndicatorsMap.GetValueOrDefault(characterIndex) as CharacterIndicator;

    public Dictionary<int, BaseIndicator> GetAllPlayerIndicators() => characterIndicatorsMap;

    void OnAddPlayer(Message message)
    {
        if (message.GetParam(0) is Character { Type: CharacterType.Player } hero) InsertPlayerIndicator(hero);
    }

    void OnRemovePlayer(Message message)
    {
        if (message.GetParam(0) is Character { Type: CharacterType.Player } hero) RemovePlayerIndicator(hero.CharacterIndex);
    }

    /// <summary>The player's own mark lies over those of the others.</summary>
    void InsertPlayerIndicator(Character hero)
    {
        if (Add<CharacterIndicator>(CharacterIndicator.PrefabName, characterRoot) is not { } mark) return;
        mark.Object.Active = true;
        mark.Init(this, hero);
        characterIndicatorsMap[hero.CharacterIndex] = mark;
        if (hero.IsMainChar) PlayerSelfTrans = mark.Placement;
        mark.Placement.Index = hero.IsMainChar ? characterRoot.Children.Count - 1 : 0;
        TryCreateMapMark(hero);
    }

    void RemovePlayerIndicator(int characterIndex)
    {
        if (characterIndicatorsMap.Remove(characterIndex, out var mark)) RemoveIndicator(mark);
    }

    void OnRevengeTargetUpdate(Message message)
    {
        if (MarkOfPlayer(LevelMode.IO, message) is { Tint: not CharacterIndicator.TintType.Rank1st } mark)
            mark.Expose(CharacterIndicator.TintType.Revenge);
    }

    void OnMainPlayerSwitch(Message message)
    {
        if (MarkOfPlayer(LevelMode.Survival, message) is { } mark) PlayerSelfTrans = mark.Placement;
    }

    /// <summary>The message names a player; it counts in one mode only.</summary>
    CharacterIndicator? MarkOfPlayer(LevelMode mode, Message message) =>
        Engine is { } engine && engine.Mode == mode && message.GetParam(0) is int player && player != GameConst.InvalidPlayerIndex
            && engine.GetPlayerCharacter(player) is { } hero ? GetCharacterIndicator(hero.CharacterIndex) : null;

    /// <summary>Only now it is known who is on whose side.</summary>
    void OnLoadingStateChange(Message message)
    {
        if (message.GetParam<bool>(0) || Engine is not { Mode: LevelMode.IO }) return;
        foreach (BaseIndicator mark in characterIndicatorsMap.Values)
        {
            if (mark is CharacterIndicator hero) hero.Init(this, hero.Character);
        }
    }

    void OnRecvFriendMsg(Message message)
    {
        if (message.GetParam(0) is QuickChatItem { Type: QuickChatItem.MsgType.CenterMsg } && message.GetParam(1) is Character sender)
            GetCharacterIndicator(sender.CharacterIndex)?.ShowMsgSign();
    }

    void TryCreateMapMark(Character hero)
    {
        if (Engine is null || !IsMarkShown(hero) || markIndicatorList.Exists(mark => mark.Char == hero)) return;
        if (Add<MapMarkIndicator>(MapMarkIndicator.PrefabName, MapMarkRoot) is not { } made) return;
        made.Init(this, hero);
        markIndicatorList.Add(made);
    }

    void OnSetMapMark(Message message)
    {
        if (message.GetParam(0) is Character hero && Engine is not null && IsMarkShown(hero)) CreateArrow(hero);
    }

    /// <summary>Marks are for the player, and in survival matches for the team.</summary>
    static bool IsMarkShown(Character hero) => hero.IsMainChar || Engine is { Mode: LevelMode.Survival } engine
        && engine.GetFocusedCharacter() is { } focused && focused.IsExistTeam() && hero.SameCamp(focused);

    /// <summary>Points at the marked spot while it is out of the picture.</summary>
    static void CreateArrow(Character hero)
    {
        if (DravUIManager.Ins.m_BattleMainUI.Live()?.AirDropItemPanel.Live() is not { } arrows || hero.Info.MapMark is not { } mark) return;
        if (mark.isActive() && mark.ArrowID == AirDropItemPanel.InvalidDropItemIndex)
        {
            mark.ArrowID = arrows.AddPreDropItem(() => mark.Pos, MarkArrow, false, arrow =>
            {
                if (arrow.Placement.Find("OutView/Image")?.Object.Get<Engine.Ui.Image>() is { } image) image.Colour = mark.color;
            });
        }
        else if (!mark.isActive() && mark.ArrowID != AirDropItemPanel.InvalidDropItemIndex)
        {
            arrows.RemovePreDropItem(mark.ArrowID);
            mark.ArrowID = AirDropItemPanel.InvalidDropItemIndex;
        }
    }
}
