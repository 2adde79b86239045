using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>
/// An offline match for one player. The other places stay empty or get computer players. Set the public fields before the match starts.
/// </summary>
public sealed class ProcessDebugLevel : GameProcess
{
    /// <summary>Number of random names in the text table for players who have not signed in.</summary>
    const int KnownNames = 300;

    const int MostCamps = 30, FaceLooks = 17;

    /// <summary>Whether computer players take the other seats and play; else the seats stay empty.</summary>
    public bool IsStartAiWhenInit;

    /// <summary>Whether the other seats get heroes that only stand still.</summary>
    public bool IsOpponentStill;

    /// <summary>Whether the result is shown after the match.</summary>
    public bool HasResult;

    /// <summary>Whether every hero gets a random talent of each group.</summary>
    public bool IsFullGenius;

    public int MapId;

    /// <summary>Name of the player; replaced by the account's name when the player has signed in.</summary>
    public string MainPlayeName = GameConst.DebugPlayerName;

    public long MainPlayerId = 1;
    public int MainPlayerCharacterId = 1;
    public int MainPlayerCharacterSkinId;
    public int MainPlayerCamp = 1;
    public LevelMode Mode = LevelMode.IO;

    /// <summary>Whether all computer players get the player's hero.</summary>
    public bool IsAiSameWithMain;

    public bool IsDebugUiEnabled;

    /// <summary>Whether a survival match is played in pairs.</summary>
    public bool IsTeamMode;

    /// <summary>Ids of the map and the hero with which a match was last started.</summary>
    static (int Map, int Hero) last = (15, 1);

    readonly ProcessListener listener;

    /// <summary>True from the start of the match to its end.</summary>
    bool isPlaying;

    static ProcessDebugLevel() => StaticState.OnReset(static () => last = (15, 1));

    public ProcessDebugLevel() => listener = new ProcessListener(this);

    /// <summary>Settings of the match; null until <see cref="OnInit"/> has run.</summary>
    public BattleSetupInfo prepareBattle { get; private set; } = null!;

    bool IsRecorded => HasResult && IsStartAiWhenInit;

    /// <summary>Starts a match at once; no sign-in is needed. On the map of a lesson, that lesson is started instead.</summary>
    public static void Play(int mapId, int heroId)
    {
        last = (mapId, heroId);
        if (GuideModule.Instance.EnterMap(mapId, heroId)) return;
        GameProcessManager.Instance.AttachProcess(new ProcessDebugLevel
        {
            HasResult = true,
            MapId = mapId,
            MainPlayerCharacterId = heroId,
            MainPlayerCharacterSkinId = DravNetworkManager.Instance.MainSocketPlayer?.Growth(heroId)?.UseSkinID ?? 0,
            MainPlayeName = StringMgr.GetStrByID(eStringTypeEnum.PlayerName, Chance.Range(1, KnownNames + 1)),
            Mode = ModeOf(mapId),
            IsStartAiWhenInit = !IsRange(mapId),
            IsOpponentStill = IsRange(mapId),
        });
    }

    /// <summary>Returns the mode in which a map is played. Lessons and training ranges count as team matches.</summary>
    public static LevelMode ModeOf(int mapId) => (LevelMode)(TableMapScriptable.Get()?.GetData(mapId)?.Type ?? 0) switch
    {
        var mode and (LevelMode.IO or LevelMode.OverThrowBattle or LevelMode.Rank or LevelMode.Survival) => mode,
        _ => LevelMode.Team,
    };

    public static void PlayAgain() => PlayAs(last.Hero);

    /// <summary>
    /// Starts a match with another hero on the last map; called by scripts. For a player who has signed in, the lobby starts it, as it did the last one.
    /// </summary>
    public static void PlayAs(int heroId)
    {
        if (DravNetworkManager.Instance.MainSocketPlayer is { IsGuest: false }) Util.CallMethod("IntroUICtrl", "PlayAgain", []);
        else Play(last.Map, heroId);
    }

    public override void OnInit()
    {
        base.OnInit();
        if (MainLoop.Instance is { } loop) loop.ShowDebugInfo = true;
        SocketPlayer player = DravNetworkManager.Instance.PlayerOrGuest(MainPlayerId, MainPlayeName);
        MainPlayeName = player.playerName;
        if (player.IsGuest) player.heroID = MainPlayerCharacterId;
        player.faction = MainPlayerCamp;
        if (TableMapScriptable.Get()?.GetData(MapId) is not { } map)
        {
            MDebug.LogError($"There is no map {MapId}");
            Exit();
            return;
        }
        prepareBattle = Prepare(map);
        isPlaying = Lockstep.Instance.LoadBattle(prepareBattle, offline: true, reconnectLoading: false);
        if (!isPlaying)
        {
            Exit();
            return;
        }
        if (IsRecorded) Lockstep.Instance.Record(prepareBattle.BattleID, player, prepareBattle.Announce());
        listener.Hear(MessageLocal.BattleWillStart, _ => OnBattleWillStart());
        listener.Hear(MessageLocal.INTRO_UI_INIT, _ => Exit());
    }

    public override void OnExit()
    {
        base.OnExit();
        listener.LetGo();
        if (isPlaying) MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
    }

    BattleSetupInfo Prepare(TableMap map)
    {
        int camps = Math.Min(MostCamps, map.CampCount);
        var setup = new BattleSetupInfo
        {
            FrameInterval = GameConst.LocalFrameDeliverInterval,
            Type = LevelType.Normal,
            Mode = Mode,
            MapID = MapId,
            MaxCamp = camps,
            MaxPlayers = camps * map.MaxPlayerPerCamp,
            OnlyOnePlayerPerCamp = map.MaxPlayerPerCamp == 1,
            IsTrainLevel = true,
            RandomSeed = Guid.NewGuid().GetHashCode(),
            BattleID = Chance.Range(1, int.MaxValue),
            MainPlayerID = MainPlayerId,
            PlayerList = [.. GeneratePlayers(camps, map.MaxPlayerPerCamp)],
        };
        if (Mode == LevelMode.Survival && IsTeamMode) PairUp(setup);
        return setup;
    }

    void OnBattleWillStart()
    {
        if (IsStartAiWhenInit) BattleEvents.BattleStarted.Register(OnBattleStarted);
        // Turns the hero to face the training range, except in recorded matches: the turn is no frame command, so the recording would lack it.
        if (!IsRecorded) BattleEvents.InBattlePlayerAdd.Register(OnPlayerAdd);
        // Registered only when the match starts, because the manager of the match must handle the end of the match first.
        listener.Hear(MessageLocal.BattleFinished, _ => OnBattleFinished());
    }

    /// <summary>Ends the process with its match. Shows the result if that is wanted, and the match was decided or the player has left it.</summary>
    void OnBattleFinished()
    {
        isPlaying = false;
        Exit();
        if (HasResult && BattleEngine.Current is { } match && (match.IsDecided || LockstepManager.Instance is { IsForceEnd: true }))
            SettlementSystem.Instance.CurrentBattleEngineSettle(match);
    }

    /// <summary>Returns whether a map is for trying things out, with nobody to play against.</summary>
    public static bool IsRange(int mapId) => TableMapScriptable.Get()?.GetData(mapId)?.MapScript is "OldTraningTest" or "Fair";

    List<PlayerInfo> GeneratePlayers(int camps, int perCamp)
    {
        PlayerInfo main = GeneratePlayer(MainPlayerId, MainPlayerCamp, MainPlayerCharacterId, MainPlayeName, 0);
        main.skinID = MainPlayerCharacterSkinId;
        // In the growth mode, talents are chosen during the match.
        if (!IsFullGenius && Mode != LevelMode.IO && DravNetworkManager.Instance.MainSocketPlayer?.Growth(MainPlayerCharacterId) is { } own)
            main.GeniusList = own.ChosenTalents;
        List<PlayerInfo> players = [main];
        var chance = new System.Random(Guid.NewGuid().GetHashCode());
        string[] names = ComputerNames.Without(MainPlayeName);
        for (int camp = 1; camp <= camps; camp++)
        {
            var heroes = Endless(Shuffled(HeroesFor(camp), chance));
            for (int seat = camp == MainPlayerCamp ? 1 : 0; seat < perCamp; seat++)
            {
                int hero = Next(heroes) ?? MainPlayerCharacterId;
                string name = names.Length > 0 ? names[players.Count % names.Length] : "ROBOT" + players.Count;
                PlayerInfo player = GeneratePlayer(MainPlayerId + camp, camp, IsAiSameWithMain ? MainPlayerCharacterId : hero, name, players.Count);
                player.Type = IsStartAiWhenInit || IsOpponentStill ? PlayerType.AI : PlayerType.Ghost;
                player.skinID = IsAiSameWithMain ? MainPlayerCharacterSkinId : 0;
                players.Add(player);
            }
        }
        return players;
    }

    /// <summary>Returns the heroes that a camp may get; in the player's camp, the player's own hero is excluded.</summary>
    IEnumerable<int> HeroesFor(int camp) => TableCharacterScriptable.Heroes
        .Where(row => camp != MainPlayerCamp || row.ID != MainPlayerCharacterId).Select(row => row.ID);

    PlayerInfo GeneratePlayer(long playerId, int camp, int characterId, string name, int playerIndex) => new()
    {
        PlayerID = playerId,
        PlayerIndex = playerIndex,
        PlayerName = name,
        Camp = camp,
        CharacterID = characterId,
        ReviseLevel = TableIOVariableBalanceScriptable.LevelOf(characterId),
        FacelookID = Chance.Range(1, FaceLooks + 1),
        GeniusList = IsFullGenius ? OneTalentOfEachGroup(characterId) : PlayerInfo.EmptyGenius,
    };

    static int[] OneTalentOfEachGroup(int characterId)
    {
        var chance = new System.Random();
        return [.. (TableTalentNewScriptable.Get()?.GetAllData().Values.AsEnumerable() ?? []).Where(row => row.BelongCharacter == characterId)
            .GroupBy(row => row.TalentGroupID).Select(group => group.ElementAt(chance.Next(group.Count())).ID)];
    }

    static void PairUp(BattleSetupInfo setup)
    {
        for (int i = 0; i < setup.PlayerList.Length; i++) setup.PlayerList[i]!.Camp = i / 2 + 1;
        setup.OnlyOnePlayerPerCamp = false;
    }

    static int[] Shuffled(IEnumerable<int> ids, System.Random chance)
    {
        int[] mixed = [.. ids];
        chance.Shuffle(mixed);
        return mixed;
    }

    /// <summary>Returns the hero ids in their order, again and again without end.</summary>
    static IEnumerator<int> Endless(int[] ids)
    {
        while (ids.Length > 0)
            foreach (int id in ids) yield return id;
    }

    static int? Next(IEnumerator<int> ids) => ids.MoveNext() ? ids.Current : null;

    /// <summary>Turns the player's hero to face down the training range.</summary>
    static void OnPlayerAdd(Character hero)
    {
        if (hero.IsMainChar) hero.SetFaceDirection(-VInt3.forward);
    }

    static void OnBattleStarted()
    {
        BattleEngine engine = BattleEngine.Current!;
        foreach (Character hero in engine.GetCharacters(CharacterType.Player))
        {
            // The AI takes over by a frame command, since recordings contain only those.
            if (engine.GetPlayerInfo(hero.PlayerIndex)?.Type == PlayerType.AI)
                MainUI.SendOutboundFrame(FrameCommands.HandOver(ComputerLevels.Novice), hero.PlayerIndex);
        }
    }
}
