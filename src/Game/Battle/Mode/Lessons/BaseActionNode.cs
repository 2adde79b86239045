using System.Collections.Generic;

namespace DravGame;

public interface IActionNode
{
    /// <summary>True when the lesson step may begin.</summary>
    bool CheckCondition();

    /// <returns>True when the lesson step is done.</returns>
    bool Tick(VFixedPoint dt);
}

/// <summary>A condition that holds back the lesson step on the same object.</summary>
public interface ITrigger
{
    bool Check();
}

/// <summary>
/// A step of a lesson. Its scene object holds its settings. <see cref="GameLogicTeaching"/> begins the step, asks in every logic frame
/// whether the step is done, and ends it.
/// </summary>
public abstract class BaseActionNode : SceneComponent, IActionNode
{
    /// <summary>The hero of the player who takes the lesson.</summary>
    protected static Character? Learner => BattleEngine.Current is { } engine ? engine.GetPlayerCharacter(engine.MyPlayerIndex) : null;

    public abstract bool CheckCondition();
    public virtual void OnEnter() { }
    public abstract bool Tick(VFixedPoint dt);
    public virtual void OnExit() { }

    /// <summary>Counts a lesson step's delay down. True while some of the delay was left before this frame.</summary>
    protected static bool IsWaiting(ref float seconds, VFixedPoint dt)
    {
        if (seconds <= 0) return false;
        seconds -= dt.ToFloat;
        return true;
    }
}

/// <summary>A lesson step that waits for the trigger on its scene object, if there is one.</summary>
public abstract class ConditionActionNode : BaseActionNode
{
    public ITrigger? Trigger => Object.Get<ITrigger>();

    public override bool CheckCondition() => Trigger?.Check() ?? true;
}

/// <summary>A lesson step that is done as soon as it has begun.</summary>
public abstract class InstantActionNode : ConditionActionNode
{
    public override bool Tick(VFixedPoint dt) => true;
}

/// <summary>A lesson step that is done when a battle event has been raised since the step began.</summary>
public class EventMonitorActionNode : ConditionActionNode
{
    /// <summary>The battle event for which the lesson step waits, unless a derived class names others.</summary>
    public BattleEvent MessageType;

    bool isEventTriggered;

    /// <summary>The battle events for which a derived class waits instead of <see cref="MessageType"/>; null for none.</summary>
    protected virtual EventHandlers? Awaited => null;

    public override void OnEnter()
    {
        if (Awaited is { } known) known.Register();
        else BattleEngine.RegisterEvent(MessageType, OnMessage);
    }

    public override bool Tick(VFixedPoint dt) => isEventTriggered;

    public override void OnExit()
    {
        if (Awaited is { } known) known.Unregister();
        else BattleEngine.UnregisterEvent(MessageType, OnMessage);
    }

    protected void OnTrigger(bool isIt) => isEventTriggered |= isIt;
    void OnMessage(Message message) => OnTrigger(true);
}

/// <summary>A lesson step that is done as soon as one of its inner steps is done. The inner steps are asked whether they are done, but never begun.</summary>
public sealed class OrActionNode : ConditionActionNode
{
    public List<BaseActionNode> ActionNodes = [];

    public override bool Tick(VFixedPoint dt)
    {
        foreach (BaseActionNode node in ActionNodes)
            if (node.Tick(dt)) return true;
        return ActionNodes.Count == 0;
    }
}
