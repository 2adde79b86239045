using System;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravGame.Skill;
using Engine.Basics;
using Engine.Physics;
using Engine.Running;
using Engine.Scenes;

namespace Benchmarks;

/// <summary>
/// Measures a fight between two teams of five around a small place. Each hero runs in a circle and fires inward without pause, with forty
/// more projectiles in the air and six buffs on each hero.
/// </summary>
sealed class FightSubject : IProjectileStateCallback
{
    const int Heroes = 10, Shots = 40, Radius = 4, Grenade = 102;
    static readonly int[] usual = [1, 4, 19, 1, 4];
    static readonly VFixedPoint plenty = VFixedPoint.Create(1000000);

    /// <summary>The buffs of each hero: three without an effect, one that slows, one that weakens, one that hurts every second.</summary>
    static readonly TableSkillBuff[] buffs =
    [
        Buff(1, ""), Buff(2, ""), Buff(3, ""), Buff(4, "CharMod", "SPD", -1), Buff(5, "CharMod", "ED", -1), Buff(6, "DOT", factor: 1, interval: 1),
    ];

    readonly BattleEngine engine = BattleEngine.Create();

    /// <summary>The input of all heroes, frame by frame, for one round of the circles in which they run.</summary>
    readonly FrameOpers[] frames = [.. Enumerable.Range(0, 40).Select(static _ => new FrameOpers())];

    readonly int shots;
    int inTheAir;

    [Subject("match.fight")]
    static void Measure(Bench bench)
    {
        using Headless run = Headless.Start();
        run.Expect("");
        TableContent.Current = new TableContent(TablesSubject.ContentFolder(AppContext.BaseDirectory));
        var fight = new FightSubject(usual, Shots);
        bench.Time("match.fight", fight.Tick, "µs");
        bench.Bytes("match.fight.bytes", fight.Tick);
        BattleEngine.Destroy();
    }

    /// <summary>
    /// Measures a fight between ten copies of a hero, once for each hero. Any ten heroes cost less than ten copies of the most expensive one.
    /// </summary>
    [Subject("match.hero")]
    static void MeasureHeroes(Bench bench)
    {
        TableContent.Current = new TableContent(TablesSubject.ContentFolder(AppContext.BaseDirectory));
        var heroes = TableCharacterScriptable.Heroes.Select(static row => (row.ID, row.Name)).ToList();
        foreach (var (id, name) in heroes)
        {
            if (!bench.Wants("match.hero." + name)) continue;
            StaticState.Reset();
            using Headless run = Headless.Start();
            run.Expect("");
            TableContent.Current = new TableContent(TablesSubject.ContentFolder(AppContext.BaseDirectory));
            bench.Time("match.hero." + name, new FightSubject([id, id, id, id, id], 0).Tick, "µs");
            BattleEngine.Destroy();
        }
    }

    /// <param name="teams">Ids of the heroes, the same for both teams.</param>
    /// <param name="shots">Number of projectiles in the air besides those of the heroes.</param>
    FightSubject(int[] teams, int shots)
    {
        this.shots = shots;
        TableSkillBuffScriptable.Get()!.Add(buffs);
        new LockstepManager().InitTables();
        TableMapScriptable.Use(new TableMap { ID = 1, MapMode = 1, CampCount = 2, MapScript = "OldTraningTest", ExposeOpen = true });
        var floor = new SceneObject("Floor") { Layer = LayerManager.ID.OpaqueCollider }.Add<BoxCollider>();
        (floor.Centre, floor.Size) = (new Vec3(0, -1, 0), new Vec3(200, 2, 200));
        PlayerInfo[] players = [.. Enumerable.Range(0, Heroes).Select(i => new PlayerInfo
        {
            PlayerID = i + 1, PlayerIndex = i, PlayerName = "P" + i, CharacterID = teams[i / 2], Camp = i % 2 + 1, Type = PlayerType.Player,
        })];
        engine.SetupBattle(new BattleSetupInfo
        {
            MapID = 1, Mode = LevelMode.Team, RandomSeed = 1, FrameInterval = 66, PlayerList = players, MaxPlayers = Heroes, MaxCamp = 2,
        }, false);
        for (int i = 0; i < Heroes; i++) Prepare(engine.GetPlayerCharacter(i)!, i);
    }

    /// <summary>Puts a hero on a circle around the middle, with so much health and ammunition that neither runs out.</summary>
    void Prepare(Character hero, int index)
    {
        VInt3 outward = Direction(index, Heroes);
        hero.SetPosition(outward * VFixedPoint.Create(Radius));
        hero.Info.Buff[CharacterPropertyType.HPMax] = plenty;
        hero.CurrHP = hero.MaxHP;
        SkillCondition weapon = hero.GetSkillBySlot(1)!;
        weapon.Info.Buff[SkillPropertyType.MaxCount] = plenty;
        weapon.Ammo!.Reset(true);
        foreach (TableSkillBuff buff in buffs) engine.BuffMgr.AddBuff(hero, hero, buff.ID, 0, false);
        for (int i = 0; i < frames.Length; i++)
        {
            frames[i].PlayerOps.Add(new PlayerOper
            {
                Index = index,
                MovementOper = new MovementOper { MoveDir = Direction(i, frames.Length), InputType = (int)InputType.Drag, IsValidDrag = true },
                WeaponOper = new WeaponOper
                {
                    WeaponSlot = 1, InputType = (int)InputType.Drag, IsValidDrag = true,
                    AimWorldDisplacement = -outward * VFixedPoint.Create(Radius), LockedCharacterIndex = -1,
                },
            });
        }
    }

    static TableSkillBuff Buff(int serial, string effect, string attribute = "", int factor = 0, int interval = 0) => new()
    {
        ID = 99000 + serial, BuffTime = VFixedPoint.Create(-1), BuffHitRate_pct = VFixedPoint.One, MaxStackTimes = 1, AffectChrType = [0],
        EffectType = effect, EffectInfo = attribute, AttributeEffectFomula = 1, AttributeEffectFactor = VFixedPoint.Create(factor),
        EffectTrgInterval = VFixedPoint.Create(interval),
    };

    static VInt3 Direction(int part, int parts)
    {
        VFixedPoint angle = FMath.TwoPi * part / parts;
        return new VInt3(FMath.Trig.Cos(angle), VFixedPoint.Zero, FMath.Trig.Sin(angle));
    }

    void Tick(int count)
    {
        for (int i = 0; i < count; i++)
        {
            while (inTheAir < shots) Shoot();
            engine.Tick(frames[engine.Ticks % frames.Length], false, 1);
        }
    }

    void Shoot()
    {
        Character thrower = engine.GetPlayerCharacter(inTheAir++ % Heroes)!;
        engine.SkillMgr.CreateProjectile(new Projectile.ProjectileInfo
        {
            Id = Grenade, SkillId = Grenade, CasterIndex = thrower.CharacterIndex,
            Position = thrower.EyePos, Velocity = new VInt3(1, 12, 1), GravityScale = VFixedPoint.One,
        }, this);
    }

    void IProjectileStateCallback.OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain) { }
    void IProjectileStateCallback.OnProjectileBounce(Projectile projectile, VInt3 impactPos, Character? impactTarget) { }
    void IProjectileStateCallback.OnProjectileTerminate(Projectile projectile) => inTheAir--;
}
