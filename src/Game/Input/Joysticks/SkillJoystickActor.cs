using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>Draws the button of a skill and converts presses to positions on it.</summary>
public abstract class SkillJoystickActor : SceneComponent
{
    /// <summary>A press on a skill's button. The skill is aimed along the vector from PressPosition to Position.</summary>
    public record struct ActorInputInfo(Vec2 PressPosition, Vec2 Position, bool InputValid);

    protected Character? MainChar { get; private set; }
    protected int SkillSlot { get; private set; }
    protected SkillCondition? SkillCond { get; private set; }

    /// <summary>Area within which the button can be pressed.</summary>
    protected RectPlacement? RootTrans { get; private set; }
    protected RectPlacement? RootCanvasTrans { get; private set; }

    /// <summary>Positions of the last press, drag or release on the skill's button.</summary>
    public ActorInputInfo InputInfo { get; private set; }

    /// <summary>Binds the button to a skill of the hero. Called before the first press.</summary>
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
