using DravGame;

namespace Benchmarks.Matches;

/// <summary>Runs a match without anything visible. Some modes apply their rules only with a visible scene, so they are told that there is one.</summary>
sealed class QuietEngine : BattleEngine
{
    protected override void AddSubSystem(IBattleSystem? system) =>
        base.AddSubSystem(system is BaseMapScript and not IoMode and var rules ? new SeenRules(rules) : system);

    sealed class SeenRules(BaseMapScript rules) : IBattleSystem
    {
        public void OnInit(BattleEngine engine) => rules.OnInit(engine);

        public void OnUpdate(VFixedPoint dt)
        {
            rules.Engine.RunWithScene = true;
            rules.OnUpdate(dt);
            rules.Engine.RunWithScene = false;
        }

        public void OnUpdateLate(VFixedPoint dt) => rules.OnUpdateLate(dt);
        public void OnDestroy() => rules.OnDestroy();
    }
}
