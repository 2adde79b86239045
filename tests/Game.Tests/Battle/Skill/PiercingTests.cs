using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Skills whose shots pass through several enemies or follow them. Their hero stands at the origin and fires ahead.</summary>
public sealed class PiercingTests
{
    const int Marker = 10078;

    /// <summary>Hits in their order, each as the victim's player index, and ":" with the damage where a test needs it.</summary>
    readonly List<string> hits = [];

    [Fact]
    public void AThrownCloakStrikesEverybodyOnceOnEachWay()
    {
        using var match = Start("CloakProjectile", "ID=1 CollisionR=0.3 CollisionH=0.3 MaxDistance=9", "ID=1303 CollisionR=0.3 CollisionH=0.3");
        Place(match, 3, 6);
        Cast(match, 40);
        Assert.Equal(["1:10", "2:10", "2:10", "1:10"], hits);

        // A flying cloak disappears when its thrower is far off all at once, as behind a gate: it would circle around him without end.
        Cast(match, 12);
        Heroes.Of(match, 0).SetPosition(new VInt3(20, 0, 0));
        match.Step(30);
        Assert.Empty(match.Engine.SkillMgr.Projectiles);
        Heroes.Of(match, 0).SetPosition(VInt3.zero);

        // It also disappears when its thrower is dead and cannot catch it.
        Cast(match, 12);
        Assert.Single(match.Engine.SkillMgr.Projectiles);
        Heroes.Of(match, 0).Die(null, null, Character.DieType.normal);
        match.Step(2);
        Assert.Empty(match.Engine.SkillMgr.Projectiles);
    }

    [Fact]
    public void AThrownCloakEndsAlsoWhenAnEnemyStandsWhereItsThrowerDoes()
    {
        using var match = Start("CloakProjectile", "ID=1 CollisionR=0.3 CollisionH=0.3 MaxDistance=9", "ID=1303 CollisionR=0.3 CollisionH=0.3");
        Place(match, 0);
        Cast(match, 40);
        Assert.Empty(match.Engine.SkillMgr.Projectiles);
        Assert.Equal(["1:10", "1:10"], hits);
    }

    /// <summary>The hat of hero 13 strikes around itself, and turns after eight units.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(7)]
    public void AHatStrikesTwoSideBySideOnceOnEachWay(int distance)
    {
        using Match match = new Match().Add(hero: 13, camp: 1).Add(hero: 1, camp: 2).Add(hero: 1, camp: 2).Start();
        match.Step(15);
        Heroes.Of(match, 0).SetPosition(VInt3.zero);
        for (int i = 1; i <= 2; i++) Heroes.Of(match, i).SetPosition(MapOf.At(i - 1.5f, distance));
        BattleEvents.CharacterTakeDamage.Register((victim, _) => hits.Add($"{victim.PlayerIndex}"));
        match.Step();
        match.Press(0, 3, VInt3.forward);
        match.Step(40);
        Assert.Equal(["1", "1", "2", "2"], hits.Order());
    }

    [Fact]
    public void EveryThirdBoltFindsTheWeakSpot()
    {
        using var match = Start("Crossbow", "ID=1 CollisionR=0.3 CollisionH=0.3 MaxDistance=4");
        Place(match, 3, 9);
        for (int i = 0; i < 4; i++) Cast(match, 10);
        Assert.Equal(["1:10", "1:10", "1:20", "1:10"], hits);

        // With the buff 2415200 on the caster, enemies behind the first are always hit at the weak spot. An enemy with the buff 24011 is not hit at all.
        hits.Clear();
        Place(match, 2, 3);
        BuffMgr buffs = match.Engine.BuffMgr;
        buffs.AddBuff(Heroes.Of(match, 0), Heroes.Of(match, 0), 2415200, 0, false);
        Cast(match, 10);
        Place(match, 100, 3);
        Cast(match, 10);
        Assert.Equal(["2:20", "2:10"], hits.Skip(1));
        Place(match, 2, 3);
        buffs.AddBuff(Heroes.Of(match, 0), Heroes.Of(match, 2), 24011, 0, false);
        Cast(match, 10);
        Assert.DoesNotContain(hits.Skip(3), static hit => hit[0] == '2');
    }

    [Fact]
    public void ABoltEndsAtAWall()
    {
        using var match = Start("Crossbow", "ID=1 CollisionR=0.3 CollisionH=0.3 ImpactAfterCollide=T");
        SolidBox.Put(new Vec3(0, 1, 5), new Vec3(9, 4, 1));
        Cast(match, 10);
        Assert.Empty(match.Engine.SkillMgr.Projectiles);
    }

    [Fact]
    public void FireFallsOnTheFiveNearest()
    {
        using var match = Start("Barrage");
        Place(match, 8, 3, 5, 4, 7, 6);
        Cast(match, 5);
        Assert.Equal([3, 4, 5, 6, 7], Heroes.Of(match, 0).GetSummons().Select(static marker => marker.Position.z.ToInt));
        match.Step(35);
        Assert.Empty(Heroes.Of(match, 0).GetSummons());
    }

    [Fact]
    public void TheMarkedAreShotWhereverTheyStand()
    {
        using var match = Start("DeadEye", "ID=2409 CollisionR=0.3 CollisionH=0.3 DestroyAfterImpact=T");
        Place(match, 3, -4, 5);
        match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 0), Heroes.Of(match, 2), 24092, 0, false);
        match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 1), Heroes.Of(match, 3), 24092, 0, false);
        Cast(match, 10);
        Assert.Equal(["2:10"], hits);
    }

    /// <summary>Starts a match of one hero against six, with a skill that has the given script.</summary>
    Match Start(string script, params string[] projectiles)
    {
        Match match = Heroes.Match(LevelMode.Team, 1, 2, 2, 2, 2, 2, 2);
        TableCharacterScriptable.Get()!.Add(new TableCharacter { ID = Marker, CharacterScript = "CureArea", OriginalSkinID = 1, HPMax = VFixedPoint.One });
        int own = projectiles.Length > 0 ? 1 : 0;
        TableSkillScriptable.Use(Rows.Make<TableSkill>(
            $"ID=1 CharacterID={Heroes.Hero} TakeEffectType=Single AffectedCamp=-1 MinDamage=10 StdDamage=10 "
            + $"AmmoPerAtk=-1 CanUseInTheAir=T ProjectileId={own} WeaponScript={script}"));
        TableSkillAnimScriptable.Use(Rows.Make<TableSkillAnim>(script is "Barrage" or "DeadEye" ? "ID=1 AtkFrm1=0.1" : "ID=1"));
        TableSkillTargetSelectScriptable.Use(Rows.Make<TableSkillTargetSelect>("ID=1 FixThrowSpeed=T InitThrowSpeed=20 InitialPosY=1"));
        TableSkillProjectileScriptable.Use([.. projectiles.Select(Rows.Make<TableSkillProjectile>)]);
        TableSkillBuffScriptable.Use(Buff(24011), Buff(24012), Buff(24092), Buff(2415200));
        match.Start();
        BattleEvents.CharacterTakeDamage.Register((victim, damage) => hits.Add($"{victim.PlayerIndex}:{damage.Amount.ToInt}"));
        return match;
    }

    /// <summary>Puts an enemy ahead at each of the distances, and the other enemies far away.</summary>
    static void Place(Match match, params int[] distances)
    {
        for (int i = 1; i <= 6; i++)
            Heroes.Of(match, i).SetPosition(i <= distances.Length ? new VInt3(0, 0, distances[i - 1]) : new VInt3(100, 0, 100));
    }

    static void Cast(Match match, int frames)
    {
        Assert.NotNull(Heroes.Of(match, 0).GetSkillByID(1)!.Trigger());
        match.Step(frames);
    }

    static TableSkillBuff Buff(int id) => new() { ID = id, BuffTime = VFixedPoint.Create(9), MaxStackTimes = 2 };
}
