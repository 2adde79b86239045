/*
 * Turns a long press on a buff icon into a description box, which is found by name below the
 * icon's grandparent. Pressing records the time, OnFrame places the box above the icon once the
 * hold exceeds the interval, and releasing, leaving or disabling moves it away. SkillBuffMonitor
 * sets BuffID when it fills the icon.
 */
using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>Describes a buff when its icon is held for a while.</summary>
public sealed class SkillBuffInformation : SceneComponent, IPointerDown, IPointerUp, IPointerExit
{
    const float BoxHeight = 100;

    static readonly Vec3 hidden = new(1e5f, 1e5f, 1e5f);

    [NotSaved] public int BuffID;

    /// <summary>Seconds for which a buff's icon must be held until its description appears.</summary>
    [Saved] float interval = 1.5f;

    SceneObject? SkillInfoObj;
    Text? Text_SkillInfo;
    Image? Text_SkillInfoImage;
    float recordTime;
    bool hadInvoke, isPointerDown;

    public override void OnFirstFrame()
    {
        SkillInfoObj = Placement.Parent?.Parent?.Find("SKillBuff-Infomation")?.Object;
        Text_SkillInfo = SkillInfoObj?.Placement.Find("Image/Text")?.Object.Get<Text>();
        Text_SkillInfoImage = SkillInfoObj?.Placement.Find("Image")?.Object.Get<Image>();
    }

    public override void OnFrame()
    {
        if (!isPointerDown || hadInvoke || Clock.GameTime - recordTime <= interval) return;
        // Set before the lookups, so a missing box or buff row is not tried again until the next
        // press.
        hadInvoke = true;
        if (SkillInfoObj.Live() is not { } box || Text_SkillInfo is null || BuffMgr.GetBuffInfo(BuffID) is not { } row) return;
        Text_SkillInfo.Content = StringMgr.GetStrByID(eStringTypeEnum.Skill, row.BuffDescID);
        Text_SkillInfoImage?.SetNativeSize();
        box.Placement.LocalPosition = Placement.LocalPosition + Vec3.Up * BoxHeight;
    }

    /// <summary>
    /// SkillBuffMonitor deactivates an icon when its buff ends, even during a press, so the hold
    /// must end here too.
    /// </summary>
    public override void OnDisabled() => End();

    public void OnPointerDown(PointerEvent e)
    {
        recordTime = Clock.GameTime;
        isPointerDown = true;
    }

    public void OnPointerUp(PointerEvent e) => End();
    public void OnPointerExit(PointerEvent e) => End();

    void End()
    {
        isPointerDown = hadInvoke = false;
        if (SkillInfoObj.Live() is { } box) box.Placement.LocalPosition = hidden;
    }
}
