using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Ui;

namespace Desktop.Show;

/// <summary>
/// A small match in which heroes use all their skills on an enemy, one after the other, with an ally beside them, so that
/// every effect can be looked at.
/// </summary>
public sealed class CueShow : SceneComponent
{
    /// <param name="Hero">Index of the player whose hero acts.</param>
    /// <param name="Slot">Slot of the skill that the hero uses; 0 for none.</param>
    /// <param name="Held">Seconds for which the joystick of the skill is held.</param>
    /// <param name="Before">Called with the hero at the start, such as to let it die; null for nothing.</param>
    sealed record Act(string Name, int Hero, int Slot, float Seconds, float Held = 0.1f, float Reach = 7, Action<Character>? Before = null);

    const int Friend = 0, Enemy = 1, FirstHero = 2, Frame = 66;
    const int LevelUp = 10000004, Rebirth = 10000006, BeRevived = 10000029, Revived = 10000030, ShieldHit = 10000047;
    const float Farthest = 8;

    /// <summary>Events that look alike for every hero, such as a revival.</summary>
    static readonly Act[] commonActs =
    [
        new("Level up", FirstHero, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(LevelUp)),
        new("Being revived", FirstHero, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(BeRevived)),
        new("Revived", FirstHero, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(Revived)),
        new("A hit on a shield", FirstHero, 0, 1.5f, Before: static hero =>
            new CmtMgr().PlayCMT(ShieldHit, new CinematicInfo { Owner = hero, TargetPos = new Vec3(-2, 1, 0) }, 0)),
        new("Death", Enemy, 0, 4, Before: static hero => hero.Die(null, null, Character.DieType.normal)),
        new("Back again", Enemy, 0, 2, Before: static hero => hero.EffectComp.PlayCmt(Rebirth)),
    ];

    public Text Title = null!;

    /// <summary>Id of the only hero that is shown; 0 shows all.</summary>
    public int Hero;

    readonly FrameOpers frame = new();
    readonly List<Act> acts = [];
    BattleEngine engine = null!;
    int next;
    float left, due, held = float.MaxValue;
    Act act = commonActs[0];

    public override void OnFirstFrame()
    {
        int[] heroes = [.. TableCharacterScriptable.Heroes.Where(row => Hero == 0 || row.ID == Hero).Select(static row => row.ID).Order()];
        int[] all = [1, 4, .. heroes];
        new SceneObject("Match").Add<LockstepManager>();
        engine = BattleEngine.Current!;
        engine.SetupBattle(new BattleSetupInfo
        {
            MapID = 15,
            Mode = LevelMode.Team,
            FrameInterval = Frame,
            MaxCamp = 2,
            MaxPlayers = all.Length,
            MainPlayerID = FirstHero + 1,
            PlayerList = [.. all.Select(static (hero, i) => Player(i, i == Enemy ? 2 : 1, hero))],
        }, true);
        for (int i = FirstHero; i < all.Length; i++)
            for (int slot = 1; slot <= 4; slot++) acts.Add(Show(i, slot));
        if (Hero == 0) acts.AddRange(commonActs);
        // Hides the interface: only the heroes matter here.
        foreach (Canvas canvas in World.All<Canvas>())
            if (canvas.Object != Title.Object.Above<Canvas>()!.Object) canvas.Object.Active = false;
    }

    public override void OnFrame()
    {
        left -= Clock.FrameTime;
        held -= Clock.FrameTime;
        due += Clock.FrameTime;
        if (left <= 0) Begin(acts[next++ % acts.Count]);
        if (held <= 0)
        {
            Press(InputType.Up);
            held = float.MaxValue;
        }
        else if (held < float.MaxValue / 2) Press(InputType.Drag);
        for (; due >= Frame / 1000f; due -= Frame / 1000f)
        {
            frame.FrameNum = engine.Ticks + 1;
            engine.Tick(frame, false, 1);
            frame.PlayerOps.Clear();
        }
    }

    Act Show(int player, int slot)
    {
        Character hero = Of(player);
        var skill = hero.GetSkillBySlot(slot)!;
        float reach = MathF.Min(skill.Info.AimMaxLimit.ToFloat * 0.75f, Farthest);
        bool isWeapon = slot == Character.MainSkillSlot,
            isHeld = isWeapon && skill.IsAutomatic() || skill.Define.WeaponType == (int)WeaponType.AutomaticUnlimit;
        return new Act($"{hero.Info.Define.Name}: {skill.Define.Name}", player, slot, isWeapon ? 3 : slot == 4 ? 5 : 3.5f,
            isHeld ? 1.6f : 0.3f + skill.Define.MaxChargeTime.ToFloat, reach > 0 ? reach : 3);
    }

    void Begin(Act begun)
    {
        act = begun;
        left = act.Seconds;
        Title.Content = act.Name;
        TakePlaces();
        act.Before?.Invoke(Of(act.Hero));
        if (act.Slot == 0) return;
        Press(InputType.Down);
        held = act.Held;
    }

    /// <summary>Revives and heals all heroes, and puts them in their places. Those who do not take part in the current skill stand aside.</summary>
    void TakePlaces()
    {
        for (int i = 0; i < engine.MaxPlayerCount; i++)
        {
            Character hero = Of(i);
            if (!hero.Alive) engine.CharacterMgr.ReviveCharacter(hero);
            hero.CurrHP = i == Friend ? hero.MaxHP / 2 : hero.MaxHP;
            hero.Info.Energy = VFixedPoint.Create(100);
            for (int slot = 1; slot <= 4; slot++) hero.GetSkillBySlot(slot)?.Ammo?.Reset(true);
            hero.SetPosition(new VInt3(
                i == Friend ? new Vec3(-act.Reach / 2, 0, 3) : i == Enemy ? new Vec3(act.Reach / 2, 0, 0)
                : i == act.Hero ? new Vec3(-act.Reach / 2, 0, 0) : new Vec3(i * 1.5f - 20, 0, 14)));
            hero.SetFaceDirection(i == Enemy ? -VInt3.right : VInt3.right);
        }
    }

    void Press(InputType phase) => frame.PlayerOps.Add(new PlayerOper
    {
        Index = act.Hero,
        WeaponOper = new WeaponOper
        {
            WeaponSlot = act.Slot,
            InputType = (int)phase,
            AimWorldDisplacement = Of(Enemy).Position - Of(act.Hero).Position,
            IsValidDrag = true,
            LockedCharacterIndex = -1,
        },
    });

    Character Of(int player) => engine.GetPlayerCharacter(player)!;

    static PlayerInfo Player(int index, int camp, int hero) =>
        new() { PlayerID = index + 1, PlayerIndex = index, PlayerName = "", CharacterID = hero, Camp = camp, Type = PlayerType.Player };
}
