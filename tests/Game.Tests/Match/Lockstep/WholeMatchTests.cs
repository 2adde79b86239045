using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Basics;
using Engine.Content;
using Engine.Platform;
using Engine.Running;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests;

/// <summary>Matches between computer heroes on the shipped maps, with everything that a player would see.</summary>
public sealed class WholeMatchTests : IDisposable
{
    const float FrameTime = 0.066f;
    const int ShortMatch = 6, ShortControl = 5, MostFrames = 3000, FewFrames = 150;

    static readonly int[] heroes = [1, 5, 17, 4, 26, 8];

    readonly string record = Path.GetTempFileName();
    Headless run = null!;

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
        File.Delete(record);
    }

    [Fact]
    public void AMatchGoesTheSameWaySeenReplayedAndUnseen()
    {
        Dictionary<int, int> seen = See(), replayed = Replay(static () => { }), unseen = PlayUnseen();
        Assert.InRange(seen.Count, 300, MostFrames);
        Assert.Equal((null, null), (Difference(seen, replayed), Difference(seen, unseen)));
    }

    /// <summary>The match is played without a server, with random input. A viewer watches its record and changes to another hero in every frame.</summary>
    [Theory]
    [InlineData(3), InlineData(4), InlineData(8)]
    public void ARecordShowsTheMatchThatWasPlayed(int map)
    {
        OpenClient();
        ProcessDebugLevel.Play(map, heroes[0]);
        var hand = new System.Random(map);
        Dictionary<int, int> played = Follow(() => DravNetworkManager.SendPlayerOpersPbFromLocal(OddOrder(hand)), FewFrames);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        File.Copy(Preferences.GetText("RecordName"), record, true);
        int view = 0;
        Assert.Equal((FewFrames, null), (played.Count, Difference(played, Replay(() => BattleEvents.InBattleMainPlayerSwitch.Trigger(view++ % 3), FewFrames))));
    }

    [Theory]
    [InlineData(0, false), InlineData(100, true)]
    public void ARecordThatIsCutOffSaysSoBesideItsResult(int lostBytes, bool isTold)
    {
        OpenClient();
        ProcessDebugLevel.Play(3, heroes[0]);
        Follow(static () => { }, 60);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        File.WriteAllBytes(record, File.ReadAllBytes(Preferences.GetText("RecordName"))[..^lostBytes]);
        Replay(static () => { });
        run.Frames(100, FrameTime);
        Assert.Equal((true, isTold), (run.Picture.ToText().Contains("\"So far\""), run.Picture.ToText().Contains("\"The recording ends here")));
    }

    [Fact]
    public void AFrozenMatchSaysSoAndGoesOnByItself()
    {
        ScriptedServer server = Begin();
        Follow(() => server.Tick(), 30);
        server.IsAlive = false;
        run.Frames(45, FrameTime);
        Assert.Contains("\"No signal\"", run.Picture.ToText());
        run.Frames(60, 0.5f);
        Assert.True(DravUIManager.Instance.IExistPanel("PopupPanel"));
        server.IsAlive = true;
        server.Tick();
        run.Frames(3, FrameTime);
        Assert.False(DravUIManager.Instance.IExistPanel("PopupPanel"));
    }

    static PlayerOper OddOrder(System.Random hand)
    {
        var way = new VInt3(new Vec3(hand.NextSingle() - 0.5f, 0, hand.NextSingle() - 0.5f));
        return new PlayerOper
        {
            MovementOper = new MovementOper { MoveDir = way, InputType = (int)InputType.Drag, IsValidDrag = true },
            WeaponOper = new WeaponOper
            {
                WeaponSlot = hand.Next(1, 5), AimWorldDisplacement = way * 9, InputType = hand.Next(3),
                IsValidDrag = true, LockedCharacterIndex = -1,
            },
        };
    }

    /// <summary>Returns the first frame after which two runs differ, or null when they are equal.</summary>
    static string? Difference(Dictionary<int, int> one, Dictionary<int, int> other)
    {
        foreach (var (frame, key) in one.OrderBy(static pair => pair.Key))
            if (other.GetValueOrDefault(frame) != key) return $"frame {frame} of {one.Count} and {other.Count}";
        return null;
    }

    static start_battle_toc Announcement()
    {
        start_battle_toc start = DrivenMatch.Announcement(debug: true);
        start.@params.random_seed = ShortMatch;
        start.@params.player_list.Clear();
        start.@params.player_list.AddRange(heroes.Select(static (hero, i) => new pb_battle_player
        { id = 100 + i, index = i, type = 1, camp = i / 3 + 1, character_id = hero, name = "P/" + i }));
        return start;
    }

    static PlayerOper[] HandOver() => [.. heroes.Select(static (_, i) => new PlayerOper { Index = i, OutboundCommand = FrameCommands.HandOver(2) })];

    void Open()
    {
        StaticState.Reset();
        run?.Dispose();
        run = Headless.Start(ContentFolder.Path, 1334, 750);
        TableContent.Current = new TableContent(ContentFolder.Path);
    }

    void OpenClient()
    {
        Open();
        StartEntrance.OpenWithoutSignIn(() => run.Frames());
        DrivenMatch.SignIn();
        // Frames of the match run in one piece: otherwise a verify key would be read in the middle of a frame.
        TableConstantScriptable.Get()!.GetData(45)!.Value = VFixedPoint.Zero;
    }

    Dictionary<int, int> See()
    {
        ScriptedServer server = Begin();
        var keys = Follow(() => server.Tick(server.CurrentFrame == 0 ? HandOver() : []));
        File.Copy(Preferences.GetText("RecordName"), record, true);
        return keys;
    }

    /// <summary>Opens a client and begins a match on a server.</summary>
    ScriptedServer Begin()
    {
        OpenClient();
        var server = new ScriptedServer();
        NetManager.Instance.udp = server;
        byte[] body = ProtoUtil.SerializeProto(Announcement());
        using (MsgObject message = MsgObject.Create(OpCode.REP_START_BATTLE_TOC, body, 0, body.Length))
            Assert.NotNull(Lockstep.Instance.CreateNetBattle(message));
        return server;
    }

    Dictionary<int, int> Replay(Action watch, int most = MostFrames)
    {
        OpenClient();
        DravNetworkManager.Instance.PlayRecordFile(record, 103, 0, false);
        return Follow(watch, most);
    }

    /// <summary>Plays to the end of the match, or for the given number of rendered frames. Returns the verify key after each frame of the match.</summary>
    Dictionary<int, int> Follow(Action serve, int most = MostFrames)
    {
        for (int i = 0; i < 200 && BattleEngine.Current?.MapScript is null; i++) run.Frames(1, FrameTime);
        BattleEngine engine = BattleEngine.Current!;
        Shorten(engine);
        var keys = new Dictionary<int, int>();
        for (int i = 0; i < most && engine.State != BattleEngine.EState.End; i++)
        {
            serve();
            run.Frames(1, FrameTime);
            if (engine.Ticks > 0) keys[engine.Ticks] = engine.GetVerifyKey();
        }
        return keys;
    }

    Dictionary<int, int> PlayUnseen()
    {
        Open();
        new LockstepManager().InitTables();
        SceneChange.Request("Crossing");
        run.Frames();
        BattleEngine engine = BattleEngine.Create();
        BlockSmarter.InitBlockSparseArray();
        start_battle_toc start = Announcement();
        var info = new BattleSetupInfo();
        info.Init(start.@params, start.battle_info, LevelType.Normal, 100);
        engine.SetupBattle(info, true);
        Shorten(engine);
        var keys = new Dictionary<int, int>();
        var frame = new FrameOpers();
        frame.PlayerOps.AddRange(HandOver());
        while (engine.State != BattleEngine.EState.End && engine.Ticks < MostFrames)
        {
            engine.Tick(frame, false, 1);
            frame.PlayerOps.Clear();
            keys[engine.Ticks] = engine.GetVerifyKey();
        }
        return keys;
    }

    static void Shorten(BattleEngine engine)
    {
        if (engine.MapScript is OccupyMode mode) mode.OccupyConfig.MaxControlProgress = VFixedPoint.Create(ShortControl);
    }
}
