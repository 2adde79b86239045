namespace DravGame;

/// <summary>Spawns one monster whenever something of the scene asks for it, always at the same point, and counts none.</summary>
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
