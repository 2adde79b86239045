using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// A skill's button that shows a ring with a knob under the finger, within a range in the lower right of the screen. Positions are
/// measured from that corner.
/// </summary>
public sealed class SkillJoystickActorRangeKnob : SkillJoystickActor
{
    public RectPlacement CircleTrans = null!, KnobTrans = null!;
    public Image KnobImage = null!;

    /// <summary>Pictures of the knob: the first for automatic skills, the second for all others.</summary>
    public Sprite[] KnobSprites = [];

    Vec3 initCenterAnchor;

    public override void OnCreated() => initCenterAnchor = CircleTrans.AnchoredPosition3D;

    public override void Init(Character? mainChar, int skillSlot, RectPlacement? rootTrans)
    {
        base.Init(mainChar, skillSlot, rootTrans);
        if (SkillCond is not null) KnobImage.Sprite = KnobSprites[SkillCond.IsAutomatic() ? 0 : 1];
    }

    public override void Reset()
    {
        CircleTrans.AnchoredPosition3D = initCenterAnchor;
        KnobTrans.AnchoredPosition3D = Vec3.Zero;
    }

    protected override void OnPointerDownShow()
    {
        CircleTrans.AnchoredPosition = InputInfo.PressPosition;
        KnobTrans.AnchoredPosition = InputInfo.Position - InputInfo.PressPosition;
    }

    protected override void OnDragShow() => OnPointerDownShow();
    protected override void OnPointerUpShow() => Reset();

    /// <summary>
    /// Converts a press to positions on the skill's button. The knob stays where the press began, within the button's range; the ring moves with the finger
    /// until its edge meets the knob.
    /// </summary>
    protected override ActorInputInfo HandledEventData(PointerEvent e)
    {
        Vec2 centre = ClampCirclePoint(e.PressPosition);
        Vec2 knob = (ConvertScreenToAnchor(e.Position) - centre).AtMost((CircleTrans.Rect.Width - KnobTrans.Rect.Width) * 0.5f);
        return new ActorInputInfo(centre + knob, centre, true);
    }

    /// <summary>Converts a pixel to a position for the ring of a skill's button, moved inward until the whole ring lies in the button's range.</summary>
    Vec2 ClampCirclePoint(Vec2 pixels)
    {
        Vec2 half = CircleTrans.Rect.Size * 0.5f, range = RootTrans!.Rect.Size;
        return ConvertScreenToAnchor(pixels).Within(new Vec2(half.X - range.X, half.Y), new Vec2(-half.X, range.Y - half.Y));
    }

    Vec2 ConvertScreenToAnchor(Vec2 pixels)
    {
        Rect canvas = RootCanvasTrans!.Rect;
        return new Vec2(canvas.Width * ((pixels.X - Screen.Width) / Screen.Width), canvas.Height * (pixels.Y / Screen.Height));
    }
}
