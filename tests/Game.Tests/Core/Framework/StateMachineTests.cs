using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Core.Framework;

public class StateMachineTests
{
    readonly List<string> calls = new();

    [Fact]
    public void EventsLeadFromStateToStateAndBack()
    {
        FsmState a = State("a"), b = State("b"), c = State("c");
        FsmEvent go = new(), unknown = new();
        var machine = new FsmManager(a, false);
        machine.AddTrans(go, new FsmTrans(b, c));
        machine.AddTrans(go, new FsmTrans(a, b, () => calls.Add("operation")));
        machine.AddTrans(go, new FsmTrans(a, c));
        calls.Clear();

        Assert.False(machine.OnEvent(unknown));
        Assert.True(machine.OnEvent(go));
        machine.OnGoBack();
        Assert.True(machine.IsStateActive(a));
        machine.OnGoBack();
        Assert.True(machine.OnEvent(go));
        Assert.False(machine.OnEvent(go));
        Assert.Equal(["-a", "operation", "+b", "-b", "+a", "-a", "+b", "-b", "+c"], calls);
    }

    [Fact]
    public void AStateThatIsSetDirectlyLeavesNothingToGoBackTo()
    {
        FsmState a = State("a"), everywhere = State("g");
        var machine = new FsmManager(State("start"), false);
        machine.SetGlobleState(everywhere);
        machine.SetCurrentState(a);
        machine.SetCurrentState(a);
        machine.OnGoBack();
        machine.OnExecute(VFixedPoint.One);

        Assert.Equal(["+start", "-start", "+a", "-a", "+a", "g1", "a1"], calls);
    }

    [Fact]
    public void AnEnterCallbackMaySendTheNextEvent()
    {
        FsmState a = State("a"), b = State("b"), c = State("c");
        FsmEvent go = new(), on = new();
        var machine = new FsmManager(a, false);
        machine.AddTrans(go, new FsmTrans(a, b));
        machine.AddTrans(on, new FsmTrans(b, c));
        b.Enter += () => machine.OnEvent(on);

        Assert.True(machine.OnEvent(go));
        Assert.True(machine.IsStateActive(c));
        Assert.Same(b, machine.GetPreviousState());
    }

    [Fact]
    public void AnExitCallbackHasTheLastWordOnTheNextState()
    {
        FsmState a = State("a"), b = State("b"), c = State("c");
        FsmEvent go = new(), end = new();
        var machine = new FsmManager(a, false);
        machine.AddTrans(go, new FsmTrans(a, b));
        machine.AddTrans(end, new FsmTrans(a, c));
        a.Exit += () => machine.OnEvent(end);
        calls.Clear();

        Assert.True(machine.OnEvent(go));
        Assert.Equal(["-a", "+c"], calls);
        Assert.True(machine.IsStateActive(c));
    }

    [Fact]
    public void NestedStatesEnterOutsideInAndLeaveInsideOut()
    {
        Nested root = new("a", calls), middle = new("b", calls), leaf = new("c", calls);
        root.AddAsDefaultChildState(1, middle);
        middle.AddAsDefaultChildState(2, leaf);

        root.EnterState(null);
        root.Update();
        root.SwitchChildState(7);
        root.LeaveState();

        Assert.Equal(["+a", "+b", "+c", "a", "b", "c", "-c", "-b", "-a"], calls);
        Assert.Equal(-1, root.CurrentChildStateID());
    }

    [Fact]
    public void AChildThatAsksForABrotherWhileEnteringStaysCurrent()
    {
        Nested root = new("root", calls), old = new("old", calls), asking = new("asking", calls), brother = new("brother", calls);
        root.AddChildState(0, old);
        root.AddChildState(1, asking);
        root.AddChildState(2, brother);
        root.SwitchChildState(0);
        asking.EnterStateOp = () => asking.GotoBrotherState(2);

        root.SwitchChildState(1);

        Assert.Equal(["+old", "-old", "+asking", "-old", "+brother"], calls);
        Assert.Equal(1, root.CurrentChildStateID());
        root.RemoveChildState(1);
        Assert.Equal(-1, root.CurrentChildStateID());
    }

    FsmState State(string name) => new(name)
    {
        Enter = () => calls.Add("+" + name),
        Exit = () => calls.Add("-" + name),
        Execute = step => calls.Add(name + step.ToInt),
    };

    sealed class Nested(string name, List<string> calls) : ExFsmState
    {
        protected override void OnEnterState(object? param) => calls.Add("+" + name);
        protected override void OnLeaveState() => calls.Add("-" + name);
        protected override void OnUpdate() => calls.Add(name);
    }
}
