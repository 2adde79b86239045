using System.Collections.Generic;

namespace DravGame;

// Lesson steps that change the match.

/// <summary>Adds a player to the match, or replaces the player with the same index.</summary>
public sealed class SpawnPlayer : InstantActionNode
{
    /// <summary>The new player. Without a name, the player keeps the name of the one who is replaced.</summary>
    public PlayerInfo player = new();

    public override void OnEnter()
    {
        if (BattleEngine.Current is not { } engine) return;
        if (player.PlayerName == "") player.PlayerName = engine.GetPlayerInfo(player.PlayerIndex)?.PlayerName ?? "";
        engine.CharacterMgr.UpdatePlayerInfo(player);
    }
}

public sealed class AttachPlayerBuff : InstantActionNode
{
    public int index, buffId;

    public override void OnEnter()
    {
        if (BattleEngine.Current is { } engine && engine.GetPlayerCharacter(index) is { } hero) engine.BuffMgr.AddBuff(null, hero, buffId, 0, false);
    }
}

public sealed class PlayCeremony : InstantActionNode
{
    public int id;

    public override void OnEnter() => BattleEngine.Current?.Process.PlayCeremony(id);
}

/// <summary>Starts the survival circle, which holds still at first.</summary>
public sealed class StartSurvivalCircle : InstantActionNode
{
    public override void OnEnter()
    {
        if (BattleEngine.Current is not { } engine || engine.Scene.MapData?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle) is not { } circle) return;
        circle.StartTime = (engine.Dt * engine.Ticks).ToFloat;
        circle.Init(engine);
    }
}

/// <summary>Marks the player as the leader of the ranking.</summary>
public sealed class IoEvolution : InstantActionNode
{
    public override void OnEnter()
    {
        if (Learner is { } hero) hero.Engine.MapScript.GetLogicComponent<GameLogic1stPlayerExposeIO>()?.Expose(hero.Engine, hero);
    }
}

/// <summary>Changes the speed at which a held point wins the match.</summary>
public sealed class ChangeCtrSpeed : InstantActionNode
{
    public VFixedPoint newCtrSpeed;
    public OccupyModeConfig? CtrCfg;

    public override void OnEnter()
    {
        if (CtrCfg.Live() is { } config) config.ControlIncreaseSpeed = newCtrSpeed;
    }
}

/// <summary>Changes the speed at which a point is taken from its holder.</summary>
public sealed class ChangeOccupySpeed : InstantActionNode
{
    public VFixedPoint newSpeed;
    public OccupyModeConfig? config;

    public override void OnEnter()
    {
        if (config.Live() is { } point) point.OccupyIncreaseSpeedInControl = newSpeed;
    }
}

/// <summary>Releases monsters that were held back.</summary>
public sealed class MonsterRefleshActionNode : ConditionActionNode
{
    public List<MonsterGenerator?> MonsterGeneratorRoots = [];

    /// <summary>Whether the monsters are held back from the start of the match until this step.</summary>
    public bool HideInAwake;

    /// <summary>Seconds until the next step of the lesson begins.</summary>
    public float DelayRelease = 3;

    public override void OnCreated()
    {
        base.OnCreated();
        if (HideInAwake) Switch(false);
    }

    public override bool Tick(VFixedPoint dt)
    {
        Switch(true);
        DelayRelease -= dt.ToFloat;
        return DelayRelease <= 0;
    }

    void Switch(bool isOn)
    {
        foreach (MonsterGenerator? from in MonsterGeneratorRoots)
            if (from.Live() is { } generator) generator.Object.Active = isOn;
    }
}

/// <summary>A step that hands a player to the AI and gives the AI an order.</summary>
public abstract class ComputerPlayerNode : InstantActionNode
{
    const int AiLevel = 2;

    public int index;

    public override void OnEnter()
    {
        if (BattleEngine.Current?.GetPlayerCharacter(index) is not { } hero) return;
        BtAIManager.Instance.DealAICharacter(hero, true, AIType.HangUpAI, AiLevel);
        if (AgentOf(hero) is { } agent) Order(agent);
    }

    internal static AITutorialAgent? AgentOf(Character character) => character.Engine.AIMgr.GetAgent<AITutorialAgent>(character.CharacterIndex);

    protected abstract void Order(AITutorialAgent agent);
}

/// <summary>Sends a computer player to a position. The player goes there once it is active.</summary>
public sealed class MoveAi : ComputerPlayerNode
{
    public Placement? position;

    protected override void Order(AITutorialAgent agent)
    {
        if (position.Live() is { } target) agent.TargetPos = new VInt3(target.Position);
    }
}

/// <summary>Activates a computer player.</summary>
public sealed class SetAiActive : ComputerPlayerNode
{
    /// <summary>Set in scenes, but never read: the step always activates the player.</summary>
    public bool isActive = true;

    protected override void Order(AITutorialAgent agent) => agent.IsActived = true;
}

/// <summary>Activates or stops the AI of characters.</summary>
public sealed class SetAIEnableActionNode : ConditionActionNode
{
    [Saved]
    public sealed class ActorAIData
    {
        /// <summary>Name of the character. Characters without a name are always included.</summary>
        public string actorName = "";

        public bool enable;
    }

    public ActorAIData[] actors = [];

    /// <summary>Whether to wait until enough characters have appeared.</summary>
    public bool keepSearching = true;

    public override bool Tick(VFixedPoint dt)
    {
        int found = 0;
        foreach (ActorAIData actor in actors) found += Set(actor);
        return !keepSearching || found >= actors.Length;
    }

    static int Set(ActorAIData actor)
    {
        int found = 0;
        if (BattleEngine.Current is not { } engine) return found;
        foreach (Character character in engine.GetCharacters(CharacterType.All))
        {
            if (!string.IsNullOrEmpty(character.CharacterName) && character.CharacterName != actor.actorName
                || ComputerPlayerNode.AgentOf(character) is not { } agent) continue;
            agent.IsActived = actor.enable;
            found++;
        }
        return found;
    }
}

/// <summary>A step that gives an order to the character that a scene object shows.</summary>
public abstract class NamedActorNode : ConditionActionNode
{
    protected static AITutorialAgent? AgentOf(SceneObject actor) =>
        actor.Get<CharacterActor>()?.GetCharacter() is { } character ? ComputerPlayerNode.AgentOf(character) : null;
}

/// <summary>Sends a character to a position.</summary>
public sealed class SetAITargetActionNode : NamedActorNode
{
    public string targetObjectName = "";
    public Placement? position;
    public bool keepSearching = true;

    public override bool Tick(VFixedPoint dt)
    {
        if (targetObjectName == "" || position.Live() is not { } target) return true;
        if (World.Find(targetObjectName) is not { } actor) return !keepSearching;
        if (AgentOf(actor) is { } agent) agent.TargetPos = new VInt3(target.Position);
        return true;
    }
}

/// <summary>Lets a character fire at a position, or at the player when no position is set.</summary>
public sealed class SetAgentAttackPositionActionNode : NamedActorNode
{
    public string targetName = "";
    public Placement? targetPosition;
    public bool DontPassIfDidntFindTarget;

    public override bool Tick(VFixedPoint dt)
    {
        if (targetName == "") return true;
        if (World.Find(targetName) is not { } actor) return !DontPassIfDidntFindTarget;
        MDebug.Log("Found " + targetName);
        if (AgentOf(actor) is not { } agent) return true;
        agent.SetAttackPos(targetPosition.Live() is { } target ? new VInt3(target.Position) : VInt3.zero);
        MDebug.Log(targetPosition.Live() is null ? "Attack target is Player" : "Attack target is Position");
        MDebug.Log($"Found {targetName} Agent!");
        return true;
    }
}
