/*
 * Keeps one row of controls for each seat of the match, and a row's position in avatars is the
 * player's index. OnFirstFrame makes all rows hidden; UpdateAvater shows and fills one when a hero
 * joins, and OnPlayerRemove hides it again, so a hidden row stands for a free seat. The controls
 * act on the engine, the computer player manager or the battle events. Adding a hero only sends a
 * command, and the row appears once the event for the new player arrives.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine.Ui;
using Pellmar;

namespace DravGame.UI;

/// <summary>
/// Developers' panel for a running match. It has controls for each player: to follow the hero, to let the computer play the hero, and to change the skin. A
/// list adds another hero on a free seat.
/// </summary>
public sealed class UIDebugLevel : SceneComponent
{
    const float SlideTime = 0.15f;
    const string AddPlayer = "添加玩家";

    public Button toggleExpandShrink = null!;
    public RectPlacement avatarGroup = null!, avatarPrototype = null!;
    public SceneObject buttonAdd = null!;

    readonly List<AvatarItem> avatars = [];
    BattleEngine engine = null!;
    DropDown dropdownAdd = null!;

    static TableCharacter[] Heroes => [.. TableCharacterScriptable.Heroes];

    bool CanAdd => engine.Type == LevelType.Normal && Lockstep.Instance.IsOffline;

    /// <summary>
    /// Created once and kept, so that OnDestroyed unregisters the same handlers that OnFirstFrame
    /// registered.
    /// </summary>
    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattlePlayerAdd, UpdateAvater },
        { BattleEvents.InBattlePlayerRemove, OnPlayerRemove },
    };

    public override void OnFirstFrame()
    {
        // The panel needs a running match when it opens, and keeps that match's engine.
        engine = BattleEngine.Current!;
        Heard.Register();
        toggleExpandShrink.OnClick.Add(() => Run(ApplyTransition()));
        for (int i = 0; i < engine.MaxPlayerCount; i++) avatars.Add(Make(i));
        dropdownAdd = buttonAdd.Below<DropDown>()!;
        // Entry 0 is the list's caption, so hero n of the table stands at n + 1.
        dropdownAdd.SetOptions(Heroes.Select(static row => GuideModule.Instance.GetCharacterName(row.ID)).Prepend(StringMgr.GetWord(AddPlayer)));
        dropdownAdd.OnChanged.Add(Add);
        // Heroes that joined before the handlers were registered raise no event for this panel, so
        // their rows are filled here.
        for (int i = 0; i < avatars.Count; i++)
        {
            if (engine.GetPlayerCharacter(i) is { } hero) UpdateAvater(hero);
        }
        buttonAdd.Placement.Index = buttonAdd.Placement.Parent!.Children.Count - 1;
    }

    public override void OnDestroyed() => Heard.Unregister();

    public void UpdateAvater(Character c)
    {
        AvatarItem item = avatars[c.PlayerIndex];
        item.Root.Active = true;
        item.Name.Content = c.CharacterName;
        item.Avatar.Sprite = DravUIUtility.GetSpriteFromSheet(c.Info.Avatar ?? "");
        // Set through Value rather than SetQuietly, so that Follow can react and hide the
        // computer's list for the player's own hero.
        if (c.IsMainChar) item.Switch.Value = true;
        ShowFreeSeats();
        TableSkin[] skins = SkinsOf(c);
        // A list of skins is shown only if there are at least two to choose from.
        item.Skin.Object.Active = skins.Length > 1;
        if (skins.Length < 2) return;
        item.Skin.SetOptions(skins.Select(static row => StringMgr.GetStrByID(eStringTypeEnum.Skin, row.NameString)));
        // Sets the list of skins without a change event, which would replace the hero.
        item.Skin.SetQuietly(Math.Max(0, Array.FindIndex(skins, row => row.ID == c.Info.SkinInfo?.ID)));
    }

    static TableSkin[] SkinsOf(Character hero) =>
        [.. (TableSkinScriptable.Get()?.GetAllData().Values.AsEnumerable() ?? []).Where(row => row.CharID == hero.CharacterID)];

    AvatarItem Make(int player)
    {
        SceneObject root = TemplateHelper.InstantiateAndReset(avatarPrototype.Object, avatarPrototype.Parent)!;
        root.Active = false;
        T Part<T>(string name) where T : class => root.Placement.Find(name)!.Object.Get<T>()!;
        var item = new AvatarItem(root, Part<Image>("Image-Avatar"), Part<Text>("Text-Name"), root.Get<Toggle>()!, Part<DropDown>("Group-Ai"),
            Part<DropDown>("Group-Skin"));
        // The handlers hold the seat's index and look up the hero when they run, because the hero
        // on a seat can change while the row stays.
        item.Switch.OnChanged.Add(isOn => Follow(player, isOn));
        item.Ai.OnChanged.Add(level =>
        {
            Character? hero = engine.GetPlayerCharacter(player);
            // Ends the computer's play before it starts again at the chosen level. Entry 0
            // therefore only switches it off, while entry 2 switches it off and then on at level
            // 2.
            BtAIManager.Instance.DealAICharacter(hero, false, AIType.HangUpAI, 1);
            if (level > 0) BtAIManager.Instance.DealAICharacter(hero, true, AIType.HangUpAI, level);
        });
        item.Skin.OnChanged.Add(at =>
        {
            if (engine.GetPlayerCharacter(player) is not { } hero || engine.GetPlayerInfo(player) is not { } info) return;
            // The position counts within SkinsOf, which also supplied the list's options, so both
            // must keep the same order.
            info.skinID = SkinsOf(hero)[at].ID;
            engine.CharacterMgr.UpdatePlayerInfo(info);
        });
        return item;
    }

    /// <summary>
    /// Runs for a switch that goes on and for one that goes off. Only the first changes the
    /// followed player; the second just brings back the list for computer play.
    /// </summary>
    void Follow(int player, bool isOn)
    {
        if (isOn) BattleEvents.InBattleMainPlayerSwitch.Trigger(player);
        avatars[player].Ai.Object.Active = !isOn;
        foreach (Character hero in engine.GetCharacters(CharacterType.Player)) hero.HudComp.HeadUi?.ResetHeadUI(hero);
    }

    void Add(int at)
    {
        // Takes the lowest free seat, or −1 if all are taken. Nothing is sent then, nor for the
        // caption at 0; entry 1 stands for the first hero.
        int seat = avatars.FindIndex(static item => !item.Root.Active);
        if (at > 0 && seat >= 0) MainUI.SendOutboundFrame(FrameCommands.SwitchCharacter(Heroes[at - 1].ID, PlayerType.AI), seat);
    }

    void OnPlayerRemove(Character hero)
    {
        avatars[hero.PlayerIndex].Root.Active = false;
        ShowFreeSeats();
    }

    void ShowFreeSeats()
    {
        // Where no hero can be added, the button and its list stay as they are.
        if (!CanAdd) return;
        buttonAdd.Active = avatars.Exists(static item => !item.Root.Active);
        // Goes back to the caption without a change event, so that the same hero can be chosen
        // again.
        dropdownAdd.SetQuietly(0);
    }

    /// <summary>Slides the developers' panel into view, or out of view if it is visible.</summary>
    IEnumerator ApplyTransition()
    {
        // Locked while it slides, since a second click would start from a pivot halfway and end in
        // the wrong place.
        toggleExpandShrink.IsLocked = true;
        // Mirrors the pivot's X, so 0 becomes 1 and 1 becomes 0, and the next run slides back.
        Vec2 start = avatarGroup.Pivot, finish = start with { X = 1 - start.X };
        for (float elapsed = 0; elapsed < SlideTime;)
        {
            elapsed += Clock.FrameTime;
            // The limit of 1 makes the last step end exactly at the finish. With frames of 0.1
            // seconds the shares are 0.67 and then 1 instead of 1.33.
            avatarGroup.Pivot = start + (finish - start) * Math.Min(1, elapsed / SlideTime);
            yield return null;
        }
        toggleExpandShrink.IsLocked = false;
    }

    sealed record AvatarItem(SceneObject Root, Image Avatar, Text Name, Toggle Switch, DropDown Ai, DropDown Skin);
}
