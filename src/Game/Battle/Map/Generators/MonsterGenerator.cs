using System.Collections.Generic;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Base class of monster generators, which spawn monsters and count the living ones. A generator whose object is switched off before its first frame spawns
/// nothing, because it looks up its monsters in that frame.
/// </summary>
public abstract partial class MonsterGenerator : PlaceableObject
{
    public enum GeneratorType { FixedTime, Respawn, Survival, Trig }

    /// <summary>ID of the monster generator, unique on its map.</summary>
    public uint Id;

    public bool IsEnable = true;

    /// <summary>Largest number of the generator's monsters that are alive at one time.</summary>
    public int MaxCount;

    /// <summary>Seconds after which a monster disappears; 0 for never.</summary>
    public float LifeTime;

    /// <summary>IDs of rows in the monster table. The first row whose end time has not passed is used.</summary>
    public int[] InfoIds = [];

    public int Camp;
    public bool IsShowTip;
    public int TipStringId;

    /// <summary>Seconds before a monster appears at which it is announced.</summary>
    public int PresetTime;

    /// <summary>ID of the text that is shown when a monster's time has run out; below 1 for none.</summary>
    public int LifeEndTipStringId;

    /// <summary>Seconds for which the text about a monster's end is shown.</summary>
    public float LifeEndTipTime;

    public bool IsShowIcon;

    /// <summary>Spawn points, one of which is chosen at random for each spawn. Without any, monsters appear at the generator itself.</summary>
    public Placement?[] SpawnTrans = [];

    // Whether the small map shows an icon for the generator, and a countdown to its next monster.
    public bool isShowSmallMapIcon = true, isShowCountDownTime = true;
    public Sprite? smallMapIcom, mosterDieIcon;
    public Colour smallMapIcomColor = Colour.White, monsterDieColor = Colour.White;

    public bool IsPlaySpawnFx = true;
    public Config_AI_Type CfgAIType = Config_AI_Type.None;
    public List<PatrolInfo> PatrolPoint = [];
    public string MonsterName = "";

    readonly List<MonsterGeneratorInfo> infos = [];

    public BattleEngine Engine { get; private set; } = null!;

    /// <summary>Monsters that the generator has spawned and still counts.</summary>
    public List<Character> MonsterList { get; } = [];

    public int MonsterCount => MonsterList.Count;

    /// <summary>True when the point for the next spawn has been chosen: the announcement and the monster must be at the same place.</summary>
    protected bool SpawnFlag { get; set; }

    public VInt3 SpawnPos { get; protected set; }
    public VInt3 SpawnForward { get; protected set; }

    /// <summary>Returns the place at which the small map shows the generator.</summary>
    public virtual VInt3 GetCurEffectPos() => new(Placement.Position);

    public override void OnFirstFrame()
    {
        MonsterList.Clear();
        infos.Clear();
        foreach (int id in InfoIds)
        {
            if (MonsterGeneratorInfoHelper.Instance.GetInfo(id) is { } info) infos.Add(info);
        }
        SpawnFlag = false;
        SpawnAt(Placement);
    }

    public virtual void Init(BattleEngine engine)
    {
        Engine = engine;
        foreach (MonsterGeneratorInfo info in infos) info.CallSafely(static info => Character.Preload(info.CharacterId, 1, 0));
    }

    public virtual void Tick(VFixedPoint dt)
    {
        if (BattleEngine.Current is not { } engine) return;
        for (int i = MonsterList.Count - 1; i >= 0; i--)
        {
            Character monster = MonsterList[i];
            if (!monster.Alive) MonsterList.RemoveAt(i);
            else if (monster.GetBuffState<DepositMoveState>(CharacterStateType.DepositMove) is { IsActive: true } push)
                monster.SetPosition(monster.Position + push.DepositVelocity * dt);
        }
        Generate(engine);
    }

    /// <param name="delayTime">Seconds until the next monster appears.</param>
    public virtual void CalculteSpawnPos(BattleEngine engine, VFixedPoint delayTime)
    {
        if (SpawnFlag || SpawnTrans is not { Length: > 0 }) return;
        if (SpawnTrans[engine.RandomGenerator.Range(0, SpawnTrans.Length)].Live() is { } point) SpawnAt(point);
        SpawnFlag = true;
    }

    /// <summary>Called when the match ends.</summary>
    public virtual void OnDestroy() { }

    public abstract GeneratorType GetGeneratorType();
    protected abstract void Generate(BattleEngine engine);
    protected abstract void HandleGenerateMessage(BattleEngine engine);

    /// <summary>Returns the monster to spawn at a match time in seconds; null for none.</summary>
    public MonsterGeneratorInfo? GetMonsterInfo(VFixedPoint time)
    {
        for (int i = 0; i < infos.Count; i++)
        {
            if (infos[i].EndTime > time) return infos[i];
        }
        return null;
    }

    protected static VFixedPoint Now(BattleEngine engine) => engine.Dt * engine.Ticks;

    protected static long TicksOf(VFixedPoint dt, int seconds) => (VFixedPoint.One / dt * seconds).ToInt;

    protected void SpawnListed(BattleEngine engine, MonsterGeneratorInfo info)
    {
        if (GenerateCharacter(engine, info, SpawnPos, SpawnForward, this) is { } monster) MonsterList.Add(monster);
        else MDebug.LogError("Generator Character Error By MonsterLevelID: " + info.Id);
    }

    /// <param name="wait">Ticks until the next monster appears.</param>
    protected void Announce(BattleEngine engine, long wait)
    {
        VFixedPoint timeLeft = engine.Dt * (int)wait;
        CalculteSpawnPos(engine, timeLeft);
        int character = GetMonsterInfo(engine.Dt * (int)(engine.Ticks + wait))?.CharacterId ?? -1;
        BattleEvents.CountDownMonsterGenerate.Trigger(timeLeft.ToFloat, TipStringId, this, character, SpawnPos);
    }

    protected void SpawnAt(Placement point)
    {
        SpawnPos = new VInt3(point.Position);
        SpawnForward = new VInt3(point.Forward);
    }
}

public enum Config_AI_Type { NormalStateAI, PatrolStateAI, None }
