using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class BattleEngineTests
{
    static readonly string[] systems =
    [
        "FixedTimerMgr", "CharacterManager", "SceneDataMgr", "VisionManager", "SkillSystem", "BuffMgr", "BattleStats", "ItemMgr",
        "AIManager", "BtAIManager", "EmptyMapScript", "ManualPhysicsUpdate", "BattleProcess",
    ];

    /// <summary>A frame can be cut in two, and the second part run later. The order of the systems must not depend on the cut.</summary>
    [Theory]
    [InlineData(0, true), InlineData(4, false), InlineData(4, true), InlineData(99, true)]
    public void SystemsKeepTheirOrderWhereverTheFrameIsCut(int cut, bool isSplit)
    {
        using var match = new Match(false);
        TableConstantScriptable.Use(new TableConstant { ID = 95, Value = VFixedPoint.Create(cut) });
        var engine = new RecordedEngine();
        match.Start(engine);
        Assert.Equal(systems.Select(system => system + " init"), engine.Calls);
        engine.Calls.Clear();

        engine.Tick(new FrameOpers(), isSplit, 1);
        Assert.Equal(isSplit ? Math.Min(cut, systems.Length) : 2 * systems.Length, engine.Calls.Count);
        Assert.Equal(isSplit, engine.TickLate());
        Assert.Equal([.. systems.Select(system => system + " update"), .. systems.Select(system => system + " late")], engine.Calls);
        Assert.Equal(1, engine.Ticks);
    }

    [Fact]
    public void CommandsRunBeforeCharactersAndCharactersGetTheirPlayersOperations()
    {
        using var match = new Match(false).AddSeats(3);
        var calls = new List<string>();
        var last = new Probe(calls) { Type = CharacterType.Monster, CharacterIndex = 9, PlayerIndex = 2 };
        match.Run.Expect("Player Oper index is out of range.");
        match.Start();
        match.Engine.CharacterMgr.GetCharacterChain(CharacterType.All).Head =
            new Probe(calls) { Type = CharacterType.Player, CharacterIndex = 7, PlayerIndex = 2, NextCharacter = last };
        BattleEvents.PlayerNegativeAFK.Register(player => calls.Add("idle " + player));

        foreach (int player in (int[])[2, 0, 3, -1, 2]) match.Command(player, FrameOpCode.NegativeBattle);
        match.Step(2);
        Assert.Equal(["idle 0", "idle 2", "idle 2", "7 gets 2", "9 gets nothing", "7 gets 0", "9 gets nothing"], calls);
        Assert.Equal(2, match.Run.Log.Count(line => line.Contains("IndexOutOfRangeException: Player Oper index is out of range.")));
    }

    [Fact]
    public void AFailingSystemDoesNotStopTheFrame()
    {
        using var match = new Match(false).AddSeats(1);
        var engine = new RecordedEngine { Broken = "FixedTimerMgr" };
        match.Run.Expect("broken");
        match.Start(engine);
        var calls = new List<string>();
        engine.CharacterMgr.GetCharacterChain(CharacterType.All).Head =
            new Probe(calls) { Fails = true, NextCharacter = new Probe(calls) { CharacterIndex = 1 } };
        BattleEvents.PlayerNegativeAFK.Register(_ => throw new InvalidOperationException("broken"));

        match.Command(0, FrameOpCode.NegativeBattle);
        match.Step();
        Assert.Equal(["0 gets nothing", "1 gets nothing"], calls);
        Assert.Equal("BattleProcess late", engine.Calls[^1]);
        Assert.Equal(1, engine.Ticks);
        // The broken system fails when it is made and in each half of the frame; the command and the character fail once each.
        Assert.Equal(5, match.Run.Log.Count(line => line.Contains("broken")));
    }

    [Theory]
    [InlineData(false, false, false), InlineData(true, false, true), InlineData(false, true, true)]
    public void TheEndIsToldOnceAndTimeStops(bool isAbort, bool isTraining, bool asAborted)
    {
        using var match = new Match(false);
        match.Setup.IsTrainLevel = isTraining;
        var ends = new List<bool>();
        MessageManager.RegistMessage(MessageLocal.BattleFinished, message => ends.Add(message.GetParam<bool>(0)));
        var rules = new Rules();
        match.Start(new MatchEngine { Rules = rules });
        if (isAbort) match.Engine.Exit(true);
        rules.IsOver = true;
        match.Step(3);
        Assert.Equal([asAborted], ends);
        Assert.Equal((isAbort ? 0 : 1, BattleEngine.EState.End), (match.Engine.Ticks, match.Engine.State));

        BattleEngine.Destroy();
        Assert.Null(BattleEngine.Current);
        Assert.Single(ends);
    }

    [Fact]
    public void TheVerifyKeyCoversHealthPositionsAndTheRandomSeed()
    {
        using var match = new Match().Add(hero: 4, camp: 1).Add(hero: 19, camp: 2).Start();
        BattleEngine engine = match.Engine;
        Character hero = engine.GetPlayerCharacter(1)!;
        int key = engine.GetVerifyKey();
        hero.Position += new VInt3(VFixedPoint.FromBinary(1), VFixedPoint.FromBinary(20), VFixedPoint.FromBinary(-300));
        Assert.Equal(key - 279, engine.GetVerifyKey());
        hero.CurrHP -= VFixedPoint.Create(7);
        Assert.Equal(key - 286, engine.GetVerifyKey());
        int seed = (int)engine.RandomGenerator.Seed;
        engine.RandomGenerator.GetNextRandom();
        Assert.Equal(key - 286 + (int)engine.RandomGenerator.Seed - seed, engine.GetVerifyKey());
    }

    sealed class Rules : EmptyMapScript
    {
        public bool IsOver;

        public override bool CheckShouldBattleEnd() => IsOver;
    }

    sealed class Probe(List<string> calls) : Character
    {
        public bool Fails;

        public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
        {
            calls.Add($"{CharacterIndex} gets {operList?.Count.ToString() ?? "nothing"}");
            if (Fails) throw new InvalidOperationException("broken");
        }
    }
}
