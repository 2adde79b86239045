using System.Collections.Generic;
using System.Text;
using DravGame.Framework;
using DravGame.Skill;

namespace DravGame;

/// <summary>
/// One match, which every client runs from the same numbered frames of operations. It owns the battle systems, the random
/// generator and the events of the match, and has look-ups for all other code that asks about the match.
/// </summary>
public partial class BattleEngine
{
    public enum EState { Stop, Ready, Running, End }

    static BattleEngine() => StaticState.OnReset(static () => Current = null);

    public static BattleEngine? Current { get; set; }

    public EState State { get; set; }

    /// <summary>True when the match is shown on the screen, false when it is only computed.</summary>
    public bool RunWithScene { get; set; }

    /// <summary>Number of logic frames that run in the current rendered frame.</summary>
    public int CurrentPlaybackSpeed { get; set; } = 1;

    public BattleSetupInfo Info { get; set; } = null!;
    public TableMap MapConfig { get; set; } = null!;

    /// <summary>Index of the player whom this client plays or watches.</summary>
    public int MyPlayerIndex { get; set; }

    /// <summary>Length of a logic frame in seconds.</summary>
    public VFixedPoint Dt { get; set; }

    /// <summary>Number of completed logic frames, which is also the number of the current one.</summary>
    public int Ticks { get; set; }

    /// <summary>The only random generator that the simulation may use.</summary>
    public Random RandomGenerator { get; set; } = null!;

    public EventManager Events { get; set; } = new();

    public FixedTimerMgr Timer { get; set; } = null!;
    public CharacterManager CharacterMgr { get; set; } = null!;
    public SceneDataMgr Scene { get; set; } = null!;
    public VisionManager VisionMgr { get; set; } = null!;
    public SkillSystem SkillMgr { get; set; } = null!;
    public BuffMgr BuffMgr { get; set; } = null!;
    public BattleStats Stats { get; set; } = null!;
    public ItemMgr ItemMgr { get; set; } = null!;
    public AIManager AIMgr { get; set; } = null!;
    public BaseMapScript MapScript { get; set; } = null!;
    public BattleProcess Process { get; set; } = null!;

    public int CampCount => Info.MaxCamp;
    public int MaxPlayerCount => Info.MaxPlayers;
    public LevelMode Mode => Info.Mode;
    public LevelType Type => Info.Type;
    public bool IsTrain => Info is { IsTrainLevel: true };

    public Character? GetPlayerCharacter(int playerIndex) => CharacterMgr.GetPlayer(playerIndex);
    public Character? GetFocusedCharacter() => GetPlayerCharacter(MyPlayerIndex);
    public PlayerInfo? GetPlayerInfo(int playerIndex) => CharacterMgr.GetPlayerInfo(playerIndex);
    public Character? GetCharacter(int characterIndex) => CharacterMgr.GetCharacter(characterIndex);
    public List<Character>? GetCharactersByCamp(int camp) => CharacterMgr.GetCharactersByCamp(camp);
    public CharacterChain GetCharacters(CharacterType type) => CharacterMgr.GetCharacters(type);
    public Character? GetBegin(CharacterType type) => CharacterMgr.GetBegin(type);
    public Character? GetNext(Character? current, CharacterType type) => CharacterMgr.GetNext(current, type);

    /// <summary>Returns the seconds until the player's revival; -1 when the player is not waiting for one.</summary>
    public VFixedPoint GetReviveCount(int playerIndex) => CharacterMgr.GetRemainReviveTime(playerIndex);

    public bool CalcCanCharacterAimAnother(Character a, Character b, VFixedPoint maxDistance, bool throughWall) =>
        VisionMgr.IsAimable(a, b, maxDistance, throughWall);

    public bool IsInSight(Character viewer, Character target) => VisionMgr.IsInSight(viewer, target);

    /// <summary>Spawns a character at the origin of the map. The player index is ignored.</summary>
    public Character? CreateCharacter(int characterId, int camp, CharacterType type, int playerIndex) =>
        CharacterMgr.Spawn(characterId, camp, type, VInt3.zero, VInt3.forward, true);

    /// <summary>Appends the state of the match to an entry of the battle log.</summary>
    public void Dump(StringBuilder builder)
    {
        builder.Append("frame:\t").Concat(Ticks).ConcatLine();
        builder.Append("rand:\t").Concat(RandomGenerator.Seed).ConcatLine();
        CharacterMgr.Dump(builder);
        builder.ConcatLine();
    }

    public override string ToString()
    {
        var builder = new StringBuilder(1024);
        Dump(builder);
        return builder.ToString();
    }
}
