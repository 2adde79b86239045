using System;
using DravGame.AI.BTAction;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Starts and ends the computer's control of characters; each match has its own instance. Every client runs the same AIs in the same order, so AI orders are
/// not sent over the network.
/// </summary>
public sealed partial class BtAIManager : BattleSystemBase
{
    const int LessonLevel = 1;

    /// <summary>Names of the monster AIs that run in an <see cref="AIAgent"/>.</summary>
    static readonly string[] agentMachines = ["MiddleMonsterSM", "NewbieTutorial1SM", "NewbieTutorial2SM", "NewbieTutorial3SM", "NewbieTutorial4SM"];

    static BtAIManager? instance;

    /// <summary>Behaviour tree AIs of the match by the index of the character that they control.</summary>
    readonly PlaceMap<BtBaseAI> btAIAgents = new();

    readonly PlaceMap<StateBaseAI> stateAIAgents = new();

    static BtAIManager() => StaticState.OnReset(static () => instance = null);

    public static BtAIManager Instance => instance ??= new BtAIManager();

    /// <summary>True in a player's first match, in which computer players aim badly.</summary>
    public bool IsFirstGame { get; set; }

    /// <param name="state">True to start the AI, false to end it.</param>
    public void DealAICharacter(Character? aiChar, bool state, AIType aiType, int aiLevel)
    {
        if (aiChar is null)
        {
            MDebug.LogError("AI character is null!");
            return;
        }
        string? name = AiNameOf(aiChar);
        if (aiType == AIType.HangUpAI && aiChar.Engine.Type == LevelType.Teaching)
        {
            if (!string.IsNullOrEmpty(name)) DealAgent(aiChar, state, "State_AI/" + name, LessonLevel);
        }
        else if (aiType == AIType.HangUpAI && aiChar.Engine.MapScript is SurvivalMode) DealAgent(aiChar, state, "BT_AI/SurvivalAI", aiLevel);
        else if (aiType == AIType.MonsterAI && name is null) return;
        else if (aiType == AIType.MonsterAI && agentMachines.Contains(name)) DealAgent(aiChar, state, "State_AI/" + name, aiLevel);
        else if (state) CreateBTAI(aiChar, aiLevel, aiType);
        else DeleteBTAI(aiChar);
    }

    public void CreateBTAI(Character aiChar, int aiLevel, AIType aiType)
    {
        if (btAIAgents.Contains(aiChar.CharacterIndex)) return;
        string? name = aiType == AIType.MonsterAI ? AiNameOf(aiChar) : aiType == AIType.HangUpAI ? aiChar.Engine.MapConfig.AIString : "";
        if (name is null) return;
        if (NamedClasses<BtBaseAI>.Find(name) is not { } type)
        {
            // AIs that are state machines are created by the character's class or generator, through CreateStateAI.
            if (NamedClasses<StateBaseAI>.Find(name) is not null) return;
            MDebug.LogError($"AI mismatch {aiChar.CharacterID} with ai string : {name}");
            return;
        }
        var ai = (BtBaseAI)Activator.CreateInstance(type, aiChar)!;
        ai.InitForBTree(name);
        SetLevel(ai, aiLevel);
        aiChar.BtAI = ai;
        btAIAgents.Add(aiChar.CharacterIndex, ai);
    }

    public void DeleteBTAI(Character aiChar)
    {
        if (btAIAgents.Find(aiChar.CharacterIndex) is >= 0 and var place)
        {
            btAIAgents[place].Release();
            btAIAgents.RemoveAt(place);
            FlushIOAIState.RemoveSleepChar(aiChar);
        }
        aiChar.BtAI = null;
    }

    /// <summary>Creates the state machine AI that a character's table row names; null when the row names none.</summary>
    public StateBaseAI? CreateStateAI(Character? aiOwner)
    {
        if (aiOwner is null)
        {
            MDebug.LogError("AI character is null!");
            return null;
        }
        if (stateAIAgents.Contains(aiOwner.CharacterIndex))
        {
            MDebug.LogError($"Character {aiOwner.CharacterName}already has its state AI!");
            return null;
        }
        if (AiNameOf(aiOwner) is not { } name || NamedClasses<StateBaseAI>.Find(name) is not { } type) return null;
        var ai = (StateBaseAI)Activator.CreateInstance(type, aiOwner, name)!;
        stateAIAgents.Add(aiOwner.CharacterIndex, ai);
        return ai;
    }

    public BtAgentBase? GetBtAgentBase(int characterIndex)
    {
        if (btAIAgents.Find(characterIndex) is >= 0 and var tree) return btAIAgents[tree];
        return stateAIAgents.Find(characterIndex) is >= 0 and var state ? stateAIAgents[state] : null;
    }

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        InitDynamicAIData();
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        base.OnUpdate(dt);
        TickSituation(dt);
        UpdateAI(dt);
    }

    public void UpdateAI(VFixedPoint dt)
    {
        UpdateHangUpAI(dt);
        UpdateStateAI(dt);
    }

    /// <summary>Updates the behaviour tree AIs. Dead heroes keep their AI for the revival, other dead characters lose it.</summary>
    public void UpdateHangUpAI(VFixedPoint dt)
    {
        for (int i = 0; i < btAIAgents.Places; i++)
        {
            if (!btAIAgents.IsTaken(i)) continue;
            BtBaseAI ai = btAIAgents[i];
            if (ai.Owner.Alive)
            {
                Think(ai, dt);
                ai.SendOperToLocal();
            }
            else if (ai.Owner.Type == CharacterType.Player) ai.ResetStatus();
            else
            {
                ai.StopListening();
                btAIAgents.RemoveAt(i);
            }
        }
    }

    public void UpdateStateAI(VFixedPoint dt)
    {
        for (int i = 0; i < stateAIAgents.Places; i++)
        {
            if (!stateAIAgents.IsTaken(i)) continue;
            if (stateAIAgents[i].Owner is { Alive: true }) Think(stateAIAgents[i], dt);
            else stateAIAgents.RemoveAt(i);
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Release();
        instance = null;
    }

    public void Release()
    {
        Release(btAIAgents);
        Release(stateAIAgents);
        FlushIOAIState.ClearSleepCharacterList();
    }

    /// <summary>Updates the AI of one character. An exception is logged, so that the other AIs still run.</summary>
    static void Think(BtAgentBase ai, VFixedPoint dt)
    {
        try
        {
            ai.UpdateBTree(dt);
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }

    static void Release<T>(PlaceMap<T> agents) where T : BtAgentBase
    {
        for (int i = 0; i < agents.Places; i++)
        {
            if (agents.IsTaken(i)) agents[i].Release();
        }
        agents.Clear();
    }

    static void DealAgent(Character aiChar, bool state, string file, int aiLevel)
    {
        if (state) aiChar.Engine.AIMgr.AddAgent(aiChar, file, aiLevel);
        else aiChar.Engine.AIMgr.RemoveAgent(aiChar);
    }

    static string? AiNameOf(Character character)
    {
        if (TableCharacterScriptable.Get()?.GetData(character.CharacterID) is { } row) return row.BTAI ?? "";
        MDebug.LogError("Cann't get Character Table whit key:" + character.CharacterID);
        return null;
    }

    static void SetLevel(BtBaseAI ai, int aiLevel)
    {
        if (TableAILevelScriptable.Get()?.GetData(aiLevel) is not { } level)
        {
            MDebug.LogError($"AILevel: {aiLevel} isn't in AILevelTable");
            return;
        }
        ai.Owner.Engine.BuffMgr.AddBuff(null, ai.Owner, level.BuffID, 0, false);
        ai.BuffId = level.BuffID;
        ai.AttackAccuracyModulus = level.AccuracyModulus;
        ai.AttackIntervalModulus = level.IntervalModulus;
    }
}
