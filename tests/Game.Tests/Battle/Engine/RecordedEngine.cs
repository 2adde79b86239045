using System;
using System.Collections.Generic;
using DravGame;

namespace Game.Tests.Battle;

/// <summary>Writes down which system was called when.</summary>
sealed class RecordedEngine : MatchEngine
{
    public readonly List<string> Calls = [];

    /// <summary>This system fails whenever it is called.</summary>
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
