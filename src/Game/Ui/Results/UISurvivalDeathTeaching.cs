using Engine.Ui;
using Engine.Visuals;
using Pellmar;

namespace DravGame;

/// <summary>Tells a player who has fallen in a survival match why he fell, in up to two pictures; after the match with his place and the way on.</summary>
public sealed class UISurvivalDeathTeaching : SceneComponent
{
    const string Template = "Prefabs/UI/SurvivalDeathTeachingPanel.prefab";

    /// <summary>After the match it lies over the HUD, during it below.</summary>
    const int OrderWithRank = 3000, OrderInMatch = -1;

    /// <summary>The words under a picture: from here on by the id of the tip.</summary>
    const int FirstCaption = 700;

    public Canvas canvas = null!;
    public SceneObject tip01Root = null!, tip02Root = null!, rankRoot = null!, defeatRoot = null!, backgroundRoot = null!;
    public Image tip01Image = null!, tip02Image = null!;
    public Button exitBattleButton = null!;

    EventHandlers Handlers => field ??= new(this) { { BattleEvents.InBattleMainPlayerSwitch, _ => Hide() } };

    /// <summary>Opens the panel once in a match; null when there is nothing to learn.</summary>
    public static SceneObject? CreateIfRequired(int rank, bool showRankings, bool showDefeatText, bool showBackground, bool showExitBattleButton)
    {
        if (!SurvivalDeathTeaching.shouldShowTeaching || SurvivalDeathTeaching.tipsToShow is not { } tips) return null;
        SceneObject? panel = Create(tips, rank, showRankings, showDefeatText, showBackground, showExitBattleButton)?.Object;
        SurvivalDeathTeaching.OnDisplaySurvivalDeathTeaching();
        return panel;
    }

    public static UISurvivalDeathTeaching? Create(SurvivalDeathTeachingSearchResult tips, int rank, bool showRankings, bool showDefeatText,
        bool showBackground, bool showExitBattleButton)
    {
        var panel = TemplateHelper.InstantiateAndReset(Template, null)?.Get<UISurvivalDeathTeaching>();
        panel?.Init(tips, rank, showRankings, showDefeatText, showBackground, showExitBattleButton);
        return panel;
    }

    public void GoOn() => SettleResultAnimState.LoadSettlementSceneAndNextState();

    public override void OnDestroyed()
    {
        Handlers.Unregister();
        MessageManager.UnRegistMessage(MessageLocal.BattleFinished, OnBattleFinished);
    }

    void Init(SurvivalDeathTeachingSearchResult tips, int rank, bool showRankings, bool showDefeatText, bool showBackground, bool showExitBattleButton)
    {
        canvas.Camera = DravUIManager.Instance.UIRoot?.Object.Get<CameraView>();
        canvas.Order = showRankings ? OrderWithRank : OrderInMatch;
        rankRoot.Active = showRankings;
        defeatRoot.Active = showDefeatText;
        if (showDefeatText && BattleEngine.Current is { } match && SettlementSystem.ReasonOf(match.MapScript) is { Length: > 0 } reason
            && defeatRoot.Below<Text>() is { } fallen) fallen.Content = reason;
        backgroundRoot.Active = showBackground;
        exitBattleButton.Object.Active = showExitBattleButton;
        exitBattleButton.OnClick.Add(GoOn);
        if (showRankings) rankRoot.Get<IOResultPanel>()?.SetRank(rank);
        Handlers.Register();
        MessageManager.RegistMessage(MessageLocal.BattleFinished, OnBattleFinished);
        Show(tip01Root, tip01Image, tips.tip1);
        Show(tip02Root, tip02Image, tips.tip2);
    }

    static void Show(SceneObject root, Image picture, TableDeathTeach? tip)
    {
        root.Active = tip is not null;
        if (tip is null) return;
        picture.Sprite = DravUIUtility.GetSpriteFromSheet(tip.TeachPic);
        if (root.Below<Text>() is { } caption) caption.Content = StringMgr.GetStrByID(eStringTypeEnum.Tips, FirstCaption + tip.ID);
    }

    void OnBattleFinished(Message message) => Hide();

    void Hide() => Object.Active = false;
}
