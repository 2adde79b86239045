using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using DravGame.Skill;
using Engine.Basics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>Characters other than heroes. Each stands at the origin and belongs to player 0; player 1 is an enemy.</summary>
public sealed class SpecialCharacterTests
{
    const int Unit = 3;

    // The rows hold: the kind of trap, how far aside and above the enemy stands, and the frames in which the trap catches the enemy and is gone (0: never).
    [Theory]
    [InlineData("ItemMine1", 3.9, 0, "32 47")]
    [InlineData("ItemMine1", 4, 0, "0 0")]
    [InlineData("ItemMine1", 1, 0.5, "0 0")]
    [InlineData("ItemBoomMine1", 2.9, 0, "32 47")]
    [InlineData("ItemBoomMine1", 3, 0, "0 0")]
    [InlineData("PulsedField", 2.9, 0, "2 47")]
    [InlineData("BananaPeel", 2.9, 0, "2 2")]
    [InlineData("Fuel", 3.9, 0, "1 76")]
    public void ATrapCatchesEnemiesNearIt(string kind, double aside, double up, string expected)
    {
        using var match = Start(kind);
        Character trap = Spawn(match), enemy = Heroes.Of(match, 1);
        enemy.SetPosition(new VInt3(Heroes.Fixed(aside), Heroes.Fixed(up), VFixedPoint.Zero));
        int caught = 0, gone = 0;
        for (int frame = 1; frame <= 90; frame++)
        {
            match.Step();
            if (caught == 0 && (enemy.SkillComp.GetAttachedBuffs().Count > 0 || enemy.IsStatsActive(CharacterStateType.Disarm))) caught = frame;
            if (gone == 0 && !trap.Alive) gone = frame;
        }
        Assert.Equal(expected, $"{caught} {gone}");
    }

    [Theory]
    [InlineData("ItemMine1")]
    [InlineData("Fuel")]
    public void ADestroyedTrapCatchesNobody(string kind)
    {
        using var match = Start(kind);
        Character trap = Spawn(match), enemy = Heroes.Of(match, 1);
        trap.Die(null, null, Character.DieType.normal);
        enemy.SetPosition(VInt3.forward);
        match.Step(60);
        Assert.Empty(enemy.SkillComp.GetAttachedBuffs());
    }

    // The rows hold: the kind of barrel, the frames in which it is hit, and the frame in which it bursts.
    [Theory]
    [InlineData("Barrel", new[] { 1 }, 23)]
    [InlineData("Barrel", new[] { 1, 11 }, 33)]
    [InlineData("FlameBarrel", new int[0], 46)]
    [InlineData("FlameBarrel", new[] { 1 }, 23)]
    [InlineData("FlameBarrel", new[] { 38 }, 46)]
    public void ABarrelHasAFuse(string kind, int[] hits, int end)
    {
        using var match = Start(kind);
        Character barrel = Spawn(match);
        Assert.True(barrel.IsHideUI());
        BuffInstance poison = match.Engine.BuffMgr.AddBuff(null, barrel, 11, VFixedPoint.Create(9), 0, false)!;
        var killers = new List<(Character?, Character?)>();
        BattleEvents.CharacterDie.Register((_, killer, damage, _) => killers.Add((killer, damage?.Caster)));
        int frame = 0;
        while (barrel.Alive && frame < 90)
        {
            if (hits.Contains(++frame)) poison.DealDamage(barrel, VFixedPoint.Create(200), Heroes.Of(match, 1));
            poison.DealDamage(Heroes.Of(match, 1), VFixedPoint.One, Heroes.Of(match, 0));
            match.Step();
        }
        Assert.Equal(end, frame);
        Character? killer = hits.Length > 0 ? Heroes.Of(match, 1) : null;
        Assert.Equal([(killer, killer)], killers);
    }

    [Theory]
    [InlineData(false, 0.4, false)]
    [InlineData(true, 0, true)]
    public void AWallAbsorbsAsMuchDamageAsItHasHealth(bool isInvulnerable, double rest, bool stands)
    {
        using var match = Start("Shield");
        var wall = (Shield)Spawn(match);
        (wall.IsStatic, wall.CurrHP) = (true, VFixedPoint.Create(10));
        if (isInvulnerable) Heroes.Of(match, 0).TurnOnState(CharacterStateType.CannotDamage, VFixedPoint.One);
        var hit = new Damage { Caster = Heroes.Of(match, 1), Amount = Heroes.Fixed(10.4) };
        wall.TakeDamage(hit);
        Assert.Equal(rest, hit.Amount.ToFloat, 0.001);
        Assert.Equal(stands, wall.Alive);
    }

    [Theory]
    [InlineData("EngineerRobot")]
    [InlineData("SubstitudeAssassin")]
    public void ASummonIsWorthTheExperienceOfItsOwnersLevel(string kind)
    {
        using var match = Start(kind);
        match.Engine.MapScript.TableInBattleExp = new TableIOExpScriptable();
        match.Engine.MapScript.TableInBattleExp.Add(new TableIOExp { ID = Unit * 1000 + 1 });
        match.Engine.MapScript.TableInBattleExp.Add(new TableIOExp { ID = Unit * 1000 + 3, SumExp = 300 });
        Heroes.Of(match, 0).PropertyComp.IOLevel = 3;
        Assert.Equal(300, Spawn(match).GetIOExp());
    }

    [Fact]
    public void AnEyeShowsItsTime()
    {
        using var match = Start("ItemEye");
        var eye = (ItemEye)Spawn(match);
        match.Step();
        Assert.Equal(100, eye.CurrHP.ToInt);
        eye.SetLifeTime(eye.Lifespan = VFixedPoint.Create(2));
        match.Step(15);
        Assert.Equal(50, eye.CurrHP.ToFloat, 1.0);
    }

    // The monster looks ahead, and is told to fire and walk backwards.
    [Theory]
    [InlineData("Monster", true)]
    [InlineData("PatrolMonster", false)]
    public void AMonsterTurnsBeforeItFires(string kind, bool walksMeanwhile)
    {
        using var match = Start(kind);
        Character monster = Spawn(match);
        int shots = 0;
        monster.GetSkillByID(1)!.OnResourceConsumed += () => shots++;
        monster.LocalWeaponOper(new WeaponOper { WeaponSlot = 1, InputType = (int)InputType.Up, IsValidDrag = true, AimWorldDisplacement = -VInt3.forward });
        match.Step();
        monster.LocalMovementOper(new MovementOper { MoveDir = -VInt3.forward, IsValidDrag = true });
        match.Step(4);
        Assert.Equal((0, walksMeanwhile), (shots, monster.Position.z < VFixedPoint.Zero));
        match.Step(5);
        Assert.Equal(1, shots);
    }

    /// <summary>A push drives off a monster that turns round, as one that stands.</summary>
    [Fact]
    public void AMonsterIsAlsoPushedWhileItTurns()
    {
        float Pushed(VInt3 way)
        {
            using var match = Start("PatrolMonster");
            Character monster = Spawn(match);
            monster.Push(VInt3.right * 8, VFixedPoint.Create(0.3f));
            monster.LocalMovementOper(new MovementOper { MoveDir = way, IsValidDrag = true });
            match.Step(4);
            return monster.Position.x.ToFloat;
        }
        Assert.Equal(Pushed(VInt3.forward), Pushed(-VInt3.forward), 0.01);
    }

    /// <summary>It does not walk while it turns.</summary>
    [Fact]
    public void TheModelOfAPatrollingMonsterWaitsUntilItHasTurned()
    {
        using var match = Start("PatrolMonster");
        Character monster = Spawn(match);
        var actor = new SceneObject("Actor").Add<CharacterActor>();
        for (int i = 0; i < 80; i++)
        {
            if (i % 4 == 0)
            {
                monster.LocalMovementOper(new MovementOper { MoveDir = i < 40 ? VInt3.forward : -VInt3.forward, IsValidDrag = true });
                match.Step();
            }
            monster.MoveComp.AffectActor(actor, 0.0165f);
            Assert.InRange(Vec3.Distance(monster.Position.vec3, actor.Placement.Position), 0, 0.6f);
        }
    }

    [Fact]
    public void ATurretTurnsLittleByLittle()
    {
        var tower = new BTower();
        for (int i = 0; i < 40; i++) tower.TurnTurret(VInt3.right);
        Assert.Equal(1, tower.TurretDirection.x.ToFloat, 0.02);
        for (int i = 0; i < 40; i++) tower.TurnTurret(VInt3.zero);
        Assert.Equal(1, tower.TurretDirection.z.ToFloat, 0.02);
    }

    static Match Start(string kind)
    {
        Match match = Heroes.Match(LevelMode.Team, 1, 2);
        match.Run.Expect("AI mismatch");
        TableCharacterScriptable.Get()!.Add(Rows.Make<TableCharacter>(
            $"ID={Unit} CharacterScript={kind} OriginalSkinID=1 HPMax=100 MoveSpeed=5 IsCanMove=T PhysicsEffect=T RecycleTime=9"));
        TableSkillScriptable.Use(Rows.Make<TableSkill>($"ID=1 CharacterID={Unit} AmmoPerAtk=-1 CanUseInTheAir=T SkillType=1"));
        TableSkillAnimScriptable.Use(Rows.Make<TableSkillAnim>("ID=1"));
        TableCharacterBattleUIScriptable.Use(new TableCharacterBattleUI { ID = Unit, SkillID0 = 1 });
        BuffRows.Use([.. new[] { 11, 14, 43, 75, 12301401, 12302701 }.Select(static id => BuffRows.Row(id, 1))]);
        return match.Start();
    }

    static Character Spawn(Match match)
    {
        Character owner = Heroes.Of(match, 0);
        owner.SetPosition(VInt3.zero);
        Character unit = match.Engine.CharacterMgr.Spawn(new CharacterManager.SpawnInfo
        {
            Id = Unit, Camp = 1, Type = CharacterType.Summon, HostIndex = owner.CharacterIndex, Forward = VInt3.forward,
        })!;
        switch (unit)
        {
            case Mine mine: mine.SetOwner(owner); break;
            case BananaPeel peel: peel.SetOwner(owner); break;
            case Fuel fuel:
                fuel.SetOwner(owner);
                fuel.LeftTime = VFixedPoint.Create(9);
                break;
            case EngineerRobot robot: robot.SetOwner(owner); break;
            case SubstitudeAssassin decoy: decoy.SetOwner(owner); break;
        }
        return unit;
    }
}
