/*
 * Builds one toggle row per player slot of the running match, and match events then show, hide or
 * select those rows. Choosing a row raises the switch event for that player, while the buttons
 * write pause, speed and single-step requests to the shared replay module. Each frame the HUD
 * reads the tick, speed and side colours back from the engine and that module.
 */
using System.Collections.Generic;
using System.Globalization;
using DravGame.Record;
using Engine.Ui;
using Pellmar;
using Wendar;

namespace DravGame.UI;

/// <summary>The HUD of a recorded match, to choose the viewed hero and the speed, and to leave.</summary>
public sealed class UIReplay : SceneComponent
{
    public SceneObject togglePtototype = null!;
    public Text currentFrame = null!, speed = null!;
    public Button triggerOnce = null!;
    public KeyButton pause = null!;
    public ToggleGroup togglePlayerGroup = null!;

    /// <summary>
    /// The list index is the player index: the event handlers look rows up by it, so rows must keep
    /// their order and stay in the list when hidden.
    /// </summary>
    readonly List<ReplayPlayerFacade> togglePlayers = [];
    BattleEngine engine = null!;
    /// <summary>
    /// Starts at -1 so that a match still at tick 0 gets its text on the first frame.
    /// </summary>
    int shownFrame = -1;
    float shownSpeed;

    static ReplayModule Replay => ReplayModule.Instance;

    /// <summary>
    /// Created on first use because the handlers need this instance, then kept, so that OnDestroyed
    /// unregisters the same set that OnCreated registered.
    /// </summary>
    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattlePlayerAdd, OnPlayerAdd },
        { BattleEvents.InBattlePlayerRemove, hero => togglePlayers[hero.PlayerIndex].Root.Active = false },
        { BattleEvents.InBattleMainPlayerSwitch, player => togglePlayers[player].ToggleButton.SetQuietly(true) },
    };

    public override void OnCreated()
    {
        if (BattleEngine.Current is not { } match)
        {
            Object.Destroy();
            return;
        }
        engine = match;
        Heard.Register();
        for (int i = 0; i < engine.MaxPlayerCount; i++) togglePlayers.Add(Make(i));
        triggerOnce.OnClick.Add(static () => Replay.NumTriggerFrame = 1);
        pause.OnClick.Add(() => OnTogglePause(!Replay.IsPause));
        // Writes the present pause state back unchanged, to bring both buttons in line with it
        // before the first click.
        OnTogglePause(Replay.IsPause);
        SoundAdaptor.LetKeysClick(Object);
    }

    public override void OnFirstFrame()
    {
        // Heroes added before the handlers were registered are picked up here. Filling a row twice
        // only sets its values again.
        for (int i = 0; i < togglePlayers.Count; i++)
        {
            if (engine.GetPlayerCharacter(i) is { } hero) OnPlayerAdd(hero);
        }
    }

    public override void OnDestroyed() => Heard.Unregister();

    public override void OnFrame()
    {
        // Text is rebuilt only when the value differs from the one last shown.
        if (engine.Ticks != shownFrame) currentFrame.Content = (shownFrame = engine.Ticks).ToString(CultureInfo.InvariantCulture);
        if (Replay.ReplaySpeed != shownSpeed) speed.Content = (shownSpeed = Replay.ReplaySpeed).ToString("0.##", CultureInfo.InvariantCulture) + "×";
        for (int i = 0; i < togglePlayers.Count; i++)
        {
            if (engine.GetPlayerInfo(i) is { } player) togglePlayers[i].Side.Colour = SideColours.Of(engine, player.Camp);
        }
    }

    public void OnExitReplay() => MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
    public void OnSpeedUp() => Replay.ReplaySpeed *= 2;
    public void OnSpeedDown() => Replay.ReplaySpeed /= 2;

    public void OnTogglePause(bool isSelected)
    {
        Replay.IsPause = pause.IsChosen = isSelected;
        // Single steps are offered only while the replay is paused.
        triggerOnce.IsLocked = !isSelected;
    }

    ReplayPlayerFacade Make(int player)
    {
        SceneObject root = TemplateHelper.InstantiateAndReset(togglePtototype, togglePlayerGroup.Placement)!;
        // The row stays hidden until OnPlayerAdd fills it, so slots without a hero show nothing.
        root.Active = false;
        var toggle = root.Get<Toggle>()!;
        toggle.OnChanged.Add(isOn =>
        {
            // A toggle that goes off also reports a change; only the newly chosen one may switch
            // the view.
            if (!isOn) return;
            BattleEvents.InBattleMainPlayerSwitch.Trigger(player);
            // What a hero can see is only computed when a frame runs, so a paused match advances by one frame for the newly chosen hero.
            if (Replay.IsPause) Replay.NumTriggerFrame = 1;
        });
        return new ReplayPlayerFacade(root, toggle, root.Placement.Find("Side")!.Object.Get<Image>()!, root.Placement.Find("Text_Name")!.Object.Get<Text>()!,
            root.Placement.Find("Head/Image_Head")!.Object.Get<Image>()!);
    }

    void OnPlayerAdd(Character hero)
    {
        ReplayPlayerFacade item = togglePlayers[hero.PlayerIndex];
        item.Root.Active = true;
        item.TextName.Content = hero.CharacterName;
        item.ImageHead.Sprite = DravUIUtility.GetSpriteFromSheet(hero.Info.Avatar ?? "");
        if (hero.IsMainChar) item.ToggleButton.SetQuietly(true);
    }

    sealed record ReplayPlayerFacade(SceneObject Root, Toggle ToggleButton, Image Side, Text TextName, Image ImageHead);
}
