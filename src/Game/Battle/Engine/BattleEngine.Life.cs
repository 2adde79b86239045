using System;
using System.Collections.Generic;

namespace DravGame;

// Set-up and end of a match.
public partial class BattleEngine
{
    /// <summary>
    /// The battle systems in two groups, so that a logic frame can run in two halves. Each group is in the order of creation, which is also the order of
    /// updates.
    /// </summary>
    List<IBattleSystem>[] groupedSubSystems = [[], []];

    int firstGroupSize;

    /// <summary>Creates a match and makes it the current one. An earlier match is replaced without being ended.</summary>
    public static BattleEngine Create() => Create(new BattleEngine());

    internal static BattleEngine Create(BattleEngine engine)
    {
        if (Current is not null) MDebug.LogError("cannot create multi battle instance.");
        return Current = engine;
    }

    public static void Destroy()
    {
        if (Current is not { } engine)
        {
            MDebug.LogError("destory battle instance failed.");
            return;
        }
        try
        {
            engine.Exit(false);
            foreach (var group in engine.groupedSubSystems)
            {
                engine.Each(group, static (system, _) => system.OnDestroy());
                group.Clear();
            }
            BehaviourTrees.Close();
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
        finally
        {
            Current = null;
        }
    }

    public void SetupBattle(BattleSetupInfo setupInfo, bool runWithScene)
    {
        Info = setupInfo;
        Dt = VFixedPoint.Create(Info.FrameInterval) / VFixedPoint.Create(1000);
        RunWithScene = runWithScene;
        Ticks = 0;
        MyPlayerIndex = Info.MyPlayerIndex;
        playerOpers = new List<PlayerOper>[Info.MaxPlayers];
        for (int i = 0; i < playerOpers.Length; i++) playerOpers[i] = new List<PlayerOper>(8);
        BindFrameCommands();
        CreateSubSystems();
        InitSubSystems();
        BattleEvents.InBattleMainPlayerSwitch.Register(OnMainPlayerSwitch);
    }

    /// <summary>Ends the match. In a training level, this counts as leaving early even if <paramref name="isAbort"/> is false.</summary>
    public void Exit(bool isAbort)
    {
        if (State is EState.Stop or EState.End) return;
        State = EState.End;
        // The result belongs to the player of this client, even when the client was watching another player.
        if (Type != LevelType.Watching && MyPlayerIndex != Info.MyPlayerIndex) BattleEvents.InBattleMainPlayerSwitch.Trigger(Info.MyPlayerIndex);
        Events.UnregisterAll();
        MessageManager.ExecuteMessage(MessageLocal.BattleFinished, isAbort || Info.IsTrainLevel);
    }

    void CreateSubSystems()
    {
        groupedSubSystems = [[], []];
        firstGroupSize = (Info.Mode == LevelMode.Survival ? GameConst.FirstGroupSizeInSurvival : GameConst.FirstGroupSize).Whole;
        RandomGenerator = new Random(Info.RandomSeed);

        AddSubSystem(Timer = new FixedTimerMgr());
        AddSubSystem(CharacterMgr = new CharacterManager());
        AddSubSystem(Scene = new SceneDataMgr());
        AddSubSystem(VisionMgr = new VisionManager());
        AddSubSystem(SkillMgr = new Skill.SkillSystem());
        AddSubSystem(BuffMgr = new Skill.BuffMgr());
        AddSubSystem(Stats = new BattleStats());
        AddSubSystem(ItemMgr = new ItemMgr());
        AddSubSystem(AIMgr = new AIManager());
        AddSubSystem(BtAIManager.Instance);
        MapConfig = TableMapScriptable.Get()?.GetData(Info.MapID)!;
        AddSubSystem(MapScript = BaseMapScript.GetMapScript(MapConfig?.MapScript, this)!);
        AddSubSystem(new ManualPhysicsUpdate());
        AddSubSystem(Process = new BattleProcess());
    }

    /// <summary>Adds a battle system to its group. Called for every system, so that tests and benchmarks can replace some.</summary>
    protected virtual void AddSubSystem(IBattleSystem? system)
    {
        if (system is null) MDebug.LogError("system == null");
        else groupedSubSystems[groupedSubSystems[0].Count < firstGroupSize ? 0 : 1].Add(system);
    }

    void InitSubSystems()
    {
        MessageManager.ExecuteMessage(MessageLocal.BattleWillStart);
        BehaviourTrees.Open(GameConst.BehaviourTreeWorkSpacePath);
        foreach (var group in groupedSubSystems) Each(group, static (system, engine) => system.OnInit(engine));
        Attempt(CharacterMgr.OnAllSystemInited);
        State = EState.Ready;
        Attempt(static () => BattleEvents.BattleStarted.Trigger());
    }

    static void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }

    /// <summary>Calls a method, such as the update, for every system of a group. An exception in one system does not stop the others.</summary>
    void Each(List<IBattleSystem> group, Action<IBattleSystem, BattleEngine> step)
    {
        for (int i = 0; i < group.Count; i++)
        {
            try
            {
                step(group[i], this);
            }
            catch (Exception failure)
            {
                MDebug.LogError(failure);
            }
        }
    }

    void OnMainPlayerSwitch(int playerIndex)
    {
        MyPlayerIndex = playerIndex;
        BuffMgr.ShowAnew();
        GetFocusedCharacter()?.Actor.CallSafely(static actor => actor.ShowFog());
    }
}
