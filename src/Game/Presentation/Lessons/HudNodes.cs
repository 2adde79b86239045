using System.Collections.Generic;
using DravGame.UI;
using Engine.Visuals;
using Kessbar;

namespace DravGame;

// Steps of lessons that show and hide parts of the interface.

public abstract class HudNode : ConditionActionNode
{
    public static SceneObject? Find(string path) => path == "" ? null : DravUIManager.Instance.m_BattleMainUI.Live()?.Placement.Find(path)?.Object;
}

/// <summary>Shows or hides the button of the ultimate. Showing the button also charges the ultimate.</summary>
public sealed class ToggleBigSkillActionNode : HudNode
{
    static readonly VFixedPoint fullEnergy = VFixedPoint.Create(5000);

    /// <summary>Path of the ultimate's button below the HUD.</summary>
    public string SkillUiPath = "";

    public bool IsShow;

    public override bool Tick(VFixedPoint dt)
    {
        if (Find(SkillUiPath) is { } key) key.Active = IsShow;
        if (IsShow && BattleEngine.Current?.GetFocusedCharacter() is { } hero) hero.Info.Energy += fullEnergy;
        return true;
    }
}

public sealed class ToggleUiActionNode : HudNode
{
    /// <summary>Object below which the parts to show or hide are looked up: the HUD, or the parent of the HUD.</summary>
    public enum InGameUIType { Battle, UIRoot }

    public InGameUIType type;
    public List<string> UiPaths = [];
    public bool IsShow;

    public override bool Tick(VFixedPoint dt)
    {
        Placement? root = DravUIManager.Instance.m_BattleMainUI.Live()?.Placement;
        if (type == InGameUIType.UIRoot) root = root?.Parent;
        foreach (string path in UiPaths)
            if (path != "" && root?.Find(path)?.Object is { } part) part.Active = IsShow;
        return true;
    }
}

/// <summary>
/// Shows in a text of the scene which key uses an item, since the key depends on the player's other items. Leaves the text as it is if no key uses the item.
/// </summary>
public sealed class ItemKeyTextActionNode : InstantActionNode
{
    public int itemId;
    public LText? text;

    /// <summary>Key of the text to show, such as "UI.12". {0} in the text stands for the keyboard key that uses the item.</summary>
    public string stringID = "";

    public override void OnEnter()
    {
        if (text.Live() is { } sign && DravUIManager.Instance.m_BattleMainUI.Live()?.RootItem.Live()?.Below<UIBagShortcut>()?.KeyOf(itemId) is { } letter)
            sign.Content = string.Format(sign.TryParseInfo(stringID) ?? "", letter);
    }
}

/// <summary>Points at a part of the HUD, and may darken all others. Waits until the part exists.</summary>
public sealed class ModalUiShow : HudNode
{
    /// <summary>Path, below the HUD, of the part at which the lesson points.</summary>
    public string objectPath = "";

    /// <summary>Template of the effect that points at a part of the HUD.</summary>
    public string fxPath = "";

    public float alpha = 0.5f;
    public Vec2 offset;
    public bool isShowMaskBg = true, isSetOrder = true;

    public override bool Tick(VFixedPoint dt)
    {
        if (Find(objectPath) is not { } target) return false;
        GuideButtonNode.Instance.ShowMask(target, fxPath, alpha, offset.X, offset.Y, isShowMaskBg, isSetOrder);
        return true;
    }
}

public sealed class ModalUiHide : InstantActionNode
{
    public override void OnEnter() => GuideButtonNode.Instance.CloseMask();
}

/// <summary>Shows a page of the lesson that the player closes. Meanwhile the movement stick is paused.</summary>
public sealed class ShowImageActionNode : ConditionActionNode
{
    const string Panel = "NoviceTeachingCtrl";

    /// <summary>Seconds before the page of the lesson is shown.</summary>
    public float DelayShowSec;

    /// <summary>Seconds for which the player cannot close the page of the lesson.</summary>
    public float DelaySec;

    public Sprite? Img;
    public int Width, Height;
    public string SoundEvent = "";

    bool canQuit, isShown;

    public override void OnEnabled() => MessageManager.RegistMessage(MessageLocal.NoviceTeachingPanelClose, OnPanelClose);
    public override void OnDisabled() => MessageManager.UnRegistMessage(MessageLocal.NoviceTeachingPanelClose, OnPanelClose);

    public override bool Tick(VFixedPoint dt)
    {
        if (IsWaiting(ref DelayShowSec, dt)) return false;
        if (!isShown) ShowPage();
        if (DelaySec < 0) return canQuit;
        DelaySec -= dt.ToFloat;
        if (DelaySec < 0) Util.CallMethod(Panel, "EnableClose", []);
        return false;
    }

    void ShowPage()
    {
        isShown = true;
        LessonSound.Play(SoundEvent);
        Util.CallMethod(Panel, "Awake", []);
        Util.CallMethod(Panel, "SetImg", [Img, Width, Height]);
        BattleEvents.JoystickFreeMovePause.Trigger();
    }

    void OnPanelClose(Message message)
    {
        BattleEvents.JoystickFreeMoveRecover.Trigger();
        canQuit = true;
    }
}

/// <summary>Shows what a character of the lesson says.</summary>
public sealed class Chat3DActionNode : ConditionActionNode
{
    public ChatContent[] chats = [];

    /// <summary>Whether the lesson waits until the character has said everything.</summary>
    public bool blockOtherActions;

    static int IDMaker;

    bool showed;

    static Chat3DActionNode() => Framework.StaticState.OnReset(static () => IDMaker = 0);

    public int ID { get; private set; }

    public override void OnCreated() => ID = ++IDMaker;

    public override bool Tick(VFixedPoint dt)
    {
        if (chats.Length == 0 || NewbieTutorialUI.instance.Live() is not { } speaker) return true;
        if (!showed) speaker.ShowChats(chats, ID);
        showed = blockOtherActions && !speaker.IsChatDone(ID);
        return !showed;
    }
}

/// <summary>Slides the panel with the tasks of a hero's lesson in or out.</summary>
public sealed class HeroTeachTargetNode : ConditionActionNode
{
    public HeroTeachingTarget? Target;
    public bool IsShow;

    /// <summary>Seconds before the panel with the lesson's tasks slides.</summary>
    public float DelaySec;

    public override bool Tick(VFixedPoint dt)
    {
        if (IsWaiting(ref DelaySec, dt)) return false;
        if (IsShow) Target.Live()?.OnShowTarget();
        else Target.Live()?.OnHideTarget();
        return true;
    }
}

/// <summary>Base class of lesson steps that pause the movement stick or release it again, at most once in a match.</summary>
public abstract class JoystickNode : InstantActionNode
{
    /// <summary>True until this step of the lesson has run for the first time.</summary>
    public bool bFirst = true;

    public override void OnEnter()
    {
        if (bFirst) Raise();
        bFirst = false;
    }

    protected abstract void Raise();
}

public sealed class JoystickPauseNode : JoystickNode
{
    protected override void Raise() => BattleEvents.JoystickFreeMovePause.Trigger();
}

public sealed class JoystickRecoverNode : JoystickNode
{
    protected override void Raise() => BattleEvents.JoystickFreeMoveRecover.Trigger();
}
