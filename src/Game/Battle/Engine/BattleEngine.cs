using System.Collections.Generic;
using System.Text;
using DravGame.Framework;
using DravGame.Skill;

namespace DravGame;

/// <summary>
/// One match, which every client runs from the same numbered frames of operations. It owns the battle systems,
/// the match's chance and its events; whoever wants to know something of the match asks here.
/// </summary>
public partial class BattleEngine
{
    public enum EState { Stop, Ready, Running, End }

    static BattleEngine() => StaticState.OnReset(static () => Current = null);

    public static BattleEngine? Current { get; set; }

    public EState State { get; set; }

    /// <summary>The match is to be seen, not only computed.</summary>
    public bool RunWithScene { get; set; }

    /// <summary>How many logic frames run in a rendered one at the moment.</summary>
    public int CurrentPlaybackSpeed { get; set; } = 1;

    public BattleSetupInfo Info { get; set; } = null!;
    public TableMap MapConfig { get; set; } = null!;

    /// <summary>Whom this client plays or watches.</summary>
    public int MyPlayerIndex { get; set; }

    /// <summary>The length of a logic frame in seconds.</summary>
    public VFixedPoint Dt { get; set; }

    /// <summary>Logic frames completed, which is also the number of the one being run.</summary>
    public int Ticks { get; set; }

    /// <summary>The one source of chance in the tick.</summary>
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

    /// <summary>Seconds until the player is back.</summary>
    public VFixedPoint GetReviveCount(int playerIndex) => CharacterMgr.GetRemainReviveTime(playerIndex);

    public bool CalcCanCharacterAimAnother(Character a, Character b, VFixedPoint maxDistance, bool throughWall) =>
        VisionMgr.IsAimable(a, b, maxDistance, throughWall);

    public bool IsInSight(Character viewer, Character target) => VisionMgr.IsInSight(viewer, target);

    /// <summary>At the origin; the player index plays no part.</summary>
    public Character? CreateCharacter(int characterId, int camp, CharacterType type, int playerIndex) =>
        CharacterMgr.Spawn(characterId, camp, type, VInt3.zero, VInt3.forward, true);

    /// <summary>The whole state as far as the journal needs it.</summary>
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
