using System;
using DravGame.Framework;

namespace DravGame;

/// <summary>Loads behaviour trees outside of matches, for tools and scripts. Matches load their own trees.</summary>
public sealed class BtSystem : Singleton<BtSystem>
{
    public static readonly string[] BehaviourTreeNames =
    [
        "BT_AI/TeamBattleHeroAI", "BT_AI/OverThrowHeroAI", "BT_AI/IOFirstHeroAI", "BT_AI/IOHerorAI", "BT_AI/MonsterLowAI", "BT_AI/MonsterMiddleAI",
        "State_AI/TurretOccupyAI", "State_AI/SubstitudeAssassinAI",
    ];

    public string CurrentAIString = "";

    public static string WorkspaceExportPath => GameConst.BehaviourTreeWorkSpacePath;

    public bool IsInited { get; private set; }
    public bool IsUseAI => !string.IsNullOrEmpty(CurrentAIString);

    /// <summary>True when the name of any known behaviour tree contains <paramref name="aiString"/>.</summary>
    public static bool CheckAIValid(string aiString) => Array.Exists(BehaviourTreeNames, name => name.Contains(aiString, StringComparison.Ordinal));

    public bool Init(bool preLoadBt)
    {
        BehaviourTrees.Open(WorkspaceExportPath);
        return IsInited = !preLoadBt || PreLoadBehaviourTrees();
    }

    public bool PreLoadBehaviourTrees() => Array.TrueForAll(BehaviourTreeNames, BehaviourTrees.Load);

    public void Release()
    {
        if (IsInited) CurrentAIString = "";
    }
}
