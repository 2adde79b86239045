using System;
using DravGame;
using Engine.Ui;

namespace Desktop.Show;

/// <summary>
/// A small match in which heroes use all their skills on dummies, one after the other and then from the other side, so that
/// every effect can be looked at.
/// </summary>
public sealed class CueShow : SceneComponent
{
    /// <param name="Hero">Of the list below.</param>
    /// <param name="Held">So many seconds before the stick is let go.</param>
    /// <param name="Before">Something else that happens to the hero.</param>
    sealed record Act(string Name, int Hero, int Slot, float Seconds, float Held = 0.1f, float Reach = 7, Action<Character>? Before = null);

    const int Ranger = 0, Breacher = 1, Confectioner = 2, Dummy = 3, Enemy = 4, Frame = 66;
    const int LevelUp = 10000004, Rebirth = 10000006, BeRevived = 10000029, Revived = 10000030, ShieldHit = 10000007;

    static readonly Act[] acts =
    [
        new("Rifle", Ranger, 1, 3, Held: 2),
        new("Grenade", Ranger, 2, 2.5f),
        new("Marked shots", Ranger, 3, 3.5f),
        new("Salvo", Ranger, 4, 3.5f, Reach: 9),
        new("Scattergun", Breacher, 1, 3, Held: 2, Reach: 4),
        new("Shock wave", Breacher, 2, 2, Reach: 4),
        new("Shoulder charge", Breacher, 3, 2.5f),
        new("Iron skin", Breacher, 4, 3),
        new("Bouncing bombs", Confectioner, 1, 4, Held: 2),
        new("Jelly wall", Confectioner, 2, 3, Reach: 4),
        new("Syrup", Confectioner, 3, 3.5f),
        new("Bomb storm", Confectioner, 4, 4),
        new("The enemy's rifle", Enemy, 1, 3, Held: 2),
        new("The enemy's grenade", Enemy, 2, 2.5f),
        new("Level up", Ranger, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(LevelUp)),
        new("Being revived", Ranger, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(BeRevived)),
        new("Revived", Ranger, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(Revived)),
        new("A hit on a shield", Breacher, 0, 1.5f, Before: static hero =>
            new CmtMgr().PlayCMT(ShieldHit, new CinematicInfo { Owner = hero, TargetPos = new Vec3(-2, 1, 0) }, 0)),
        new("Death", Enemy, 0, 4, Before: static hero => hero.Die(null, null, Character.DieType.normal)),
        new("Back again", Enemy, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(Rebirth)),
    ];

    public Text Title = null!;

    /// <summary>The number of the act to begin with.</summary>
    public int First;

    readonly FrameOpers frame = new();
    BattleEngine engine = null!;
    int next;
    float left, due, held = float.MaxValue;
    Act act = acts[0];

    public override void OnFirstFrame()
    {
        new SceneObject("Match").Add<LockstepManager>();
        engine = LockstepManager.GetBattleEngine()!;
        engine.SetupBattle(new BattleSetupInfo
        {
            MapID = 15,
            Mode = LevelMode.Team,
            FrameInterval = Frame,
            MaxCamp = 2,
            MaxPlayers = 5,
            MainPlayerID = 1,
            PlayerList = [Player(0, 1, 1), Player(1, 1, 4), Player(2, 1, 19), Player(3, 2, 4), Player(4, 2, 1)],
        }, true);
        next = First;
        // Only what the heroes do counts here.
        foreach (Canvas canvas in World.All<Canvas>())
            if (canvas.Object != Title.Object.Above<Canvas>()!.Object) canvas.Object.Active = false;
    }

    public override void OnFrame()
    {
        left -= Clock.FrameTime;
        held -= Clock.FrameTime;
        due += Clock.FrameTime;
        if (left <= 0) Begin(acts[next++ % acts.Length]);
        if (held <= 0)
        {
            Press(act, InputType.Up);
            held = float.MaxValue;
        }
        for (; due >= Frame / 1000f; due -= Frame / 1000f)
        {
            frame.FrameNum = engine.Ticks + 1;
            engine.Tick(frame, false, 1);
            frame.PlayerOps.Clear();
        }
    }

    void Begin(Act begun)
    {
        act = begun;
        left = act.Seconds;
        Title.Content = act.Name;
        TakePlaces();
        act.Before?.Invoke(Of(act.Hero));
        if (act.Slot == 0) return;
        Press(act, InputType.Down);
        held = act.Held;
    }

    /// <summary>Everybody is fresh again. Who has nothing to do stands aside.</summary>
    void TakePlaces()
    {
        for (int i = 0; i < engine.MaxPlayerCount; i++)
        {
            Character hero = Of(i);
            if (!hero.Alive) engine.CharacterMgr.ReviveCharacter(hero);
            hero.CurrHP = hero.MaxHP;
            hero.Info.Energy = VFixedPoint.Create(100);
            for (int slot = 1; slot <= 4; slot++) hero.GetSkillBySlot(slot)?.Ammo?.Reset(true);
            bool isOnStage = i == act.Hero || i == (act.Hero == Enemy ? Ranger : Dummy);
            float side = i is Dummy or Enemy || !isOnStage ? 1 : -1;
            hero.SetPosition(isOnStage ? new VInt3(new Vec3(side * act.Reach / 2, 0, 0)) : new VInt3(new Vec3(i * 2 - 4, 0, 12)));
            hero.SetFaceDirection(side < 0 ? VInt3.right : -VInt3.right);
        }
    }

    void Press(Act pressed, InputType phase) => frame.PlayerOps.Add(new PlayerOper
    {
        Index = pressed.Hero,
        WeaponOper = new WeaponOper
        {
            WeaponSlot = pressed.Slot,
            InputType = (int)phase,
            AimWorldDisplacement = new VInt3(new Vec3(pressed.Hero == Enemy ? -pressed.Reach : pressed.Reach, 0, 0)),
            IsValidDrag = true,
            LockedCharacterIndex = -1,
        },
    });

    Character Of(int player) => engine.GetPlayerCharacter(player)!;

    static PlayerInfo Player(int index, int camp, int hero) =>
        new() { PlayerID = index + 1, PlayerIndex = index, PlayerName = "", CharacterID = hero, Camp = camp, Type = PlayerType.Player };
}
