using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace DravGame;

// Collects figures of the match and of all its players for the result panels.
public sealed partial class SettlementSystem
{
    const int Unknown = -1, OverthrowScore = 105, OverthrowStep = 35;

    /// <summary>Score for still standing in a survival match: more than anybody can gather by fighting.</summary>
    const long Standing = 100_000_000;

    static readonly Dictionary<LevelMode, int> modeNames = new()
    {
        [LevelMode.IO] = 2608,
        [LevelMode.Team] = 2609,
        [LevelMode.OverThrowBattle] = 2610,
        [LevelMode.Rank] = 2611,
        [LevelMode.Survival] = 2616,
    };

    /// <summary>Returns the name of a mode; empty for lessons, which have none.</summary>
    public static string NameOf(int mode) => modeNames.TryGetValue((LevelMode)mode, out int name) ? StringMgr.GetStrByID(eStringTypeEnum.UI, name) : "";

    public string ModeName { get; private set; } = "";
    public string MapName { get; private set; } = "";

    /// <summary>Scores of the camps for the table of players, separated by ampersands, the player's own camp first. Empty in modes without scores.</summary>
    internal string CampScores { get; private set; } = "";

    public void SetAllSocketCharactersBattleStats(BattleEngine engine)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        BaseMapScript rules = engine.MapScript;
        int myCamp = engine.GetFocusedCharacter()?.Camp ?? 0;
        BattleResultWinCamp = rules.WinnerCamp;
        (MatchSeconds, MatchDay) = ((int)(engine.Dt * engine.Ticks).ToInt, "");
        IsUndecided = engine.Type == LevelType.Replay && !engine.IsDecidedFor(engine.Info.MyPlayerIndex);
        if (NameOf((int)engine.Mode) is { Length: > 0 } name) ModeName = name;
        MapName = StringMgr.GetStrByID(eStringTypeEnum.Map, TableMapScriptable.Get()?.GetData(network.LevelID)?.Description ?? 0);
        BattleResultTimeStamp = string.Create(CultureInfo.InvariantCulture, $"{ModeName} {MapName} {DateTime.Now:yyyy/MM/dd HH:mm}");
        BattleResultReason = ReasonOf(rules);
        CampScores = string.Join('&', Enumerable.Range(1, engine.CampCount)
            .OrderByDescending(camp => camp == myCamp).Select(rules.ScoreOf).OfType<string>());
        BattleResultMapScore = rules is HourGlassOccupyMode or OccupyMode ? CampScores : "";
        if (engine.Mode is LevelMode.IO or LevelMode.Survival) BattleIOFocusPlayerRank = rules.RankOf(engine.MyPlayerIndex);
        if (engine.Mode == LevelMode.Survival) Renege = BattleIOFocusPlayerRank != 1 && HasHeroLeft(engine, myCamp);

        network.ReleaseBattleInfo();
        network.InitBattleInfo();
        CampRankList = [.. Enumerable.Repeat(Unknown, engine.CampCount)];
        for (int i = 0; i < engine.MaxPlayerCount; i++)
        {
            if (engine.GetPlayerInfo(i) is not { } player || engine.GetPlayerCharacter(i) is not { } hero) continue;
            DravBattlePlayer record = RecordOf(engine, player, hero);
            RankCamp(engine, record);
            network.OnBattlePlayerAdd(record);
        }
    }

    /// <summary>Reorders a list of scores that begins with the camp <paramref name="first"/>, so that it begins with <paramref name="camp"/>.</summary>
    internal static string ScoresSeenBy(int camp, string scores, int first)
    {
        List<string> all = [.. scores.Split('&')];
        if (Math.Min(camp, first) < 1 || Math.Max(camp, first) > all.Count) return scores;
        Move(0, first - 1);
        Move(camp - 1, 0);
        return string.Join('&', all);

        void Move(int from, int to)
        {
            string score = all[from];
            all.RemoveAt(from);
            all.Insert(to, score);
        }
    }

    /// <summary>Returns the text that says why the match was won; empty while it is undecided.</summary>
    internal static string ReasonOf(BaseMapScript rules) => rules.Reason == ResultReason.None ? ""
        : string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, (int)rules.Reason), rules.KillTotalCount,
            rules.Victor is { } victor ? DravUIUtility.Plain(GuideModule.NameOf(victor)) : "");

    internal void NameOldMatch(string mode, string map, string day)
    {
        (ModeName, MapName, MatchDay, BattleResultReason, IsUndecided) = (mode, map, day, "", false);
        CampScores = BattleResultMapScore == HistoryBattleLogModule.NoScore ? "" : BattleResultMapScore;
    }

    static bool HasHeroLeft(BattleEngine engine, int camp)
    {
        foreach (Character hero in engine.GetCharacters(CharacterType.Player))
            if (hero.Camp == camp && (hero.Alive || hero.CanRevive)) return true;
        return false;
    }

    /// <summary>
    /// Returns a player's score, by which the table of players is sorted. In offline and survival matches the highest score also decides who was the
    /// best player.
    /// </summary>
    internal static long WorthOf(DravBattlePlayer player) => IsGrowth ? player.MapScore * 100L - player.Place
        : WorthOf((LevelMode)Instance.m_LevelMode, player.KillCount, player.AssistCount, player.DeathCount, (long)player.Damage + player.Cure);

    /// <summary>
    /// Returns a player's score in all modes but growth. In survival, whoever still stands comes before all who have fallen. The servers use it, too: a recording
    /// has to name the same best player as the match history.
    /// </summary>
    internal static long WorthOf(LevelMode mode, int kills, int assists, int deaths, long damageAndCure) =>
        (2L * kills + assists - deaths) * 100_000 + damageAndCure + (mode == LevelMode.Survival && deaths == 0 ? Standing : 0);

    /// <summary>True for the growth mode, where only a player's map score counts: the experience gathered.</summary>
    internal static bool IsGrowth => Instance.m_LevelMode == (int)LevelMode.IO;

    static DravBattlePlayer RecordOf(BattleEngine engine, PlayerInfo player, Character hero)
    {
        bool isSelf = hero == engine.GetFocusedCharacter();
        if (isSelf && engine.Type != LevelType.Replay && DravNetworkManager.Instance.MainSocketPlayer is { } me) me.heroID = player.CharacterID;
        var record = new DravBattlePlayer(player.PlayerID, player.PlayerName, player.FacelookID, 0, 0, 0)
        {
            Camp = player.Camp,
            PlayerIndex = player.PlayerIndex,
            IsFriend = isSelf || FriendModule.Instance.IsMyFriend(player.PlayerID),
            IsSelf = isSelf,
            HeroID = player.CharacterID,
            HeroLevel = hero.Level,
            SkinID = player.skinID,
            RevivedCount = hero.DyingComp?.RevivedCount ?? 0,
            Place = Math.Max(0, engine.MapScript.RankOf(player.PlayerIndex)),
            IsPlayer = !hero.IsHangUpAI,
            IsNegativeAFK = engine.Stats.behaviourStats.IsPlayerNegativeAFK(player.PlayerIndex),
        };
        if (engine.Stats.GetPlayerStats(player.PlayerIndex) is not { } stats) return record;
        (record.KillCount, record.DeathCount, record.AssistCount) = (stats.Kill, stats.Death, stats.Assistant);
        (record.Damage, record.Cure, record.Injury) = (stats.Damage, stats.Cure, stats.Injury);
        (record.MapScore, record.MaxAliveTime) = (stats.MapScore, stats.MaxAliveTime);
        return record;
    }

    void RankCamp(BattleEngine engine, DravBattlePlayer player)
    {
        if (engine.Mode is not (LevelMode.Team or LevelMode.Rank or LevelMode.OverThrowBattle)) return;
        int place = engine.MapScript.PlaceOf(player.Camp);
        if (engine.Mode == LevelMode.OverThrowBattle && place >= 0) player.MapScore = OverthrowScore - OverthrowStep * place;
        // In an undecided match no camp gets the first place, although one may lead.
        if (place == 0 && BattleResultWinCamp == 0) return;
        if (place >= 0 && place < CampRankList.Count && !CampRankList.Contains(player.Camp)) CampRankList[place] = player.Camp;
    }
}
