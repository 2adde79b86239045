namespace DravGame;

/// <summary>
/// Monster generator that spawns one monster, always at the same point, whenever an object of the scene asks for it. Does not count its monsters.
/// </summary>
public sealed class TrigMonsterGenerator : MonsterGenerator
{
    bool trigGenerate;

    public override GeneratorType GetGeneratorType() => GeneratorType.Trig;

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        trigGenerate = false;
    }

    public void TrigGenerate() => trigGenerate = true;

    protected override void Generate(BattleEngine engine)
    {
        if (!trigGenerate) return;
        if (GetMonsterInfo(Now(engine)) is { } info)
        {
            CalculteSpawnPos(engine, VFixedPoint.Zero);
            GenerateCharacter(engine, info, SpawnPos, SpawnForward, this);
        }
        trigGenerate = false;
    }

    protected override void HandleGenerateMessage(BattleEngine engine) { }
}
