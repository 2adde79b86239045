using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>Data of a player that the lobby shows, for each member of a team, room or match.</summary>
public sealed class DravPlayer(long id, string name, int facelook, int level, int exp, int praiseCount)
{
    public long PlayerID = id;
    public string PlayerName = name;
    public int FacelookID = facelook;
    public int Score;
    public int Level = level;
    public int Exp = exp;
    public int PraiseCount = praiseCount;
}

public sealed class DravTeamPlayer(long id, string name, int star, int facelook)
{
    public DravPlayer DravPlayerBase = new(id, name, facelook, 0, 0, 0);
    public int TeamState;
    public int Star = star;
}

public sealed class DravRoomPlayer(long id, string name, int facelook)
{
    public DravPlayer DravPlayerBase = new(id, name, facelook, 0, 0, 0);
    public int Camp = -1;
    public int CampSlot = -1;
}

public sealed class DravMatchPlayer(long id, string name, int facelook)
{
    public DravPlayer DravPlayerBase = new(id, name, facelook, 0, 0, 0);
    public bool MatchConfirm;
}

/// <summary>A player of a match, with the choices before it and the statistics after it.</summary>
public sealed class DravBattlePlayer(long id, string name, int facelook, int level, int exp, int praiseCount) : IComparer<DravBattlePlayer>
{
    const int Heroes = GameConst.CharacterCount;

    public DravPlayer DravPlayerBase = new(id, name, facelook, level, exp, praiseCount);
    public int PlayerIndex;
    public int Talent_Index;
    public Dictionary<int, int[]> GeniusList = Enumerable.Range(0, Heroes).ToDictionary(hero => hero, _ => new int[GeniusMgr.TalentCount]);
    public int[] GeniusValueList = new int[Heroes];
    public int[] HeroLevelList = [.. Enumerable.Repeat(1, Heroes)];
    public int MapPraiseCount;
    public bool IsNegativeAFK;
    public int Camp;
    public int HeroID;
    public int HeroLevel; // at the end
    public int MaxAliveTime; // seconds
    public int SkinID;
    public bool LockHero;
    public bool IsFriend;
    public bool IsSelf;
    public int KillCount;
    public int DeathCount;
    public int AssistCount;
    public int Damage;
    public int Cure;
    public int Injury;
    public int MapScore;
    public int Place; // where all fight against all, the first being 1; 0 where it is unknown
    public bool IsPlayer;
    public bool[] ExpressMedal = new bool[8];
    public int RevivedCount;

    public int Compare(DravBattlePlayer x) => Rank.CompareTo(x.Rank);
    public int Compare(DravBattlePlayer? x, DravBattlePlayer? y) => x!.Compare(y!);

    (int, int, int, int, int, int) Rank => (AssistCount, KillCount, Cure, Damage, Injury, MapScore);
}
