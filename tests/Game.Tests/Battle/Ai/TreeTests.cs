using System;
using System.Collections.Generic;
using System.Xml.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Ai;

/// <summary>The language in which behaviour trees and state machines are written.</summary>
public sealed class TreeTests
{
    /// <summary>Records the calls that a tree makes, and returns <see cref="Answer"/> to each.</summary>
    sealed class Thinker : TreeAgent
    {
        public readonly List<string> Calls = [];
        public TreeStatus Answer = TreeStatus.Running;
        public Character? Friend;
        public int Health = 10, Draws;

        public TreeStatus Walk(VInt3 to, VFixedPoint speed) => Note($"Walk {to.x} {speed}");
        public TreeStatus Go(int number) => Note("Go " + number);
        public TreeStatus Fight(Character foe) => Note("Fight");
        public void Say(string text) => Note("Say " + text);
        public void Shout(eItemType what) => Note("Shout " + what);
        public int Draw() => ++Draws;
        public VInt3 Place() => new(++Draws, 0, 0);
        public bool Ask(int number) => Note("Ask " + number) != TreeStatus.Invalid && number > 0;

        TreeStatus Note(string call)
        {
            Calls.Add(call);
            return Answer;
        }
    }

    readonly Thinker agent = new();
    int frame;

    /// <summary>The rows hold: a condition, its result, and the calls that it makes. In the second row Ask(0) fails, so Ask(1) is not called.</summary>
    [Theory]
    [InlineData("Health above 5 and not (Health is 11 or Friend)", true)]
    [InlineData("Ask(0) and Ask(1) or Ask(2)", true, "Ask 0", "Ask 2")]
    [InlineData("Ask(3) or Ask(4)", true, "Ask 3")]
    [InlineData("Health below 9.5 or Go(-1)", true, "Go -1")]
    [InlineData("Shout(HpBag) and Friend", false, "Shout HpBag")]
    [InlineData("Say(not here, or there) and Health", true, "Say not here, or there")]
    public void ConditionsStopAsSoonAsTheyAreDecided(string condition, bool holds, params string[] asked)
    {
        TreeRun run = Read($"<do if=\"{condition}\" call=\"Shout(Rune)\"/>");
        Assert.Equal(holds ? TreeStatus.Success : TreeStatus.Failure, run.Step(0));
        Assert.Equal(holds ? [.. asked, "Shout Rune"] : asked, agent.Calls);
    }

    [Fact]
    public void AHigherRowInterruptsAndWhatWasBrokenOffBeginsAnew()
    {
        TreeRun run = Read("""
            <first>
              <do if="Health below 5" call="Go(1)"/>
              <all when="Health above 7"><do call="Shout(HpBag)"/><do call="Walk(Place, 0.5)"/></all>
              <do call="Go(2)"/>
            </first>
            """);
        Assert.Equal(["Shout HpBag", "Walk 1 0.5"], CallsOfStep(run));
        agent.Health = 6; // Too little to begin a walk, but the running one goes on to the same place.
        Assert.Equal(["Walk 1 0.5"], CallsOfStep(run));
        agent.Health = 4;
        Assert.Equal(["Go 1"], CallsOfStep(run));
        agent.Health = 6;
        Assert.Equal(["Go 2"], CallsOfStep(run));
        agent.Health = 8;
        Assert.Equal(["Shout HpBag", "Walk 2 0.5"], CallsOfStep(run));
        frame++; // The agent is dead for a frame and does not think.
        Assert.Equal(["Shout HpBag", "Walk 3 0.5"], CallsOfStep(run));
    }

    [Fact]
    public void KeptValuesAreDrawnOnceAMatchOrOnceALife()
    {
        TreeRun run = Read("""
            <tree>
              <keep name="always" value="Draw"/><keep name="now" value="Draw" each="life"/>
              <all><do call="Go(always)"/><do call="Go(now)"/></all>
            </tree>
            """);
        agent.Answer = TreeStatus.Success;
        Assert.Equal(["Go 1", "Go 2"], CallsOfStep(run));
        Assert.Equal(["Go 1", "Go 2"], CallsOfStep(run));
        frame += 3;
        Assert.Equal(["Go 1", "Go 3"], CallsOfStep(run));
    }

    [Fact]
    public void ANullArgumentSkipsTheCall()
    {
        TreeRun run = Read("""<first><do call="Fight(Friend)"/><do call="Go(1)"/></first>""");
        Assert.Equal(["Go 1"], CallsOfStep(run));
    }

    [Fact]
    public void AMachineLeavesItsStateByTheFirstWayThatIsOpen()
    {
        TreeRun run = Read("""
            <machine>
              <state name="Rest" enter="Go(1)" update="Go(2)" exit="Go(3)">
                <to state="Work" when="Health below 5" do="Go(4)"/><to state="Rest" when="Health below 8"/>
              </state>
              <state name="Work" enter="Go(5)" update="Go(6)"/>
            </machine>
            """);
        Assert.Equal(["Go 1", "Go 2"], CallsOfStep(run));
        Assert.Equal(["Go 2"], CallsOfStep(run));
        agent.Health = 4;
        Assert.Equal(["Go 2", "Go 3", "Go 4", "Go 5"], CallsOfStep(run));
        Assert.Equal(["Go 6"], CallsOfStep(run));
    }

    [Theory]
    [InlineData("""<do call="Fly"/>""", "Thinker has no Fly")]
    [InlineData("""<do call="Go(Place)"/>""", "is not of type Int32")]
    [InlineData("""<do call="Go(1"/>""", "lacks a \")\"")]
    [InlineData("""<do if="Ask(1) Ask(2)" call="Go(1)"/>""", "has an unexpected \"Ask\"")]
    [InlineData("""<maybe/>""", "<maybe> is not a node")]
    [InlineData("""<do wen="Ask(1)" call="Go(1)"/>""", "<do> cannot have \"wen\", only call, if, when")]
    [InlineData("""<tree><keep name="nerve" value="Health" each="live"/><first/></tree>""", "\"each\" can only be \"life\"")]
    [InlineData("""<machine><state name="Rest"/><stat name="Work"/></machine>""", "<stat> is not a node")]
    [InlineData("<all>\n<do call=\"Go(1)\"/>\n<do call=\"Fly\"/>\n</all>", "3: Thinker has no Fly")]
    public void SenselessTreesAreRefused(string file, string complaint) =>
        Assert.Contains(complaint, Assert.Throws<FormatException>(() => Read(file)).Message);

    TreeRun Read(string file) => new(TreeReader.Read(XElement.Parse(file, LoadOptions.SetLineInfo), typeof(Thinker)), agent);

    string[] CallsOfStep(TreeRun run)
    {
        agent.Calls.Clear();
        run.Step(frame++);
        return [.. agent.Calls];
    }
}
