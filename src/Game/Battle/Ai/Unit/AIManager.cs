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

    public override void OnDestroy()
    {
        base.OnDestroy();
        agents.Clear();
        BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamaged);
        BattleEvents.CharacterRevive.Unregister(OnCharacterRevive);
    }

    public void AddAgent(Character puppet, string aiName, int aiLevel) => MDebug.LogError($"Create AI:[{aiName}] Error");

    public void RemoveAgent(Character puppet) => agents.Remove(puppet.CharacterIndex);

    public AIAgent? GetAgent(int characterIndex) => agents.Find(characterIndex) is >= 0 and var place ? agents[place] : null;

    void OnCharacterTakeDamaged(Character victim, Damage damage) =>
        BtAIManager.Instance.GetBtAgentBase(victim.CharacterIndex)?.OnTakeDamaged(damage);

    void OnCharacterRevive(Character revived) => BtAIManager.Instance.GetBtAgentBase(revived.CharacterIndex)?.OnRevive();
}
