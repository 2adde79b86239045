using System;
using System.Collections.Generic;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Shows the lines of dialogue of a lesson. A line stays until the player closes it, or uses the control that it points out. Nothing in the match is changed.
/// </summary>
public sealed class NewbieTutorialUI : SceneComponent
{
    /// <summary>Opacity from which on a line of dialogue counts as readable.</summary>
    const float Readable = 0.9f;

    const string Sticks = "Joysticks/Canvas-Joysticks/";

    static readonly ChatContent closing = new() { actor = ActorType.CloseChat };

    public static NewbieTutorialUI? instance;

    public Image? titleColorBar, closeChatBtn, blackScreen;
    public LText dialogTxt = null!;
    public NewbieChatActorData[] actors = [];
    public RectPlacement? dialogPanel, endDialogMark;

    // Each of these panels points out one stick or button to the player.
    public SceneObject? leftStickPanel, skill0Panel, skill0DragPanel, skill1Panel, skill2Panel, skill3Panel;

    public SceneObject? inGameSoldierChatPanel;
    public ClipPlayer? gameTitle;

    /// <summary>Parent of the speakers' figures. If it is null, the figures have no parent.</summary>
    public Placement? stage;

    /// <summary>Factor for the speed at which the screen turns black in a lesson.</summary>
    public float blackScreenChangeRatio = 0.6f;
    /// <summary>Share of its missing opacity that a line of dialogue gains in each frame.</summary>
    public float showTextSpeed = 0.05f;

    readonly List<int> finishedChatIDs = [];
    readonly List<SceneObject> liveActors = [];
    ChatContent[] currentChats = [];
    int currentChatListID = -1, currentChatID, showedChatID = -1;
    ActorType lastChatActorType = ActorType.None;

    /// <summary>Whether the current line of dialogue is readable and may be closed.</summary>
    bool canCancelNow;

    /// <summary>Whether the next line of dialogue is about to be shown.</summary>
    bool needCountTime;

    /// <summary>Game time at which the next line of dialogue is shown, in seconds.</summary>
    float nextShowChatTime;
    /// <summary>Game time at which the screen began to turn black, in seconds.</summary>
    float blackScreenChangedTime;

    float offset, blackScreenTargetAlpha;

    static NewbieTutorialUI() => Framework.StaticState.OnReset(static () => instance = null);

    /// <summary>Whether another instance of the dialogue is in use, so that this one does nothing.</summary>
    bool IsSpare => instance != this;

    public override void OnCreated()
    {
        instance = instance.Live() ?? this;
        if (IsSpare) return;
        if (dialogPanel is not null) offset = dialogPanel.Rect.Height - dialogTxt.PreferredHeight;
        ShowChat(closing);
        if (gameTitle is not null) gameTitle.Object.Active = false;
        foreach (SceneObject? panel in new[] { leftStickPanel, skill0Panel, skill0DragPanel, skill1Panel, skill2Panel, skill3Panel, inGameSoldierChatPanel })
            Switch(panel, false);
        SetBlackness(blackScreenTargetAlpha);
    }

    public void ShowChats(ChatContent[] chats, int id)
    {
        if (chats.Length == 0) return;
        (currentChats, currentChatListID, needCountTime) = (chats, id, true);
        if (currentChatID < chats.Length) nextShowChatTime = Clock.GameTime + chats[currentChatID].delay;
    }

    public bool IsChatDone(int id) => finishedChatIDs.Contains(id);

    /// <summary>Closes the current line of dialogue, if it is readable. Called by the button of the panel.</summary>
    public void CloseChat()
    {
        if (!canCancelNow) return;
        ShowChat(closing);
        SetupNextChat();
    }

    public void SwitchToRealLeftStick() => SwitchTo(["Move"], leftStickPanel);
    public void SwitchToRealSkill0() => SwitchTo(["Weapon"], skill0Panel, skill0DragPanel);

    /// <summary>Shows the control of the first skill, together with the weapon and the stick for walking, because the player fights from here on.</summary>
    public void SwitchToRealSkill1() => SwitchTo(["Skill 1", "Weapon", "Move"], skill1Panel);

    public void SwitchToRealSkill2() => SwitchTo(["Skill 2"], skill2Panel);
    public void SwitchToRealSkill3() => SwitchTo(["Ultimate"], skill3Panel);

    public override void OnFrame()
    {
        if (IsSpare) return;
        Blacken();
        if (currentChats.Length == 0) return;
        if (needCountTime && Clock.GameTime > nextShowChatTime)
        {
            if (currentChatID >= currentChats.Length)
            {
                finishedChatIDs.Add(currentChatListID);
                (currentChatID, currentChats) = (0, []);
                return;
            }
            if (currentChatID != showedChatID)
            {
                // Set before the call that shows the line of dialogue, because a line without a button already moves on to the next one within that call.
                showedChatID = currentChatID;
                ShowChat(currentChats[currentChatID]);
            }
        }
        if (canCancelNow) Switch(endDialogMark?.Object, true);
        LetAppear();
    }

    void ShowChat(ChatContent line)
    {
        if (line.sndPath != "") Engine.Sounds.SoundPlayer.Once(line.sndPath);
        switch (line.actor)
        {
            case ActorType.LeftJoyStick: Switch(leftStickPanel, true); break;
            case ActorType.SkillZero: Switch(skill0Panel, true); break;
            case ActorType.SkillZeroDrag: Switch(skill0DragPanel, true); break;
            case ActorType.SkillOne: Switch(skill1Panel, true); break;
            case ActorType.SkillTwo: Switch(skill2Panel, true); break;
            case ActorType.SkillThree: Switch(skill3Panel, true); break;
            case ActorType.BlackScreen: (blackScreenTargetAlpha, blackScreenChangedTime) = (1, Clock.GameTime); break;
            case ActorType.SoldierInGame:
                if (inGameSoldierChatPanel.Live() is null) break;
                Switch(inGameSoldierChatPanel, line.dialog != "");
                SetupNextChat();
                break;
            default: Speak(line); return;
        }
        lastChatActorType = line.actor;
    }

    void Speak(ChatContent line)
    {
        if (!KeepsFigure(line.actor)) liveActors.ForEach(static figure => figure.Active = false);
        Switch(endDialogMark?.Object, false);
        if (line.actor == ActorType.GameTitle)
        {
            Switch(gameTitle?.Object, true);
            gameTitle?.Play();
            SetupNextChat();
            return;
        }
        Switch(dialogPanel?.Object, line.dialog != "");
        if (closeChatBtn is not null) closeChatBtn.TakesHits = line.dialog != "";
        if (line.dialog == "") return;
        ShowText(line);
        if (GetActor(line.actor) is { } speaker) speaker.Active = true;
        (canCancelNow, needCountTime, lastChatActorType) = (false, false, line.actor);
    }

    void ShowText(ChatContent line)
    {
        NewbieChatActorData look = Array.Find(actors, actor => actor.type == line.actor) ?? new() { color = Colour.Clear };
        dialogTxt.Content = (dialogTxt.TryParseInfo(line.dialog) ?? line.dialog).Replace("<p>", "\n").Replace("<P>", "\n");
        dialogTxt.Colour = look.chatTextColor.WithAlpha(0);
        if (titleColorBar is not null) titleColorBar.Colour = look.color;
        if (dialogPanel is not null) dialogPanel.Size = new Vec2(dialogPanel.Size.X, offset + dialogTxt.PreferredHeight);
        if (endDialogMark is null) return;
        endDialogMark.AnchoredPosition = endDialogMark.AnchoredPosition with { X = look.chatMarkXPos };
        if (endDialogMark.Object.Get<Image>() is { } mark) mark.Colour = look.chatTextColor;
    }

    /// <summary>Whether the figure of the last speaker stays, because the next line of dialogue has the same speaker.</summary>
    bool KeepsFigure(ActorType next)
    {
        if (currentChatID + 1 >= currentChats.Length) return false;
        return (next == ActorType.CloseChat ? currentChats[currentChatID + 1].actor : next) == lastChatActorType;
    }

    SceneObject? GetActor(ActorType type)
    {
        string name = type.ToString();
        if (liveActors.Find(figure => figure.Name == name) is { } known) return known;
        if (Array.Find(actors, actor => actor.type == type && actor.actor is not null)?.actor is not { } template) return null;
        SceneObject figure = SceneObject.Copy(template, stage);
        figure.Name = name;
        liveActors.Add(figure);
        return figure;
    }

    void SetupNextChat()
    {
        needCountTime = true;
        if (currentChats.Length == 0) return;
        if (++currentChatID < currentChats.Length) nextShowChatTime = Clock.GameTime + currentChats[currentChatID].delay;
        else showedChatID = -1;
    }

    /// <summary>Hides the panels that point out a stick or button once the player has used it, and shows the real stick or button.</summary>
    void SwitchTo(string[] controls, params SceneObject?[] panels)
    {
        if (!canCancelNow) return;
        foreach (SceneObject? panel in panels) Switch(panel, false);
        foreach (string control in controls) Switch(DravUIManager.Instance.m_BattleMainUI.Live()?.Placement.Find(Sticks + control)?.Object, true);
        SetupNextChat();
    }

    void LetAppear()
    {
        float alpha = dialogTxt.Colour.A;
        if (alpha >= 1) return;
        bool isThere = alpha >= Readable;
        dialogTxt.Colour = dialogTxt.Colour.WithAlpha(isThere ? 1 : alpha + (1 - alpha) * showTextSpeed);
        if (isThere) canCancelNow = true;
    }

    void Blacken()
    {
        if (blackScreen is null || blackScreen.Colour.A == blackScreenTargetAlpha) return;
        float share = Math.Clamp((Clock.GameTime - blackScreenChangedTime) * blackScreenChangeRatio, 0, 1);
        SetBlackness(blackScreen.Colour.A + (blackScreenTargetAlpha - blackScreen.Colour.A) * share);
    }

    void SetBlackness(float alpha)
    {
        if (blackScreen is not null) blackScreen.Colour = blackScreen.Colour.WithAlpha(alpha);
    }

    static void Switch(SceneObject? part, bool isOn)
    {
        if (part.Live() is { } there) there.Active = isOn;
    }
}
