using System.Collections.Generic;
using ClientDataBase;

namespace DravGame;

/// <summary>
/// Base class of the modes, which hold the rules of one match. The mode itself decides when the match is over and who has won; most other rules are separate
/// objects that the mode creates, such as those for experience or loot.
/// </summary>
public abstract partial class BaseMapScript : BattleSystemBase
{
    readonly List<IGameLogic> gameplayScripts = [];
    int timeTotalCount, killTotalCount;

    /// <summary>Number of the camp that has won; 0 for none.</summary>
    public int WinnerCamp;

    /// <summary>What decided the match.</summary>
    public ResultReason Reason { get; protected set; }

    /// <summary>The character that killed this client's player, in modes where that ends the player's match; else null.</summary>
    public Character? Victor { get; protected set; }

    public GameLogicCharacterSpawner SpawnLogic = null!;

    /// <summary>Table of the growth of heroes in this mode; null in modes without growth.</summary>
    public TableIOExpScriptable? TableInBattleExp { get; set; }

    public TableCharacterUltChargeScriptable? TableSkillCharge { get; set; }
    public TableMapUI? MapUIConfig { get; set; }

    /// <summary>Path of the map's scene file, for messages to the author of the map.</summary>
    protected string SceneFile => $"scenes/{Engine.MapConfig?.LogicScene}.xml";

    /// <summary>Length of the match in seconds.</summary>
    public int TimeTotalCount => timeTotalCount;

    /// <summary>Number of kills that wins the match.</summary>
    public int KillTotalCount => killTotalCount;

    /// <summary>True when exactly one hero has been killed by another hero so far.</summary>
    public bool IsFirstKill => GetLogicComponent<GameLogicKill>() is { m_TotalKillCount: 1 };

    /// <summary>Returns the score of a camp as the result shows it; null in modes where camps have no score.</summary>
    public virtual string? ScoreOf(int camp) => null;

    /// <summary>Returns the rank of a camp, counted from 0; below 0 for none.</summary>
    public virtual int PlaceOf(int camp) => camp == WinnerCamp ? 0 : 1;

    /// <summary>Returns the rank of a player in modes where each hero fights alone, counted from 1; below 0 for none.</summary>
    public virtual int RankOf(int playerIndex) => -1;

    /// <summary>The position that all camps fight for now or next; null for none.</summary>
    public virtual VInt3? Goal => null;

    /// <summary>Returns the position to which a computer hero should go now; null when the hero picks one of the points that the map lists.</summary>
    public virtual VInt3? GoalOf(Character hero) => Goal;

    /// <summary>
    /// Returns the nearest position of the area that a computer hero must not leave now, even in a fight: its own position when it is inside. Null when the
    /// hero may go anywhere.
    /// </summary>
    public virtual VInt3? PostOf(Character hero) => null;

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
        // Some rules only show something: an exception in one rule must not stop the others.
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
    /// Adds the rules that all modes share. Rules receive events in the order in which they were added. A mode that overrides this
    /// method calls it first and then adds its own rules.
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

    /// <summary>Called once a logic frame, after the update of the rules.</summary>
    public abstract void OnTick(VFixedPoint dt);

    /// <summary>Returns whether the match is over. Called at the end of each logic frame.</summary>
    public abstract bool CheckShouldBattleEnd();

    /// <summary>Returns the mode's first rule of type <typeparamref name="T"/>; null for none.</summary>
    public T? GetLogicComponent<T>() where T : class
    {
        for (int i = 0; i < gameplayScripts.Count; i++)
        {
            if (gameplayScripts[i] is T found) return found;
        }
        return null;
    }

    /// <summary>Returns the table row of a hero at a growth level; null in modes without growth.</summary>
    public TableIOExp? GetExpTableItem(int characterId, int level) => GetExpTableItem(GameConst.GetCharacterGrowthKey(characterId, level));

    public TableIOExp? GetExpTableItem(int key) => TableInBattleExp?.GetData(key);

    public VInt3 GetCharacterSpawnPos(int camp, out VInt3 dir) => SpawnLogic.GetBirthPos(camp, out dir);
    public VInt3 GetCharacterRevivePos(Character character) => SpawnLogic.GetRespawnPos(character);

    public virtual bool IsCharacterCanRevive(Character character) => true;

    /// <summary>Returns the seconds until a dead character is revived, which depend on its level.</summary>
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

    /// <summary>Returns the whole seconds that are left of the match.</summary>
    public virtual int GetLeftTime() =>
        BattleEngine.Current is { } engine ? System.Math.Max(0, TimeTotalCount - (int)(engine.Dt * engine.Ticks).ToInt) : 0;

    /// <summary>Returns the table for the map's experience rule. Its full name is <paramref name="name"/> followed by the number of the rule.</summary>
    T? TableOfRule<T>(string name) where T : ScriptableObjectBase =>
        ClientDataBaseManager.Get().GetOrCreateTable(name + (MapUIConfig?.ExpRule ?? 0)) as T;
}
