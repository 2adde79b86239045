using Engine.Ui;
using Engine.Visuals;
using Pellmar;

namespace DravGame;

/// <summary>
/// Explains, with up to two pictures, why the player's hero has died in a survival match. After the match it also shows the player's place and a button to go
/// on.
/// </summary>
public sealed class UISurvivalDeathTeaching : SceneComponent
{
    const string Template = "Prefabs/UI/SurvivalDeathTeachingPanel.prefab";

    /// <summary>Canvas order of the explanation of a death after the match, above the HUD.</summary>
    const int OrderWithRank = 3000;
    /// <summary>Canvas order of the explanation of a death during the match, below the HUD.</summary>
    const int OrderInMatch = -1;

    /// <summary>Number to add to the id of a tip about the player's death, to get the id of the tip's text.</summary>
    const int FirstCaption = 700;

    public Canvas canvas = null!;
    public SceneObject tip01Root = null!, tip02Root = null!, rankRoot = null!, defeatRoot = null!, backgroundRoot = null!;
    public Image tip01Image = null!, tip02Image = null!;
    public Button exitBattleButton = null!;

    EventHandlers Handlers => field ??= new(this) { { BattleEvents.InBattleMainPlayerSwitch, _ => Hide() } };

    /// <summary>Opens the explanation of the player's death, at most once in a match. Null when there is nothing to explain.</summary>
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
