using System;
using System.Collections.Generic;
using DravGame;
using DravNet;
using Engine.Running;
using Engine.Scenes;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests;

/// <summary>A match that runs as in the program: the scene loader loads it, and rendered frames drive it.</summary>
public sealed class DrivenMatch : IDisposable
{
    const float Rendered = 0.033f;

    static DrivenMatch current = null!;

    /// <summary>Another match, of which only the tables and the clock are used.</summary>
    readonly Match ground = new();

    /// <param name="inHalves">
    /// Whether a frame of the match runs in two rendered frames if no further frame is waiting. The second half runs without the frame's operations.
    /// </param>
    /// <param name="line">Connection to another server; null for <see cref="Server"/>.</param>
    public DrivenMatch(bool inHalves = true, RUDPConnection? line = null)
    {
        current = this;
        TableConstantScriptable.Get()!.GetData(45)!.Value = VFixedPoint.Create(inHalves ? 1 : 0);
        new SceneObject("MainLoop").Add<MainLoop>();
        new SceneObject("SceneLoader").Add<SceneLoader>();
        NetManager.Instance.udp = line ?? Server;
        Match.PutUpCamera();
        Scene = new SceneObject("Battle");
        Manager = Scene.Add<NotedManager>();
    }

    public Headless Run => ground.Run;
    public ScriptedServer Server { get; } = new();
    public SceneObject Scene { get; }
    public LockstepManager Manager { get; }
    public BattleEngine Engine => BattleEngine.Current!;

    /// <summary>The verify key after each frame of the match.</summary>
    public List<int> Keys { get; } = [];

    public StateLog? States { get; set; }

    /// <summary>Returns the battle server's announcement of a match of two heroes. The first player is the player of this client.</summary>
    public static start_battle_toc Announcement(bool debug = false)
    {
        var start = new start_battle_toc { battle_info = new pb_battle { battle_id = 77 }, @params = new pb_battle_params() };
        (start.@params.map_id, start.@params.random_seed, start.@params.mode) = (1, 5, (int)LevelMode.Team);
        (start.@params.frame_interval, start.@params.verify_interval, start.@params.debug) = (66, 10, debug);
        foreach ((int index, int hero) in new[] { (0, 4), (1, 19) })
        {
            start.@params.player_list.Add(new pb_battle_player
            { id = 100 + index, index = index, type = 1, camp = index + 1, character_id = hero, name = "P/" + index });
        }
        return start;
    }

    public void Announce(start_battle_toc start)
    {
        SignIn();
        Create(OpCode.REP_START_BATTLE_TOC, ProtoUtil.SerializeProto(start));
    }

    /// <summary>Signs in as the first player of <see cref="Announcement"/>.</summary>
    public static void SignIn() =>
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(100, "P/0", 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));

    public void Watch(start_battle_toc start)
    {
        Create(OpCode.REP_ENTER_WATCH_TOC,
            ProtoUtil.SerializeProto(new enter_watch_toc { watch_server_info = start.battle_info, @params = start.@params }));
    }

    /// <summary>Plays frames of the server, in which both heroes walk. Every fifth frame is empty.</summary>
    public void Play(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            int frame = Server.CurrentFrame;
            if (frame % 5 == 0) Server.Tick();
            else Server.Tick(Walk(0, frame), Walk(1, frame * 7));
            Run.Frames(2, Rendered);
        }
    }

    public void Dispose() => ground.Dispose();

    static void Create(OpCode code, byte[] body)
    {
        using MsgObject message = MsgObject.Create(code, body, 0, body.Length);
        Assert.NotNull(Lockstep.Instance.CreateNetBattle(message));
    }

    static PlayerOper Walk(int player, int turn) => new()
    {
        Index = player,
        MovementOper = new MovementOper
        {
            MoveDir = new VInt3(VFixedPoint.Create(turn % 3 - 1), VFixedPoint.Zero, VFixedPoint.One),
            InputType = (int)InputType.Drag,
            IsValidDrag = true,
        },
    };

    void Note(BattleEngine engine)
    {
        Keys.Add(engine.GetVerifyKey());
        // Playback speed and match type may differ in a replay, so the recorded state has fixed values for them.
        engine.CurrentPlaybackSpeed = 1;
        engine.Info.Type = LevelType.Normal;
        States?.Note(engine);
    }

    sealed class NotedManager : LockstepManager
    {
        protected override BattleEngine CreateEngine() => BattleEngine.Create(new MatchEngine { Rules = new NotedRules(current.Note) });
    }

    sealed class NotedRules(Action<BattleEngine> note) : EmptyMapScript
    {
        public override bool CheckShouldBattleEnd()
        {
            note(Engine);
            return false;
        }
    }
}
