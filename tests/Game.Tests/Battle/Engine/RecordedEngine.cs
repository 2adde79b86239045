using System;
using System.Collections.Generic;
using DravGame;

namespace Game.Tests.Battle;

/// <summary>An engine that records the calls of its systems in their order.</summary>
sealed class RecordedEngine : MatchEngine
{
    public readonly List<string> Calls = [];

    /// <summary>Name of the system that throws at each call; null for none.</summary>
    public string? Broken;

    protected override IBattleSystem Exchange(IBattleSystem system) => new Recorder(this, system);

    sealed class Recorder(RecordedEngine engine, IBattleSystem system) : IBattleSystem
    {
        readonly string name = system.GetType().Name;

        public void OnInit(BattleEngine _)
        {
            system.OnInit(engine);
            Note("init");
        }

        public void OnUpdate(VFixedPoint dt) => Note("update");
        public void OnUpdateLate(VFixedPoint dt) => Note("late");
        public void OnDestroy() => Note("destroy");

        void Note(string call)
        {
            engine.Calls.Add($"{name} {call}");
            if (name == engine.Broken) throw new InvalidOperationException("broken");
        }
    }
}
