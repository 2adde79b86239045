using System.Collections.Generic;
using DravGame;

namespace SmallMap;

// Marks of the players' heroes, and of the spots that players show to each other.
public sealed partial class SmallMapMgr
{
    /// <summary>Row in the table of arrows for the arrow that points at a spot which a player has marked.</summary>
    const int MarkArrow = 20001;

    readonly Dictionary<int, BaseIndicator> characterIndicatorsMap = [];
    readonly List<MapMarkIndicator> markIndicatorList = [];

    /// <summary>The hero from whose side the marks on the map are coloured.</summary>
    Character? viewer;

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattlePlayerAdd, OnAddPlayer },
        { BattleEvents.InBattlePlayerRemove, OnRemovePlayer },
        { BattleEvents.MainPlayerRevengeTargetUpdate, OnRevengeTargetUpdate },
        { BattleEvents.InBattleSurvivalCircleCreate, OnSurvivalCircleCreate },
        { BattleEvents.InBattlePlayerOccupyAreaCreate, OnPlayerOccupyAreaCreate },
        { BattleEvents.InBattleGodFireCreate, OnGodFireCreate },
        { BattleEvents.CharacterBuffStateOn, OnBuffStateOn },
        { BattleEvents.InBattleMainPlayerSwitch, OnMainPlayerSwitch },
        { BattleEvents.CountDownMonsterGenerate, (_, _, _, target, place) => OnCountDownMonsterGenerate(target, place) },
        { BattleEvents.MonsterGenerate, OnGenerateMonster },
        { BattleEvents.RunesGenerate, OnGenerateRunes },
        { BattleEvents.CharacterDie, (dead, killer, _, _) => OnCharacterDie(dead, killer) },
        { BattleEvents.RecvFriendQuickMsg, OnRecvFriendMsg },
        { BattleEvents.SetMapMark, OnSetMapMark },
    };

    static BattleEngine? Engine => BattleEngine.Current;

    public CharacterIndicator? GetCharacterIndicator(int characterIndex) =>
        characterIndicatorsMap.GetValueOrDefault(characterIndex) as CharacterIndicator;

    public Dictionary<int, BaseIndicator> GetAllPlayerIndicators() => characterIndicatorsMap;

    void OnAddPlayer(Character hero)
    {
        if (hero.Type == CharacterType.Player) InsertPlayerIndicator(hero);
    }

    void OnRemovePlayer(Character hero)
    {
        if (hero.Type == CharacterType.Player) RemovePlayerIndicator(hero.CharacterIndex);
    }

    /// <summary>Adds the mark of a hero to the map. The mark of the player's own hero lies above the others.</summary>
    void InsertPlayerIndicator(Character hero)
    {
        if (Add<CharacterIndicator>() is not { } mark) return;
        mark.Object.Active = true;
        mark.Init(this, hero);
        characterIndicatorsMap[hero.CharacterIndex] = mark;
        if (hero.IsMainChar) PlayerSelfTrans = mark.Placement;
        PutInOrder(mark, hero);
        TryCreateMapMark(hero);
    }

    void PutInOrder(CharacterIndicator mark, Character hero) => mark.Placement.Index = hero.IsMainChar ? characterRoot.Children.Count - 1 : 0;

    /// <summary>Colours and sorts the marks on the map for another viewed hero. Viewers can also follow heroes of the other camp.</summary>
    void SeeAs(BattleEngine engine, Character hero)
    {
        viewer = hero;
        foreach (BaseIndicator mark in characterIndicatorsMap.Values)
        {
            if (mark is not CharacterIndicator { Character: { } shown } face) continue;
            face.Repaint();
            PutInOrder(face, shown);
        }
        ChooseCampColours(engine);
        foreach (CampBaseIndicator mark in campBases) mark.Repaint();
        foreach (Character player in engine.GetCharacters(CharacterType.Player))
        {
            TryCreateMapMark(player);
            PointAtMark(player);
        }
        BigMapManager.Live()?.Repaint();
    }

    void RemovePlayerIndicator(int characterIndex)
    {
        if (characterIndicatorsMap.Remove(characterIndex, out var mark)) RemoveIndicator(mark);
    }

    void OnRevengeTargetUpdate(int player)
    {
        if (Engine is not { Mode: LevelMode.IO }) return;
        foreach (BaseIndicator mark in characterIndicatorsMap.Values)
            if (mark is CharacterIndicator { Tint: CharacterIndicator.TintType.Revenge } last) last.CancelExpose();
        if (MarkOfPlayer(player) is { Tint: not CharacterIndicator.TintType.Rank1st } target) target.Expose(CharacterIndicator.TintType.Revenge);
    }

    /// <summary>Lets the map move with the newly followed hero. This matters if only a part of the map is shown.</summary>
    void OnMainPlayerSwitch(int player)
    {
        if (MarkOfPlayer(player) is { } mark) PlayerSelfTrans = mark.Placement;
    }

    CharacterIndicator? MarkOfPlayer(int player) =>
        player != GameConst.InvalidPlayerIndex && Engine?.GetPlayerCharacter(player) is { } hero ? GetCharacterIndicator(hero.CharacterIndex) : null;

    /// <summary>Initialises the heroes' marks again after loading, because only then the sides are known.</summary>
    void OnLoadingStateChange(Message message)
    {
        if (message.GetParam<bool>(0) || Engine is not { Mode: LevelMode.IO }) return;
        foreach (BaseIndicator mark in characterIndicatorsMap.Values)
        {
            if (mark is not CharacterIndicator hero) continue;
            hero.Init(this, hero.Character);
            // Whoever comes back into a match has caught up with it by now, and knows its leader.
            hero.Repaint();
        }
    }

    void OnRecvFriendMsg(QuickChatItem said, Character sender)
    {
        if (said.Type == QuickChatItem.MsgType.CenterMsg) GetCharacterIndicator(sender.CharacterIndex)?.ShowMsgSign();
    }

    void TryCreateMapMark(Character hero)
    {
        if (Engine is null || !IsMarkShown(hero) || markIndicatorList.Exists(mark => mark.Char == hero)) return;
        if (Add<MapMarkIndicator>() is not { } made) return;
        made.Init(this, hero);
        markIndicatorList.Add(made);
    }

    void OnSetMapMark(Character hero)
    {
        if (Engine is not null) PointAtMark(hero);
    }

    /// <summary>Whether this client shows the spot that a hero marks: always for the player's own hero, in survival matches also for team-mates.</summary>
    internal static bool IsMarkShown(Character hero) => hero.IsMainChar || Engine is { Mode: LevelMode.Survival } engine
        && engine.GetFocusedCharacter() is { } focused && focused.IsExistTeam() && hero.SameCamp(focused);

    /// <summary>
    /// Adds an arrow that points at the spot that a hero has marked while the spot is off the screen. Removes the arrow when the spot is no longer shown.
    /// </summary>
    static void PointAtMark(Character hero)
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live()?.AirDropItemPanel.Live() is not { } arrows || hero.Info.MapMark is not { } mark) return;
        bool isShown = mark.isActive() && IsMarkShown(hero);
        if (isShown && mark.ArrowID == AirDropItemPanel.InvalidDropItemIndex)
        {
            mark.ArrowID = arrows.AddPreDropItem(() => mark.Pos, MarkArrow, false, arrow =>
            {
                if (arrow.Placement.Find("OutView/Image")?.Object.Get<Engine.Ui.Image>() is { } image) image.Colour = mark.color;
            });
        }
        else if (!isShown && mark.ArrowID != AirDropItemPanel.InvalidDropItemIndex)
        {
            arrows.RemovePreDropItem(mark.ArrowID);
            mark.ArrowID = AirDropItemPanel.InvalidDropItemIndex;
        }
    }
}
