using System;

namespace DravGame;

/// <summary>Characters whom an <see cref="AIAgent"/> commands, and the news that all who are played by the computer get.</summary>
public sealed class AIManager : BattleSystemBase
{
    /// <summary>What a match may need. Reading it later would hold a frame up.</summary>
    public static readonly string[] BehaviourTreeNames =
    [
        "BT_AI/TeamBattleHeroAI", "BT_AI/OverThrowHeroAI", "BT_AI/IOFirstHeroAI", "BT_AI/IOHerorAI", "BT_AI/SurvivalAI",
        "BT_AI/MonsterLowAI", "BT_AI/MonsterMiddleAI", "State_AI/TurretOccupyAI", "State_AI/SubstitudeAssassinAI",
        "State_AI/MiddleMonsterSM", "State_AI/SurvivalTutorial1SM", "State_AI/SurvivalTutorial2SM", "State_AI/IoTutorial1SM",
        "State_AI/IoTutorial2SM", "State_AI/TeamTutorial1SM", "State_AI/NewbieTutorial1SM", "State_AI/NewbieTutorial2SM",
        "State_AI/NewbieTutorial3SM", "State_AI/NewbieTutorial4SM",
    ];

    /// <summary>The first whose word the file's name contains.</summary>
    static readonly (string Word, Type Class)[] kinds =
    [
        ("SurvivalAI", typeof(AISurvivalAgent)), ("MiddleMonsterSM", typeof(AIMiddleMonsterAgent)),
        ("IoTutorial1SM", typeof(AITutorialIo1Agent)), ("IoTutorial2SM", typeof(AITutorialIo2Agent)),
        ("TeamTutorial1SM", typeof(AITutorialTeam1Agent)), ("SurvivalTutorial", typeof(AITutorialSurvival1Agent)),
        ("NewbieTutorial", typeof(AITutorialNewbie1Agent)),
    ];

    /// <summary>By character index.</summary>
    readonly PlaceMap<AIAgent> agents = new();

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        foreach (string name in BehaviourTreeNames)
        {
            if (!BehaviourTrees.Load(name)) MDebug.LogError($"Behaviour tree [{name}] failed to load");
        }
        FloorPaths.Read(MapDataHolder.Instance.Live());
        BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamaged);
        BattleEvents.CharacterRevive.Register(OnCharacterRevive);
    }

    /// <summary>Also agents whose character is dead: their trees ask for that themselves.</summary>
    public override void OnUpdate(VFixedPoint dt)
    {
        base.OnUpdate(dt);
        for (int i = 0; i < agents.Places; i++)
        {
            if (agents.IsTaken(i)) Run(agents[i], dt);
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        for (int i = 0; i < agents.Places; i++)
        {
            if (agents.IsTaken(i)) agents[i].Destroy();
        }
        agents.Clear();
        FloorPaths.Read(null);
        BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamaged);
        BattleEvents.CharacterRevive.Unregister(OnCharacterRevive);
    }

    /// <param name="aiName">The file of its tree, which also says what kind of agent it is.</param>
    public void AddAgent(Character? puppet, string aiName, int aiLevel)
    {
        if (puppet is null || agents.Contains(puppet.CharacterIndex)) return;
        var agent = KindOf(aiName) is { } kind ? (AIAgent)Activator.CreateInstance(kind, aiName, puppet)! : null;
        if (agent is not { IsInitSuccess: true })
        {
            MDebug.LogError($"Create AI:[{aiName}] Error");
            return;
        }
        agent.OnInit(aiLevel);
        agents.Add(puppet.CharacterIndex, agent);
    }

    public void RemoveAgent(Character? puppet)
    {
        if (puppet is null || agents.Find(puppet.CharacterIndex) is not (>= 0 and var place)) return;
        agents[place].Destroy();
        agents.RemoveAt(place);
    }

    public AIAgent? GetAgent(int characterIndex) => GetAgent<AIAgent>(characterIndex);

    /// <summary>Null when it is of another kind.</summary>
    public T? GetAgent<T>(int characterIndex) where T : AIAgent => agents.Find(characterIndex) is >= 0 and var place ? agents[place] as T : null;

    internal static Type? KindOf(string aiName) => Array.Find(kinds, kind => aiName.Contains(kind.Word)).Class;

    /// <summary>One that fails does not keep the others from their turn.</summary>
    static void Run(AIAgent agent, VFixedPoint dt)
    {
        try
        {
            agent.OnUpdate(dt);
            agent.Think();
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }

    void OnCharacterTakeDamaged(Character victim, Damage damage)
    {
        GetAgent(victim.CharacterIndex)?.OnTakeDamaged(damage);
        BtAIManager.Instance.GetBtAgentBase(victim.CharacterIndex)?.OnTakeDamaged(damage);
    }

    void OnCharacterRevive(Character revived)
    {
        GetAgent(revived.CharacterIndex)?.OnRevive();
        BtAIManager.Instance.GetBtAgentBase(revived.CharacterIndex)?.OnRevive();
    }
}
