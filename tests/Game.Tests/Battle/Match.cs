using System;
using System.Collections.Generic;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Content;
using Engine.Physics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Game.Tests.Content;

namespace Game.Tests.Battle;

/// <summary>
/// A match for tests, stepped frame by frame. An unexpected error line in the log fails the test.
/// <code>
/// using var match = new Match().Add(hero: 4, camp: 1).Add(hero: 19, camp: 2).Start();
/// match.Walk(0, VInt3.forward);
/// match.Step(15);
/// </code>
/// </summary>
public sealed class Match : IDisposable
{
    readonly List<PlayerInfo> players = [];
    FrameOpers next = new();

    /// <param name="withContent">Whether to load the shipped tables. Without them there is one bare map, and a test adds the rows that it needs.</param>
    public Match(bool withContent = true)
    {
        StaticState.Reset();
        Run = Headless.Start(withContent ? ContentFolder.Path : null);
        if (withContent)
        {
            TableContent.Current = new TableContent(ContentFolder.Path);
            GeniusMgr.Instance.LoadConfig();
            return;
        }
        // These errors are normal here: the bare map names no mode, and effect cues and behaviour trees have no rows or files.
        Run.Expect("Cannot find MapMode with name:");
        Run.Expect("Cinematic Preload:");
        Run.Expect("PlayCMT :");
        Run.Expect("Behaviour tree [");
        TableMapScriptable.Use(new TableMap { ID = 1, MapMode = 1, CampCount = 2 });
        TableMapUIScriptable.Use(new TableMapUI { ID = 1 });
    }

    public Headless Run { get; }

    /// <summary>The setup of the match. Tests change it before <see cref="Start"/>.</summary>
    public BattleSetupInfo Setup { get; } = new() { MapID = 1, Mode = LevelMode.Team, RandomSeed = 1, FrameInterval = 66 };

    public BattleEngine Engine { get; private set; } = null!;

    /// <summary>All frames played so far, which another match can <see cref="Replay"/>.</summary>
    public List<FrameOpers> Played { get; } = [];

    /// <summary>Records the state after each frame. Null: nothing is recorded.</summary>
    public StateLog? States { get; set; }

    /// <summary>Adds a player. The first one has index 0 and is the player of this client.</summary>
    public Match Add(int hero, int camp, PlayerType type = PlayerType.Player, int[]? talents = null)
    {
        int index = players.Count;
        players.Add(new PlayerInfo
        {
            PlayerID = 100 + index, PlayerIndex = index, PlayerName = "P" + index, CharacterID = hero, Camp = camp, Type = type,
            GeniusList = talents ?? PlayerInfo.EmptyGenius,
        });
        return this;
    }

    /// <summary>Adds players without heroes.</summary>
    public Match AddSeats(int count)
    {
        for (int i = 0; i < count; i++) Add(0, 1, PlayerType.Ghost);
        return this;
    }

    /// <summary>Loads the scene of a map. Without this call the match has a bare floor.</summary>
    public Match OnMap(int id)
    {
        Setup.MapID = id;
        SceneChange.Request(TableMapScriptable.Get()!.GetData(id)!.LogicScene);
        Run.Frames();
        return this;
    }

    /// <param name="engine">An engine with other rules or systems; null for the usual one.</param>
    /// <param name="withScene">Whether to set up what players see as well: camera, figures, panels.</param>
    public Match Start(MatchEngine? engine = null, bool withScene = false)
    {
        Setup.PlayerList = [.. players];
        Setup.MaxPlayers = players.Count;
        Setup.MaxCamp = TableMapScriptable.Get()!.GetData(Setup.MapID)!.CampCount;
        Setup.MainPlayerID = players.Count > 0 ? players[Setup.MyPlayerIndex].PlayerID : 0;
        engine ??= new MatchEngine();
        if (MapDataHolder.Instance.Live() is null)
        {
            LayFloor();
            // The bare floor has none of the objects that the rules of a mode need.
            engine.Rules ??= new EmptyMapScript();
        }
        Engine = Manager.Next = engine;
        if (withScene)
        {
            PutUpCamera();
            DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(Setup.MainPlayerID, "P0", 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
            new SceneObject("Lockstep").Add<Manager>();
        }
        else
        {
            BattleEngine.Create(Engine);
            new Manager().InitTables();
        }
        BlockSmarter.InitBlockSparseArray();
        Engine.SetupBattle(Setup, withScene);
        Run.Frames(0);
        return this;
    }

    /// <summary>Adds the main camera, which every battle scene has. It does not move.</summary>
    public static void PutUpCamera()
    {
        var camera = new SceneObject("Main Camera") { Tag = CameraView.MainTag };
        camera.Add<CameraView>();
        camera.Placement.LocalPosition = new Vec3(0, 15, -13);
        camera.Placement.LocalAngles = new Vec3(50, 0, 0);
    }

    public void Walk(int player, VInt3 direction) => Do(new PlayerOper
    {
        Index = player,
        MovementOper = new MovementOper { MoveDir = direction, InputType = (int)InputType.Drag, IsValidDrag = true },
    });

    public void Stand(int player) =>
        Do(new PlayerOper { Index = player, MovementOper = new MovementOper { InputType = (int)InputType.Up } });

    public void Use(int player, int slot, InputType phase, VInt3 aim = default) => Do(new PlayerOper
    {
        Index = player,
        WeaponOper = new WeaponOper
        {
            WeaponSlot = slot,
            InputType = (int)phase,
            AimWorldDisplacement = aim,
            IsValidDrag = aim != VInt3.zero,
            LockedCharacterIndex = -1,
        },
    });

    /// <summary>Presses a skill's button in one frame and lets it go in the next.</summary>
    public void Press(int player, int slot, VInt3 aim)
    {
        Use(player, slot, InputType.Down, aim);
        Step();
        Use(player, slot, InputType.Up, aim);
    }

    public void Command(int player, OutboundCommand command) => Do(new PlayerOper { Index = player, OutboundCommand = command });

    public void Command(int player, FrameOpCode code, params byte[] parameters) =>
        Command(player, new OutboundCommand { Command = code, ParamBytes = parameters });

    /// <summary>Queues an operation for the next frame.</summary>
    public void Do(PlayerOper oper) => next.PlayerOps.Add(oper);

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Play(next);
            next = new FrameOpers();
        }
    }

    /// <summary>Plays recorded frames, such as <see cref="Played"/> of another match.</summary>
    public void Replay(IEnumerable<FrameOpers> frames)
    {
        foreach (var frame in frames) Play(frame);
    }

    public void Dispose()
    {
        // Destroying the scene first keeps it from showing the result of the match.
        LockstepManager.Instance.Live()?.Object.DestroyNow();
        if (BattleEngine.Current is not null) BattleEngine.Destroy();
        StaticState.Reset();
        Run.Dispose();
    }

    /// <summary>Adds a floor of 400 by 400 units with its surface at height 0.</summary>
    static void LayFloor()
    {
        var floor = new SceneObject("Floor") { Layer = LayerManager.ID.OpaqueCollider }.Add<BoxCollider>();
        floor.Size = new Vec3(400, 2, 400);
        floor.Centre = new Vec3(0, -1, 0);
    }

    void Play(FrameOpers frame)
    {
        frame.FrameNum = Engine.Ticks + 1;
        Engine.Tick(frame, false, 1);
        Played.Add(frame);
        States?.Note(Engine);
        Run.Frames(0);
    }

    /// <summary>A lockstep manager that runs the engine of the test.</summary>
    sealed class Manager : LockstepManager
    {
        public static BattleEngine Next = null!;

        protected override BattleEngine CreateEngine() => BattleEngine.Create(Next);
    }
}
