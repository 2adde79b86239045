using System.Collections.Generic;

namespace DravGame;

// Lesson steps that change the match.

/// <summary>Lesson step that adds a player to the match, or replaces the player with the same index.</summary>
public sealed class SpawnPlayer : InstantActionNode
{
    /// <summary>The player to add. Without a name, it keeps the name of the player whom it replaces.</summary>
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

/// <summary>Lesson step that starts the shrinking circle of the survival mode. The circle holds still at first.</summary>
public sealed class StartSurvivalCircle : InstantActionNode
{
    public override void OnEnter()
    {
        if (BattleEngine.Current is not { } engine || engine.Scene.MapData?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle) is not { } circle) return;
        circle.StartTime = (engine.Dt * engine.Ticks).ToFloat;
        circle.Init(engine);
    }
}

/// <summary>Lesson step that marks the learner's hero as the leader of the ranking.</summary>
public sealed class IoEvolution : InstantActionNode
{
    public override void OnEnter()
    {
        if (Learner is { } hero) hero.Engine.MapScript.GetLogicComponent<GameLogic1stPlayerExposeIO>()?.Expose(hero.Engine, hero);
    }
}

/// <summary>Lesson step that changes how fast the camp that holds the capture point wins the match.</summary>
public sealed class ChangeCtrSpeed : InstantActionNode
{
    public VFixedPoint newCtrSpeed;
    public OccupyModeConfig? CtrCfg;

    public override void OnEnter()
    {
        if (CtrCfg.Live() is { } config) config.ControlIncreaseSpeed = newCtrSpeed;
    }
}

/// <summary>Lesson step that changes how fast a capture point is taken from the camp that holds it.</summary>
public sealed class ChangeOccupySpeed : InstantActionNode
{
    public VFixedPoint newSpeed;
    public OccupyModeConfig? config;

    public override void OnEnter()
    {
        if (config.Live() is { } point) point.OccupyIncreaseSpeedInControl = newSpeed;
    }
}

/// <summary>Lesson step that switches monster generators on.</summary>
public sealed class MonsterRefleshActionNode : ConditionActionNode
{
    public List<MonsterGenerator?> MonsterGeneratorRoots = [];

    /// <summary>Whether the monster generators are switched off from the start of the match until this lesson step.</summary>
    public bool HideInAwake;

    /// <summary>Seconds from switching the monster generators on until the next step of the lesson begins.</summary>
    public float DelayRelease = 3;

    public override void OnCreated()
    {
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

/// <summary>A lesson step that hands a player to the AI and gives the AI an order.</summary>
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

/// <summary>Lesson step that tells a computer player where to go. The player goes there once it is allowed to act.</summary>
public sealed class MoveAi : ComputerPlayerNode
{
    public Placement? position;

    protected override void Order(AITutorialAgent agent)
    {
        if (position.Live() is { } target) agent.TargetPos = new VInt3(target.Position);
    }
}

/// <summary>Lesson step that allows a computer player to act.</summary>
public sealed class SetAiActive : ComputerPlayerNode
{
    /// <summary>Set in scenes, but never read: the lesson step always allows the computer player to act.</summary>
    public bool isActive = true;

    protected override void Order(AITutorialAgent agent) => agent.IsActived = true;
}

/// <summary>Lesson step that activates or stops the AI of characters.</summary>
public sealed class SetAIEnableActionNode : ConditionActionNode
{
    [Saved]
    public sealed class ActorAIData
    {
        /// <summary>Name of the character whose AI is activated or stopped. Characters without a name are always included.</summary>
        public string actorName = "";

        public bool enable;
    }

    public ActorAIData[] actors = [];

    /// <summary>Whether the lesson step is repeated in every frame until it has found as many characters as it lists.</summary>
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

/// <summary>A lesson step that gives an order to a computer player, which it finds by the name of its scene object.</summary>
public abstract class NamedActorNode : ConditionActionNode
{
    protected static AITutorialAgent? AgentOf(SceneObject actor) =>
        actor.Get<CharacterActor>()?.GetCharacter() is { } character ? ComputerPlayerNode.AgentOf(character) : null;
}

/// <summary>Lesson step that sends a character to a position.</summary>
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

/// <summary>Lesson step that lets a character fire at a position, or at the player when no position is set.</summary>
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
