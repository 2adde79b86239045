using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// The ranking of the growth mode, from the first place on. The last row shows the player's own place. While the list is folded, only the first three rows and
/// the last one are visible.
/// </summary>
public sealed class ScuffleModeRankPanel : BattlePanel
{
    const int AlwaysShown = 3, LongestName = 14;
    /// <summary>Size of the final ranking, compared with that during the match. The winner stands in the middle and stays visible beside it.</summary>
    const float FinalScale = 1.6f;
    const string MissingRule = "IO排行榜只能放在IO模式中！";

    static readonly Vec2 foldedSize = new(259.9f, 134.4f), openSize = new(259.9f, 357.4f);
    static readonly Vec3 ownWhenFolded = new(-3.5f, -92.8f, 0), ownWhenOpen = new(-3.5f, -316, 0);

    public Colour MyRankColor = new(1, 205 / 255f, 37 / 255f), OtherRankColor = Colour.White;
    public Button Button_Spread = null!, Button_Shrink = null!;
    public RectPlacement Image_Bg = null!, ImageSelfBg = null!;

    /// <summary>Rows of the ranking, from the top.</summary>
    public List<SceneObject> RankPlayerList = [];

    readonly List<Row> rows = [];
    GameLogicRanking? rankingLogic;
    BattleEngine? engine;
    bool isActive;

    /// <summary>The player's place, as shown in the last row. Empty before the rows exist.</summary>
    public string SelfRank => rows.Count > 0 ? rows[^1].Number.Content : "";

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CharacterDie, (dead, _, _, _) => ShowIfMine(dead, false) },
        { BattleEvents.InBattlePlayerAdd, hero => ShowIfMine(hero, true) },
        { BattleEvents.CharacterRevive, hero => ShowIfMine(hero, true) },
        { BattleEvents.InBattlePlayerRemove, hero => ShowIfMine(hero, true) },
        { BattleEvents.InBattleMainPlayerSwitch, _ => InternalSetActive(Hero is not { Alive: false }) },
    };

    public override Action[] Rehearsal => [OnClickSpread, () => Hero?.AddExp(300, false), OnClickShrink];

    public override void OnCreated()
    {
        for (int i = 0; i < RankPlayerList.Count; i++) rows.Add(new Row(RankPlayerList[i], i + 1));
        Button_Spread.OnClick.Add(OnClickSpread);
        Button_Shrink.OnClick.Add(OnClickShrink);
        ShowKeys(isFolded: true);
        if (Hud is { } hud)
        {
            Placement.SetParent(hud.Placement, keepWorld: false);
            Placement.LocalScale = Vec3.One;
            (engine, hud.CanvasRank) = (hud.Engine, this);
        }
        base.OnCreated();
        InternalSetActive(false);
    }

    public override void OnFirstFrame()
    {
        engine ??= Match;
        rankingLogic = engine?.MapScript?.GetLogicComponent<GameLogicRanking>();
        if (rankingLogic is null)
        {
            Object.DestroyNow();
            MDebug.LogError(MissingRule);
        }
        else if (engine?.GetFocusedCharacter() is not null)
        {
            // Hides rows of the ranking for which there are not enough players.
            for (int i = engine.MaxPlayerCount; i < AlwaysShown; i++) RankPlayerList[i].Active = false;
            UpdateUI();
            InternalSetActive(true);
        }
    }

    public override void OnFrame()
    {
        if (isActive && rankingLogic is not null) UpdateUI();
    }

    public void UpdateUI()
    {
        if (rankingLogic is null || engine?.GetFocusedCharacter() is not { } focused) return;
        int[] ranks = rankingLogic.Ranks;
        for (int player = 0; player < ranks.Length; player++)
        {
            int rank = ranks[player];
            bool isListed = rank < rows.Count, isOwn = player == focused.PlayerIndex;
            if (isListed)
            {
                rows[rank - 1].Fill(engine, player, rank);
                rows[rank - 1].Paint(isOwn ? MyRankColor : OtherRankColor);
            }
            if (isOwn) rows[^1].Fill(engine, player, rank);
        }
    }

    /// <summary>Shows the final places of all players in large letters, even if the player's own hero is dead.</summary>
    public void ShowResult()
    {
        Object.Active = true;
        Fold(false);
        Button_Shrink.Object.Active = false;
        Placement.LocalScale = new Vec3(FinalScale, FinalScale, 1);
        InternalSetActive(true);
    }

    public void OnClickSpread() => Fold(false);
    public void OnClickShrink() => Fold(true);

    void Fold(bool isFolded)
    {
        for (int i = AlwaysShown; i < rows.Count - 1; i++) RankPlayerList[i].Active = !isFolded && i < (engine?.MaxPlayerCount ?? 0);
        ShowKeys(isFolded);
        Image_Bg.SizeDelta = isFolded ? foldedSize : openSize;
        ImageSelfBg.AnchoredPosition3D = isFolded ? ownWhenFolded : ownWhenOpen;
    }

    void ShowKeys(bool isFolded) => (Button_Spread.Object.Active, Button_Shrink.Object.Active) = (isFolded, !isFolded);

    void ShowIfMine(Character hero, bool isShown)
    {
        if (hero.IsMainChar) InternalSetActive(isShown);
    }

    /// <summary>Shows the ranking, or moves it out of view, where it keeps running.</summary>
    void InternalSetActive(bool active)
    {
        isActive = active;
        ((RectPlacement)Placement).AnchoredPosition3D = active ? Vec3.Zero : DravUIUtility.InfinityPosition3D;
    }

    /// <summary>A row of the ranking. Only labels whose value has changed are written.</summary>
    sealed class Row
    {
        readonly Text name, score;
        readonly Image face;
        string shownName = "";
        int shownRank, shownScore = -1;

        public Row(SceneObject row, int rank)
        {
            (Number, name, score, face) = (Part<Text>("Text_Num"), Part<Text>("Text_Name"), Part<Text>("Text_Score"), Part<Image>("Image_Head"));
            Write(Number, rank, ref shownRank);

            T Part<T>(string path) where T : SceneComponent => row.Placement.Find(path)!.Object.Get<T>()!;
        }

        public Text Number { get; }

        /// <summary>
        /// Shows a player in this row of the ranking. The name of an unknown player stays empty. For a player without a hero, the row shows no points and keeps
        /// the face that it had before.
        /// </summary>
        public void Fill(BattleEngine engine, int player, int rank)
        {
            string fullName = engine.GetPlayerInfo(player)?.PlayerName ?? "";
            if (fullName != shownName) name.Content = DravUIUtility.Shortened(shownName = fullName, LongestName);
            Write(Number, rank, ref shownRank);
            Character? hero = engine.GetPlayerCharacter(player);
            Write(score, hero?.PropertyComp.IOSumExp ?? 0, ref shownScore);
            if (hero is not null) face.Sprite = DravUIUtility.GetSpriteFromSheet(hero.Info.Avatar ?? "");
        }

        public void Paint(Colour colour) => name.Colour = score.Colour = Number.Colour = colour;

        static void Write(Text label, int value, ref int shown)
        {
            if (value == shown) return;
            shown = value;
            label.Content = value.ToString(CultureInfo.InvariantCulture);
        }
    }
}
