using System.Collections.Generic;
using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>Panel for a player whose hero has fallen while the team fights on. The player can watch one team-mate after another, or leave.</summary>
public sealed class SurvivalWatchPanel : BattlePanel
{
    public Button buttonWatch = null!, buttonExit = null!, buttonSwitch = null!, buttonChat = null!;

    /// <summary>Cover over the chat button, which shrinks until the player may send the next message.</summary>
    public Image imageCooldown = null!;

    UIBattleChatPanel? chat;

    [Saved] DetailAvatarInfo? watched;

    readonly List<int> teamates = [];

    /// <summary>Position in the list of team-mates for the next switch. Grows without end, and is taken modulo the length of the list.</summary>
    int idx;

    /// <summary>Index of the watched player; -1 for none.</summary>
    int currentIndex = -1;

    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.CharacterDie, (dead, _, _, _) => OnCharacterDie(dead) } };

    int AliveTeamates
    {
        get
        {
            int count = 0;
            foreach (int mate in teamates)
                if (IsLeft(mate)) count++;
            return count;
        }
    }

    public override void OnCreated()
    {
        base.OnCreated();
        if (Hud is { } hud)
        {
            // Removes the parts of the HUD that a player without a living hero cannot use.
            foreach (SceneObject? root in new[] { hud.RootItem, hud.RootItemDetail, hud.RootJoysticks, hud.RootBag, hud.RootBuff,
                hud.RootTalents, hud.RootRune, hud.DynamicPickRoot })
                hud.ClearRoot(root);
        }
        AutoChatMsgManager.Instance.OnDestroy();
        FindTeamates();
        buttonWatch.OnClick.Add(Watch);
        buttonSwitch.OnClick.Add(Switch);
        buttonExit.OnClick.Add(() =>
        {
            Object.Active = false;
            MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        });
        buttonSwitch.Object.Active = buttonChat.Object.Active = false;
        chat = Hud?.Object.Below<UIBattleChatPanel>();
        if (chat is null) return;
        // Hides the chat's own button, because this panel has a button that opens the chat.
        chat.btnDisable.Placement.Parent!.Object.Active = false;
        buttonChat.OnClick.Add(chat.OnShowChatPanel);
    }

    public override void OnFrame()
    {
        imageCooldown.FillAmount = chat.Live()?.GetCooldownPercent() ?? 0;
        buttonChat.IsLocked = imageCooldown.FillAmount > 0;
        if (watched is not { } card || currentIndex < 0 || Match?.GetPlayerCharacter(currentIndex) is not { } mate) return;
        card.Object.Active = mate.Alive && !buttonWatch.Object.Active;
        card.SetIcon(mate.Info.Avatar ?? "");
        card.SetHP((mate.CurrHP / mate.MaxHP).ToFloat);
        card.SetHPText((int)mate.CurrHP.ToInt);
        Ammo? shots = mate.GetSkillBySlot(Character.MainSkillSlot)?.Ammo;
        bool isCounted = shots is not null && shots.MaxAmmo > VFixedPoint.One;
        card.SetBullet(isCounted ? (int)shots!.CurAmmo.ToInt : -1);
        card.SetMagzine(isCounted ? (int)shots!.MaxAmmo.ToInt : -1);
    }

    void FindTeamates()
    {
        if (Match is not { } match || match.GetPlayerInfo(match.MyPlayerIndex) is not { } me) return;
        for (int i = 0; i < match.MaxPlayerCount; i++)
        {
            if (i != match.MyPlayerIndex && match.GetPlayerInfo(i)?.Camp == me.Camp) teamates.Add(i);
        }
    }

    void Watch()
    {
        Switch();
        buttonExit.Object.Active = buttonWatch.Object.Active = false;
        buttonChat.Object.Active = chat.Live() is not null;
        ShowSwitch();
    }

    void Switch()
    {
        for (int i = 0; i < teamates.Count; i++)
        {
            currentIndex = teamates[idx++ % teamates.Count];
            if (!IsLeft(currentIndex)) continue;
            BattleEvents.InBattleMainPlayerSwitch.Trigger(currentIndex);
            return;
        }
    }

    void OnCharacterDie(Character? dead)
    {
        // The index is -1 until the player watches a team-mate, and monsters have -1 as well.
        if (currentIndex >= 0 && dead?.PlayerIndex == currentIndex) Switch();
        ShowSwitch();
    }

    void ShowSwitch() => buttonSwitch.Object.Active = AliveTeamates > 1;

    static bool IsLeft(int player) => Match is { } match && match.GetPlayerCharacter(player) is { } hero
        && (hero.Alive || match.MapScript.IsCharacterCanRevive(hero));
}
