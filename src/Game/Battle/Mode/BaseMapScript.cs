using System.Collections.Generic;
using ClientDataBase;

namespace DravGame;

/// <summary>
/// The rules of one match. Most of them are parts that each look after one thing; the mode itself decides when the match
/// is over and who has won.
/// </summary>
public abstract partial class BaseMapScript : BattleSystemBase
{
    readonly List<IGameLogic> gameplayScripts = [];
    int timeTotalCount, killTotalCount;

    /// <summary>0 while, or if, nobody has won.</summary>
    public int WinnerCamp;

    /// <summary>What made them win.</summary>
    public ResultReason Reason { get; protected set; }

    /// <summary>Who took the player out, where that decides his match.</summary>
    public Character? Victor { get; protected set; }

    public GameLogicCharacterSpawner SpawnLogic = null!;

    /// <summary>How heroes grow in this mode; null in modes without growth.</summary>
    public TableIOExpScriptable? TableInBattleExp { get; set; }

    public TableCharacterUltChargeScriptable? TableSkillCharge { get; set; }
    public TableMapUI? MapUIConfig { get; set; }

    /// <summary>For the author of the map.</summary>
    protected string SceneFile => $"scenes/{Engine.MapConfig?.LogicScene}.xml";

    /// <summary>The length of the match in seconds.</summary>
    public int TimeTotalCount => timeTotalCount;

    /// <summary>The kills that win it.</summary>
    public int KillTotalCount => killTotalCount;

    /// <summary>Exactly one hero has been killed by another so far.</summary>
    public bool IsFirstKill => GetLogicComponent<GameLogicKill>() is { m_TotalKillCount: 1 };

    /// <summary>What a camp has reached, as the result shows it; null where camps have no score.</summary>
    public virtual string? ScoreOf(int camp) => null;

    /// <summary>The place of a camp, the first being 0; below 0 without one.</summary>
    public virtual int PlaceOf(int camp) => camp == WinnerCamp ? 0 : 1;

    /// <summary>The place of a player where all fight against all; below 0 without one.</summary>
    public virtual int RankOf(int playerIndex) => -1;

    /// <summary>The place that all fight for now, or next.</summary>
    public virtual VInt3? Goal => null;

    /// <summary>What a computer hero should go for now; null where the points of the map say it.</summary>
    public virtual VInt3? GoalOf(Character hero) => Goal;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        (timeTotalCount, killTotalCount) = (engine.MapConfig?.EndTime ?? 0, engine.MapConfig?.KillCount ?? 0);
        MapUIConfig = TableMapUIScriptable.Get()?.GetData(engine.MapConfig?.MapMode ?? 0);
        TableInBattleExp = TableOfRule<TableIOExpScriptable>(GameConst.ExpTablePrefix);
        TableSkillCharge = TableOfRule<TableCharacterUltChargeScriptable>(GameConst.ChargeTablePrefix);
        this.CallSafely(static mode => mode.PrepareLook());
        CreateGameplays();
        for (int i = 0; i < gameplayScripts.Count; i++) gameplayScripts[i].CallSafely(static (rule, engine) => rule.OnInit(engine), engine);
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        // Some rules only show something: one that fails does not keep the others from their turn.
        for (int i = 0; i < gameplayScripts.Count; i++) gameplayScripts[i].CallSafely(static (rule, dt) => rule.OnUpdate(dt), dt);
        OnTick(dt);
    }

    public override void OnUpdateLate(VFixedPoint dt)
    {
        for (int i = 0; i < gameplayScripts.Count; i++) gameplayScripts[i].CallSafely(static (rule, dt) => rule.OnUpdateLate(dt), dt);
    }

    public override void OnDestroy()
    {
        BattleEvents.JoystickFreeMoveRecover.Trigger();
        for (int i = 0; i < gameplayScripts.Count; i++) gameplayScripts[i].CallSafely(static rule => rule.OnDestroy());
    }

    /// <summary>
    /// The rules that all modes share. Each hears of an event before those behind it. A mode calls this first and adds its own
    /// behind them.
    /// </summary>
    protected virtual void CreateGameplays()
    {
        Add(new GameLogicEnergyCharge());
        Add(new GameLogicKill());
        Add(new GameLogicInBattleAchieve());
        Add(new GameLogicInBattleTalents());
        Add(new AirDropEventHandler(Engine));
        Add(new GameLogicAudio());
        Add(new GameLogicDynamicSetting());
        Add(new BattleFirstTeach());
        if (Engine.MapConfig?.SneakBuffID is > 0 and int sneak) Add(new GameLogicSneak { SneakBuffId = sneak });
    }

    protected void Add(IGameLogic rule) => gameplayScripts.Add(rule);

    /// <summary>After the rules have had their turn.</summary>
    public abstract void OnTick(VFixedPoint dt);

    /// <summary>Asked once a frame, after everything else.</summary>
    public abstract bool CheckShouldBattleEnd();

    /// <summary>The first of the mode's rules that is a <typeparamref name="T"/>.</summary>
    public T? GetLogicComponent<T>() where T : class
    {
        for (int i = 0; i < gameplayScripts.Count; i++)
        {
            if (gameplayScripts[i] is T found) return found;
        }
        return null;
    }

    /// <summary>A hero at a growth level; null in modes without growth.</summary>
    public TableIOExp? GetExpTableItem(int characterId, int level) => GetExpTableItem(GameConst.GetCharacterGrowthKey(characterId, level));

    public TableIOExp? GetExpTableItem(int key) => TableInBattleExp?.GetData(key);

    public VInt3 GetCharacterSpawnPos(int camp, out VInt3 dir) => SpawnLogic.GetBirthPos(camp, out dir);
    public VInt3 GetCharacterRevivePos(Character character) => SpawnLogic.GetRespawnPos(character);

    public virtual bool IsCharacterCanRevive(Character character) => true;

    /// <summary>Seconds, by the character's level.</summary>
    public virtual VFixedPoint GetReviveWaitTime(Character? character)
    {
        if (character is null)
        {
            MDebug.LogError("Get Revive Time arg is null!");
            return VFixedPoint.Zero;
        }
        TableIOLootRatio? level = character.PropertyComp is { } growth ? TableIOLootRatioScriptable.Get()?.GetData(growth.IOLevel) : null;
        return MapUIConfig?.RespawnTimeRule switch
        {
            1 when level is not null => level.RespawnTime1,
            2 when level is not null => level.RespawnTime2,
            3 when level is not null => level.RespawnTime3,
            _ => VFixedPoint.Create(10),
        };
    }

    /// <summary>Whole seconds.</summary>
    public virtual int GetLeftTime() =>
        BattleEngine.Current is { } engine ? System.Math.Max(0, TimeTotalCount - (int)(engine.Dt * engine.Ticks).ToInt) : 0;

    /// <summary>Some tables exist once for each way in which modes give experience.</summary>
    T? TableOfRule<T>(string name) where T : ScriptableObjectBase =>
        ClientDataBaseManager.Get().GetOrCreateTable(name + (MapUIConfig?.ExpRule ?? 0)) as T;
}
