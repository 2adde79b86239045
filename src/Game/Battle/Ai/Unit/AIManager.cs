using System;

namespace DravGame;

/// <summary>Runs the <see cref="AIAgent"/> of each character that has one, and reports damage and revivals to all AIs of the match.</summary>
public sealed class AIManager : BattleSystemBase
{
    /// <summary>Behaviour trees that are loaded at the start of a match, since loading them later would delay a frame.</summary>
    public static readonly string[] BehaviourTreeNames =
    [
        "BT_AI/TeamBattleHeroAI", "BT_AI/OverThrowHeroAI", "BT_AI/IOFirstHeroAI", "BT_AI/IOHerorAI", "BT_AI/SurvivalAI",
        "BT_AI/MonsterLowAI", "BT_AI/MonsterMiddleAI", "State_AI/TurretOccupyAI", "State_AI/SubstitudeAssassinAI",
        "State_AI/MiddleMonsterSM", "State_AI/SurvivalTutorial1SM", "State_AI/SurvivalTutorial2SM", "State_AI/IoTutorial1SM",
        "State_AI/IoTutorial2SM", "State_AI/TeamTutorial1SM", "State_AI/NewbieTutorial1SM", "State_AI/NewbieTutorial2SM",
        "State_AI/NewbieTutorial3SM", "State_AI/NewbieTutorial4SM",
    ];

    /// <summary>Agent classes by a word in the file name of the behaviour tree. The first word that the name contains decides.</summary>
    static readonly (string Word, Type Class)[] kinds =
    [
        ("SurvivalAI", typeof(AISurvivalAgent)), ("MiddleMonsterSM", typeof(AIMiddleMonsterAgent)),
        ("IoTutorial1SM", typeof(AITutorialIo1Agent)), ("IoTutorial2SM", typeof(AITutorialIo2Agent)),
        ("TeamTutorial1SM", typeof(AITutorialTeam1Agent)), ("SurvivalTutorial", typeof(AITutorialSurvival1Agent)),
        ("NewbieTutorial", typeof(AITutorialNewbie1Agent)),
    ];

    /// <summary>Agents of the match by the index of the character that they control.</summary>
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

    /// <summary>Updates all agents, even those of dead characters: their trees check for death themselves.</summary>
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

    /// <param name="aiName">Name of the behaviour tree's file, which also determines the agent's class.</param>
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

    /// <summary>Returns the agent of a character; null when there is none or it has another class.</summary>
    public T? GetAgent<T>(int characterIndex) where T : AIAgent => agents.Find(characterIndex) is >= 0 and var place ? agents[place] as T : null;

    internal static Type? KindOf(string aiName) => Array.Find(kinds, kind => aiName.Contains(kind.Word)).Class;

    /// <summary>Updates one agent. An exception is logged, so that the other agents still run.</summary>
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
