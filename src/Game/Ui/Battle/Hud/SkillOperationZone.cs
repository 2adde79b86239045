using DravGame.UI;
using Engine.Content;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Base class of areas of the screen over which a skill's stick can be released to cancel or remove the skill instead of casting it.</summary>
public abstract class SkillOperationZone : SceneComponent, IVisibleChangedEvent
{
    [Saved] Image? image;
    [Saved] Text? text;
    [Saved] Sprite? SpriteNormal, SpriteHover;

    /// <summary>Called with true when the area for releasing a skill's stick is shown, and with false when it is hidden.</summary>
    [Saved] Listeners<bool> onVisible = new();

    RectPlacement? rootRect;
    CameraView? guiCamera;
    Vec3 localPosition;
    bool? isShown;

    /// <summary>Whether the finger that holds the skill's stick is over the area for releasing it.</summary>
    protected bool InArea { get; private set; }

    public Listeners<bool> OnVisibleChanged => onVisible;

    /// <summary>Id of the interface text that labels the area for releasing a skill's stick.</summary>
    protected virtual int UITextStringID => 0;

    protected abstract void DoOperation(int slot);

    public override void OnCreated()
    {
        rootRect = Placement as RectPlacement;
        localPosition = rootRect?.AnchoredPosition3D ?? default;
    }

    public override void OnFirstFrame()
    {
        guiCamera = World.FindTagged("GuiCamera")?.Get<CameraView>();
        if (text is not null) text.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, UITextStringID);
    }

    /// <summary>Shows or hides the area for releasing a skill's stick. A hidden area is moved far away and keeps running.</summary>
    public void SetActive(bool active)
    {
        if (rootRect is null || isShown == active) return;
        isShown = active;
        // The hero may have fallen while the finger was here, and then no release is reported.
        InArea = false;
        rootRect.AnchoredPosition3D = active ? localPosition : WeaponGizmo.DummyPos;
        onVisible.Call(active);
    }

    public void OnWeaponJoystickDown(PointerEvent e) => Hover(e);
    public void OnWeaponJoystickMove(PointerEvent e) => Hover(e);

    public void OnWeaponJoystickUp(PointerEvent e, int slot)
    {
        if (IsOver(e)) DoOperation(slot);
        InArea = false;
    }

    /// <param name="state">0 if the finger is over the area for releasing the stick, above 0 if not.</param>
    public void OnChangeHoverState(float state)
    {
        if (image is not null) image.Sprite = state > 0 ? SpriteNormal : SpriteHover;
    }

    void Hover(PointerEvent e)
    {
        InArea = IsOver(e);
        OnChangeHoverState(InArea ? 0 : 1);
    }

    bool IsOver(PointerEvent e) =>
        rootRect is not null && Canvas.ToLocal(rootRect, e.Position, guiCamera) is { } point && rootRect.Rect.Contains(point);
}

/// <summary>Area of the screen that cancels the aimed skill when the skill's stick is released over it.</summary>
public sealed class CancelOperPanel : SkillOperationZone
{
    protected override int UITextStringID => 2810;

    public bool OnCancelArea => InArea;

    protected override void DoOperation(int slot) => DravUIManager.Instance.m_BattleMainUI.Live()?.CancelWeaponOper();
}

/// <summary>Area of the screen that removes a skill from the hero for good when the skill's stick is released over it.</summary>
public sealed class DetachSkillZone : SkillOperationZone
{
    protected override int UITextStringID => 2811;

    protected override void DoOperation(int slot) => DravUIManager.Instance.m_BattleMainUI.Live()?.MarkSkillDetachFlag(slot);
}
