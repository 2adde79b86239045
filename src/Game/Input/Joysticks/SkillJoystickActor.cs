using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>The look of a skill's button, and where a press on it lies.</summary>
public abstract class SkillJoystickActor : SceneComponent
{
    /// <summary>The aim is what lies between the two.</summary>
    public record struct ActorInputInfo(Vec2 PressPosition, Vec2 Position, bool InputValid);

    protected Character? MainChar { get; private set; }
    protected int SkillSlot { get; private set; }
    protected SkillCondition? SkillCond { get; private set; }

    /// <summary>The range of the button, and what it stands on.</summary>
    protected RectPlacement? RootTrans { get; private set; }
    protected RectPlacement? RootCanvasTrans { get; private set; }

    /// <summary>Input of the last event.</summary>
    public ActorInputInfo InputInfo { get; private set; }

    /// <summary>Called before the first press.</summary>
    public virtual void Init(Character? mainChar, int skillSlot, RectPlacement? rootTrans)
    {
        MainChar = mainChar;
        SkillSlot = skillSlot;
        SkillCond = mainChar?.GetSkillBySlot(skillSlot);
        if (SkillCond is null) MDebug.LogError($"Skill Slot [{skillSlot}] is null!!");
        RootTrans = rootTrans;
        if (rootTrans is not null) RootCanvasTrans = rootTrans.Parent as RectPlacement;
    }

    public abstract void Reset();

    public void OnPointerDowner(PointerEvent e)
    {
        Take(e);
        OnPointerDownShow();
    }

    public void OnPointerDrag(PointerEvent e)
    {
        Take(e);
        OnDragShow();
    }

    public void OnPointerUp(PointerEvent e)
    {
        Take(e);
        OnPointerUpShow();
    }

    protected abstract void OnPointerDownShow();
    protected abstract void OnDragShow();
    protected abstract void OnPointerUpShow();

    protected virtual ActorInputInfo HandledEventData(PointerEvent e) => new(e.PressPosition, e.Position, true);

    void Take(PointerEvent e)
    {
        InputInfo = HandledEventData(e);
        MainChar?.Blackboard.SetData(Character.JoystickSpeed, (InputInfo.Position - InputInfo.PressPosition).Length);
    }
}
