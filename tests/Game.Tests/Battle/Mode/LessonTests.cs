using System;
using System.Collections.Generic;
using DravGame;
using DravNet;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Net;
using Kessbar;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>Each shipped lesson, played to its end by actions that do what its current step asks for.</summary>
public sealed class LessonTests : IDisposable
{
    const int Second = 15;

    readonly Match match = new();

    Character Hero => Heroes.Of(match, 0);

    public void Dispose() => match.Dispose();

    [Fact]
    public void ANewcomerLearnsToWalkToFireAndToThrow() => Play(10, LevelMode.Teaching, seconds: 120, new()
    {
        ["Hello"] = () =>
        {
            NewbieTutorialUI.instance!.CloseChat();
            match.Walk(0, VInt3.forward);
        },
        ["In the ring"] = () => Hero.SetPosition(MapOf.At(-16.5f, 5)),
        ["In room 2"] = () => Hero.SetPosition(MapOf.At(-7, 0)),
        ["Fires"] = () => Fire(1),
        // From close beside the targets: rounding moves such an aim most, and one of them only minds hits on the head.
        ["Both"] = () => Fire(1, MapOf.At(1.3f, 1.1f)),
        ["In room 3"] = () => Hero.SetPosition(MapOf.At(7, 0)),
        ["Throw"] = () => Throw(MapOf.At(10.6f, 0)),
        ["In room 4"] = () => Hero.SetPosition(MapOf.At(18, 0)),
        ["Partner"] = () => Fire(1),
        ["Duel"] = () => Fire(1),
    }, 20006);

    [Fact]
    public void TheGrowthLessonEndsWithTheLead()
    {
        int framesOnRoad = 0;
        Play(11, LevelMode.IO, seconds: 200, new()
        {
            // The rival stands beside the road from the start, but cannot be beaten before it is his turn.
            ["Gather"] = () =>
            {
                if (match.Engine.Ticks < 10 * Second) Fire(1);
                else Gather();
            },
            // The hero crosses the road straight ahead, as the arrow points.
            ["On the road"] = () => Hero.SetPosition(MapOf.At(0, framesOnRoad++ < 5 ? 15 : 6)),
            ["On the hill"] = () => Hero.SetPosition(new VInt3(new Vec3(0, 1.2f, 0))),
            ["Rival"] = () =>
            {
                Assert.True(Heroes.Of(match, 1).Alive);
                Gather();
            },
            ["Talent"] = static () => BattleEvents.BuffSelect.Trigger(null!, 0),
        }, 1, 20102);
    }

    [Fact]
    public void TheTeamLessonEndsWhenThePointIsHeld() => Play(12, LevelMode.Team, seconds: 200, new()
    {
        ["Take it"] = () => Hero.SetPosition(VInt3.zero),
        ["Hold it"] = () => Hero.SetPosition(VInt3.zero),
        ["Ultimate"] = () => match.Use(0, 4, match.Engine.Ticks % 4 == 0 ? InputType.Up : InputType.Drag, MapOf.At(6.4f, 0) - Hero.Position),
        ["Keep it"] = () => Fire(1),
    }, 1, 20102, 20102, 20103, 20103, 20103);

    [Fact]
    public void TheLessonOfSurvivalEndsWithTheLearnerAlone() => Play(13, LevelMode.Survival, seconds: 60, new()
    {
        ["Gate"] = () => Hero.SetPosition(MapOf.At(46.3f, 46.3f)),
        ["In the house"] = () => Hero.SetPosition(MapOf.At(14, 12)),
        ["Find"] = PickUp,
        ["Use"] = () => match.Engine.BuffMgr.AddBuff(null, Hero, 30102, 0, false),
        ["What comes"] = static () => MessageManager.DispatchMessage(MessageLocal.NoviceTeachingPanelClose),
        // The learner waits in the house until the rival comes and hits, long before the storm does.
        ["Last one"] = () =>
        {
            if (Hero.HpPercent < VFixedPoint.One) Fire(1);
        },
    }, 1, 20104);

    [Fact]
    public void AHeroIsTriedOnEveryKindOfTarget() => Play(14, LevelMode.Teaching, seconds: 120, new()
    {
        ["Read"] = static () => Click("Root-UI/Canvas-MainUI/MenuBar/Canvas-Menu-Bar-Normal/Hero"),
        ["Far one"] = () => Fire(1),
        ["Crowd"] = () => Fire(1),
        ["Runner"] = () => Fire(1),
        ["Enough"] = static () => Click("Enough/Key"),
    }, 1);

    static void Click(string key) => World.Find(key)?.Get<Button>()?.OnClick.Call();

    void Gather()
    {
        foreach (Item item in match.Engine.ItemMgr.GetItemList())
        {
            Hero.SetPosition(item.Pos);
            return;
        }
    }

    /// <param name="hands">By name of a step: what the player does in each of its frames.</param>
    void Play(int map, LevelMode mode, int seconds, Dictionary<string, Action> hands, params int[] heroes)
    {
        match.OnMap(map);
        (match.Setup.Type, match.Setup.Mode) = (LevelType.Teaching, mode);
        for (int i = 0; i < heroes.Length; i++) match.Add(heroes[i], camp: i < (heroes.Length + 1) / 2 ? 1 : 2);
        match.Start(withScene: true);
        match.Run.Frames(3);
        var (scripts, server) = (new ScriptCalls(), new GameServer());
        (Util.Host, NetManager.Instance.tcp) = (scripts, server);
        var lesson = match.Engine.MapScript.GetLogicComponent<GameLogicTeaching>()!;
        Assert.True(lesson.MaxStep > 5);
        for (int frame = 0; match.Engine.State != BattleEngine.EState.End; frame++)
        {
            Assert.True(frame < seconds * Second, $"The lesson waits at {lesson.Current?.Name}, step {lesson.CurrentStep}");
            if (hands.TryGetValue(lesson.Current?.Name ?? "", out Action? act)) act();
            match.Step();
            match.Run.Frames(4);
        }
        Assert.True(lesson.IsFinished);
        // The server rewards the lessons of modes and heroes when it hears of their end.
        Assert.Equal((mode != LevelMode.Teaching, map == 14), (scripts.Lines.Contains($"ProtoConst.SendFinishTeaching({(int)mode})"),
            server.Asked.Exists(static report => report.Code == OpCode.REQ_CLIENT_AUTHORITY_TOS)));
    }

    void Fire(int slot) => Fire(slot, MapOf.At(4, 0));

    /// <summary>Fires at the first living enemy.</summary>
    /// <param name="way">The way from the hero to the enemy.</param>
    void Fire(int slot, VInt3 way)
    {
        foreach (Character target in match.Engine.GetCharacters(CharacterType.All))
        {
            if (target.Camp == Hero.Camp || !target.Alive) continue;
            Hero.SetPosition(target.Position - way);
            match.Use(0, slot, InputType.Drag, target.Position - Hero.Position);
            return;
        }
    }

    void PickUp()
    {
        Item near = match.Engine.ItemMgr.GetItemList()[0];
        Hero.SetPosition(near.Pos);
        match.Command(0, FrameCommands.StartPickItem(near.UniqueId));
    }

    void Throw(VInt3 goal)
    {
        Hero.SetPosition(goal - new VInt3(6, 0, 0));
        match.Use(0, 2, match.Engine.Ticks % 4 == 0 ? InputType.Up : InputType.Drag, new VInt3(6, 0, 0));
    }
}
