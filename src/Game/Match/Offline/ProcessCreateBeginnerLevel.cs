using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>An offline match for new players: all against all, with computer heroes that the server has chosen.</summary>
public sealed class ProcessCreateBeginnerLevel : GameProcess
{
    const int GuidedMap = 9, MostRobots = 29, FaceLooks = 17;

    readonly stand_alone_toc proto;
    readonly ProcessListener listener;
    PlayerInfo[] playerList = [];
    bool isInited;

    /// <summary>Seconds left to choose a hero.</summary>
    float characterChooseTimeLeft;

    /// <summary>Index of the next player that the computer takes control of.</summary>
    int indexAIenabled = 1;

    public ProcessCreateBeginnerLevel(stand_alone_toc proto)
    {
        this.proto = proto;
        listener = new ProcessListener(this);
    }

    /// <summary>Starts the match; called by scripts.</summary>
    public static void Play(stand_alone_toc match) => GameProcessManager.Instance.AttachProcess(new ProcessCreateBeginnerLevel(match));

    static SocketPlayer? Me => DravNetworkManager.Instance.MainSocketPlayer;

    public override void OnInit()
    {
        base.OnInit();
        listener.Hear(MessageLocal.BeginnerlevelChooseHero, message => CreateLevel(message.GetParam<int>(0), message.GetParam<int>(1)));
        listener.Hear(MessageLocal.GameLogout, _ => Exit());
    }

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!isInited && (characterChooseTimeLeft -= deltaTime) <= 0) CreateLevel(Me is { } me ? Math.Max(me.heroID, 1) : 0, 0);
        if (isInited && BattleEngine.Current is { State: BattleEngine.EState.Running }) WarmUpAiPlayers();
    }

    public override void OnExit()
    {
        base.OnExit();
        listener.LetGo();
    }

    void CreateLevel(int id, int skinId)
    {
        if (isInited) return;
        isInited = true;
        int robots = proto.robots.Sum(static robot => Math.Clamp(robot.count, 0, MostRobots + 1));
        if (TableMapScriptable.Get()?.GetData(proto.map_id) is not { } map || robots > MostRobots)
        {
            MDebug.LogError($"Cannot start a beginner match on map {proto.map_id} with {robots} computer players");
            Exit();
            return;
        }
        playerList = GeneratePlayers(proto.robots, id, skinId);
        var setup = new BattleSetupInfo
        {
            MapID = proto.map_id,
            MyPlayerIndex = 0,
            PlayerList = playerList,
            FrameInterval = GameConst.LocalFrameDeliverInterval,
            Mode = LevelMode.IO,
            Type = LevelType.Normal,
            MainPlayerID = Me?.playerID ?? 0,
            MaxCamp = Math.Max(map.CampCount, playerList.Length),
            MaxPlayers = playerList.Length,
            RandomSeed = Guid.NewGuid().GetHashCode(),
        };
        if (!Lockstep.Instance.LoadBattle(setup, offline: true, reconnectLoading: false)) Exit();
        // The process ends together with its match.
        listener.Hear(MessageLocal.BattleFinished, _ => Exit());
        listener.Hear(MessageLocal.INTRO_UI_INIT, _ => Exit());
    }

    /// <summary>Returns the player, followed by the computer heroes, each in a camp of its own.</summary>
    static PlayerInfo[] GeneratePlayers(List<pb_character_robot> robots, int playerCharacterId, int skinId)
    {
        PlayerInfo player = GeneratePlayer(Me?.playerID ?? 0, 1, playerCharacterId, Me?.playerName ?? "");
        player.skinID = skinId;
        if (Me is { } me) player.FacelookID = me.facelook;
        List<PlayerInfo> players = [player];
        string[] names = ComputerNames.Without(player.PlayerName);
        foreach (pb_character_robot robot in robots)
        {
            for (int i = 0; i < robot.count; i++)
            {
                PlayerInfo next = GeneratePlayer(0, players.Count + 1, robot.character_id, names.Length > 0 ? names[players.Count % names.Length] : "");
                next.PlayerIndex = players.Count;
                players.Add(next);
            }
        }
        return [.. players];
    }

    static PlayerInfo GeneratePlayer(long playerId, int camp, int characterId, string name) =>
        new() { PlayerID = playerId, Camp = camp, CharacterID = characterId, PlayerName = name, FacelookID = Chance.Range(1, FaceLooks + 1) };

    /// <summary>
    /// Hands one computer hero per frame over to its AI, then starts the guide for the player. The AI is switched on by a frame command,
    /// since recordings contain only those.
    /// </summary>
    void WarmUpAiPlayers()
    {
        if (indexAIenabled < playerList.Length)
        {
            MainUI.SendOutboundFrame(FrameCommands.HandOver(ComputerLevels.Novice), playerList[indexAIenabled++].PlayerIndex);
            return;
        }
        Exit();
        if (proto.map_id == GuidedMap) GameProcessManager.Instance.AttachProcess(new ProcessBeginnerGuide());
    }
}
