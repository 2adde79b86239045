using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>
/// Starts the lessons, which are played without a server, and knows which of them are finished. The key of a lesson is that of its game
/// mode or, above <see cref="Heroes"/>, that of its hero.
/// </summary>
public sealed class GuideModule : Singleton<GuideModule>
{
    /// <summary>Added to the id of a hero to get the key of the hero's lesson.</summary>
    public const int Heroes = 10000;

    const int NoviceMap = 10, NoviceHero = 20006, Never = -1, FrameInterval = 66, NotYet = 19, OpensAt = 20, SubRewards = 100;

    /// <summary>Heroes of a lesson besides the player's, with their camps, in the order of the columns in the table of lessons.</summary>
    static readonly Func<TableMapTeaching, (int Hero, int Camp)>[] others =
    [
        static row => (row.CharacterID_1, row.Camp_1), static row => (row.CharacterID_2, row.Camp_2), static row => (row.CharacterID_3, row.Camp_3),
        static row => (row.CharacterID_4, row.Camp_4), static row => (row.CharacterID_5, row.Camp_5), static row => (row.CharacterID_6, row.Camp_6),
        static row => (row.CharacterID_7, row.Camp_7), static row => (row.CharacterID_8, row.Camp_8), static row => (row.CharacterID_9, row.Camp_9),
        static row => (row.CharacterID_10, row.Camp_10),
    ];

    /// <summary>Keys of the finished lessons.</summary>
    public List<int> TeachingRecord { get; } = [];

    /// <summary>Starts the lesson that is held on a map. Returns false if there is none.</summary>
    /// <param name="hero">The hero of the lesson, for the map that all heroes' lessons share.</param>
    public bool EnterMap(int map, int hero)
    {
        if (map == NoviceMap) EnterNoviceLevel();
        else if (LessonsOn(map).FirstOrDefault() is not { } lesson) return false;
        else if (lesson.MapType < Heroes) EnterModeTeachingLevel(lesson.MapType, false);
        else EnterTeachingLevel(hero, 0, false);
        return true;
    }

    /// <summary>Returns whether lessons are held on the map. No other match is played there.</summary>
    public bool IsLesson(int map) => LessonsOn(map).Any();

    /// <summary>Returns the key under which the lesson of a match is recorded as finished.</summary>
    internal static int LessonOf(BattleSetupInfo match) =>
        match.Mode == LevelMode.Teaching && match.MapID != NoviceMap ? Heroes + match.PlayerList[match.MyPlayerIndex]!.CharacterID : (int)match.Mode;

    /// <summary>Starts the first lesson of a new player.</summary>
    public void EnterNoviceLevel()
    {
        SocketPlayer player = Me(1);
        Start(NoviceMap, LevelMode.Teaching, (int)player.playerID, player, [Seat(player, NoviceHero, 1)]);
    }

    /// <param name="connectServer">Whether the server is asked first and must agree to the lesson.</param>
    public void EnterTeachingLevel(int id, int skinId, bool connectServer)
    {
        if (Lesson(id + Heroes, "enter character teaching failed, invalid id : " + id) is not { } row) return;
        Ask(connectServer, () =>
        {
            SocketPlayer player = Me(1);
            PlayerInfo seat = Seat(player, id, 1);
            seat.skinID = skinId;
            Start(row.MapID, LevelMode.Teaching, id, player, [seat]);
        });
    }

    public void EnterModeTeachingLevel(int mode, bool connectServer)
    {
        if (ModeLesson(mode) is not { } row) return;
        Ask(connectServer, () =>
        {
            SocketPlayer player = Me(0);
            List<PlayerInfo> players = [Seat(player, row.CharacterID_Main, row.Camp_Main)];
            foreach (var at in others)
            {
                var (hero, camp) = at(row);
                if (hero > 0) players.Add(new PlayerInfo { PlayerIndex = players.Count, PlayerName = GetCharacterName(hero), Camp = camp, CharacterID = hero });
            }
            Start(row.MapID, (LevelMode)mode, mode, player, players);
        });
    }

    public bool IsOpenTeachingLevel(int mode) =>
        ModeLesson(mode) is { Level: not Never } row && DravNetworkManager.Instance.MainSocketPlayer is { } player && player.level >= row.Level;

    /// <summary>Tells the player why a lesson is still closed.</summary>
    public void TeachingLevelTips(int mode)
    {
        if (ModeLesson(mode) is not { } row || IsOpenTeachingLevel(mode)) return;
        string text = StringMgr.GetStrByID(eStringTypeEnum.UI, row.Level == Never ? NotYet : OpensAt);
        DravUIManager.Instance.OpenPopupPanelBase("", text.Replace("{0}", row.Level.ToString(CultureInfo.InvariantCulture)));
    }

    /// <summary>Returns the player's level from which on the lesson is open, or -1 for never.</summary>
    public int TeachingLevel(int mode) => ModeLesson(mode)?.Level ?? Never;

    /// <param name="key">Key of the lesson: a <see cref="LevelMode"/>, or the id of a hero plus <see cref="Heroes"/>.</param>
    public bool IsTeachingFinish(int key) => TeachingRecord.Contains(key);

    /// <summary>Returns the name of the character's player or, for characters without one such as monsters, the name of their kind.</summary>
    public static string NameOf(Character character) =>
        character.CharacterName is { Length: > 0 } name ? name : Instance.GetCharacterName(character.CharacterID);

    public string GetCharacterName(int id)
    {
        string name = DravUIUtility.HeroName(id);
        if (name == "") MDebug.LogError("get character name failed, id = " + id);
        return name;
    }

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void ReceiveTeachingRecord(MsgObject message) => ReceiveTeachingRecord(ProtoUtil.DeserializeProto<get_newplayer_teaching_record_toc>(message));
    public void ReceiveFinishTeaching(MsgObject message) => ReceiveFinishTeaching(ProtoUtil.DeserializeProto<finish_newplayer_teaching_toc>(message));

    internal void ReceiveTeachingRecord(get_newplayer_teaching_record_toc record)
    {
        TeachingRecord.Clear();
        TeachingRecord.AddRange(record.records);
    }

    /// <summary>True during a match or an unfinished lesson.</summary>
    static bool IsInMatch => BattleEngine.Current is { } match && match.MapScript?.GetLogicComponent<GameLogicTeaching>() is not { IsFinished: true };

    /// <summary>
    /// Records a finished lesson and shows its reward like that of a match. The first lesson has shown its reward already, and a player who
    /// is in another match by now is not interrupted.
    /// </summary>
    internal void ReceiveFinishTeaching(finish_newplayer_teaching_toc reply)
    {
        int lesson = reply.teach_id;
        TeachingRecord.Add(lesson);
        if (lesson == (int)LevelMode.Teaching || IsInMatch) return;
        SettlementSystem.Instance.SetReward(lesson);
        SceneLoader.Instance.Live()?.LoadSceneTransitLoading(static () =>
        {
            Util.CallMethod("FinishRewardCtrl", "Awake", []);
            Util.CallMethod("FinishRewardCtrl", "TeachingFinish", []);
        }, "Settlement");
    }

    /// <summary>Returns the gold for finishing a lesson.</summary>
    internal static int RewardOf(int lesson) =>
        TableMapTeachingScriptable.Get()?.GetData(lesson) is { } row ? TableRewardScriptable.Get()?.GetData(row.RewardID * SubRewards)?.V1 ?? 0 : 0;

    static IEnumerable<TableMapTeaching> LessonsOn(int map) => TableMapTeachingScriptable.Get()?.GetAllData().Values.Where(row => row.MapID == map) ?? [];

    static TableMapTeaching? ModeLesson(int mode) => Lesson(mode, "enter mode teaching failed, invalid mode : " + mode);

    static TableMapTeaching? Lesson(int id, string complaint)
    {
        TableMapTeaching? row = TableMapTeachingScriptable.Get()?.GetData(id);
        if (row is null) MDebug.LogError(complaint);
        return row;
    }

    static void Ask(bool connectServer, Action start)
    {
        if (connectServer) Lockstep.Instance.RequestOfflineBattle(start);
        else start();
    }

    static SocketPlayer Me(int id) => DravNetworkManager.Instance.PlayerOrGuest(id, GameConst.DebugPlayerName);

    static PlayerInfo Seat(SocketPlayer player, int hero, int camp) =>
        new() { PlayerID = player.playerID, PlayerName = player.playerName, FacelookID = player.facelook, Camp = camp, CharacterID = hero };

    static void Start(int map, LevelMode mode, int seed, SocketPlayer player, List<PlayerInfo> players) => Lockstep.Instance.LoadBattle(new BattleSetupInfo
    {
        MapID = map,
        Mode = mode,
        Type = LevelType.Teaching,
        RandomSeed = seed,
        FrameInterval = FrameInterval,
        MyPlayerIndex = 0,
        MainPlayerID = player.playerID,
        MaxCamp = TableMapScriptable.Get()?.GetData(map)?.CampCount ?? 1,
        MaxPlayers = players.Count,
        PlayerList = [.. players],
    }, offline: true, reconnectLoading: false);
}
