using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Physics;
using DravGame.Skill;
using Engine.Basics;
using Engine.Content;
using Engine.Physics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Projectiles that fly from the origin, mostly ahead, where an enemy stands at 5 and in one test a wall at 10.</summary>
public sealed class ProjectileTests : IProjectileStateCallback
{
    readonly List<string> story = [];

    /// <summary>Called at each impact of the projectile; null: nothing more happens.</summary>
    Action? impact;

    // The rows hold: cells of the projectile, and its impacts, bounces and end, with their z.
    [Theory]
    [InlineData("DestroyAfterImpact=T", "enemy 5, end")]
    [InlineData("TakeEffectCondition=1 ImpactAfterCollide=T DestroyAfterImpact=T", "wall 9.9, end")]
    [InlineData("TakeEffectCondition=2 MaxDistance=12", "enemy 5, nothing 12, end")]
    [InlineData("TakeEffectCondition=3 MaxDistance=12", "nothing 12, end")]
    [InlineData("TakeEffectCondition=1 Bounciness=0.5 MaxDistance=12", "bounce 1 at 9.9, nothing 7.8, end")]
    [InlineData("TakeEffectCondition=1 StickBuilding=T", "nothing 9.9, end")]
    public void AProjectileMeetsTargetsAndWalls(string row, string expected)
    {
        using var match = Start(row);
        SolidBox.Put(new Vec3(0, 0, 11), new Vec3(10, 10, 2));
        Projectile shot = Shoot(match, new VInt3(0, 1, 0), new VInt3(0, 0, 30), lifeTime: 2);
        match.Step(35);
        Assert.Equal(expected, string.Join(", ", story));

        // Projectiles are reused: nothing of the first flight may change the second.
        shot.IgnoreLifeTime();
        story.Clear();
        shot.Init(match.Engine, shot.Info, shot.Config, this);
        match.Engine.SkillMgr.AddProjectile(shot);
        match.Step(35);
        Assert.Equal(expected, string.Join(", ", story));
    }

    // The rows hold: what stands before the enemy, the camp to which it belongs, and what the shot hits.
    [Theory]
    [InlineData("body", 2, "enemy 2.4, end")]
    [InlineData("body", 1, "wall 2.4, end")]
    [InlineData("shield", 2, "nothing 2, end")]
    [InlineData("shield", 1, "enemy 5, end")]
    public void AShotTellsBodiesAndShieldsFromWalls(string obstacle, int camp, string expected)
    {
        using var match = Start("ImpactAfterCollide=T DestroyAfterImpact=T");
        Character owner = match.Engine.CharacterMgr.Spawn(Heroes.Summon, camp, obstacle == "body" ? CharacterType.Summon : CharacterType.Shield,
            new VInt3(obstacle == "body" ? 9 : 0, 0, 3), VInt3.forward, false)!;
        (owner.Info.Define.BodyRadius, owner.Info.Define.Height) = (VFixedPoint.One, VFixedPoint.Two);
        if (obstacle == "body") PutBody(owner, new VInt3(0, 0, 3));
        Shoot(match, new VInt3(0, 1, 0), new VInt3(0, 0, 30));
        match.Step(5);
        Assert.Equal(expected, string.Join(", ", story));
    }

    /// <summary>The muzzle of a weapon can be on the other side of a thin wall.</summary>
    [Fact]
    public void NoShotBeginsBehindAWall()
    {
        using var match = Start("ImpactAfterCollide=T DestroyAfterImpact=T");
        SolidBox.Put(new Vec3(0, 1, 1), new Vec3(9, 2, 0.2f));
        Shoot(match, new VInt3(0, 1, 2), new VInt3(0, 0, 30));
        match.Step();
        Assert.Equal("wall 0.8, end", string.Join(", ", story));
    }

    /// <summary>One shot in a thousand flew through the wall that it hit, because the next frame began inside the wall.</summary>
    [Fact]
    public void AShotWhoseFrameEndsJustInsideAWallHitsTheWall()
    {
        using var match = Start("CollisionR=0 TakeEffectCondition=1 ImpactAfterCollide=T DestroyAfterImpact=T");
        var velocity = new VInt3(0, 0, 30);
        float end = (velocity * match.Engine.Dt).z.ToFloat;
        SolidBox.Put(new Vec3(0, 1, end + 0.499f), new Vec3(9, 2, 1));
        Shoot(match, new VInt3(0, 1, 0), velocity);
        match.Step(2);
        Assert.Equal("wall 1.9, end", string.Join(", ", story));
    }

    [Theory]
    [InlineData(0.1, "enemy 5, end")]
    [InlineData(3, "wall 5, end")]
    public void AFallingProjectileHitsOnlyCharactersBelow(double aside, string expected)
    {
        using var match = Start("ImpactAfterCollide=T DestroyAfterImpact=T");
        Shoot(match, new VInt3(Heroes.Fixed(aside), VFixedPoint.Create(6), VFixedPoint.Create(5)), new VInt3(0, -10, 0));
        match.Step(15);
        Assert.Equal(expected, string.Join(", ", story));
    }

    [Fact]
    public void AShotThatFollowsTurnsToItsTargetAndKeepsItsSpeed()
    {
        using var match = Start("MaxDistance=20");
        Character target = Heroes.Of(match, 1);
        Projectile shot = Shoot(match, new VInt3(0, 1, 0), new VInt3(0, 0, 10), target.CharacterIndex);
        target.SetPosition(new VInt3(4, 0, 4));
        target.TurnOnState(CharacterStateType.Transparent, VFixedPoint.One);
        match.Step();
        Assert.Equal(VFixedPoint.Zero, shot.Velocity.x);
        target.TurnOffState(CharacterStateType.Transparent);
        match.Step(5);
        Assert.InRange(shot.Velocity.x.ToFloat, 5, 10);
        Assert.InRange(shot.Velocity.magnitude.ToFloat, 9.9f, 10.1f);
        match.Step(6);
        Assert.Equal("enemy 4, end", string.Join(", ", story));
    }

    [Fact]
    public void AProjectileThatEndsAnotherDoesNotMoveTheRestTwice()
    {
        using var match = Start("DestroyAfterImpact=T");
        Projectile first = Shoot(match, new VInt3(9, 1, 0), new VInt3(0, 0, 10));
        Projectile second = Shoot(match, new VInt3(9, 1, 0), new VInt3(0, 0, 10));
        Shoot(match, new VInt3(0, 1, 4), new VInt3(0, 0, 30));
        impact = first.Terminate;
        match.Step();
        Assert.Equal("enemy 5, end, end", string.Join(", ", story));
        Assert.Equal(0.66f, second.Position.z.ToFloat, 0.01f);
    }

    [Fact]
    public void AFailingProjectileHoldsUpNoOther()
    {
        using var match = Start("MaxDistance=5");
        match.Run.Expect("broken");
        impact = () => throw new InvalidOperationException("broken");
        Projectile other = Shoot(match, new VInt3(9, 1, 0), new VInt3(0, 0, 1));
        Shoot(match, new VInt3(0, 1, 0), new VInt3(0, 0, 90));
        match.Step(10);
        Assert.Equal(0.66f, other.Position.z.ToFloat, 0.01f);
    }

    /// <summary>Puts a body that belongs to a character into the scene, and stops shots like a wall.</summary>
    static void PutBody(Character owner, VInt3 place)
    {
        Store.AddMaker("Bodies", static name =>
        {
            var template = new SceneObject(name) { Layer = LayerManager.ID.OpaqueCollider };
            template.Add<BoxCollider>().Size = new Vec3(2, 4, 1);
            template.Add<ScenePhysicsEntity>();
            return template;
        });
        ScenePhysicsEntity.CreatePhysicsEntity(owner, "Bodies/Tower")!.SetPosition(place);
    }

    Match Start(string row)
    {
        Match match = Heroes.Match(LevelMode.Team, 1, 2);
        TableSkillScriptable.Use(Rows.Make<TableSkill>($"ID=1 CharacterID={Heroes.Hero} AffectedCamp=-1"));
        TableSkillProjectileScriptable.Use(Rows.Make<TableSkillProjectile>($"ID=1 CollisionR=0.2 CollisionH=0.2 {row}"));
        match.Start();
        Heroes.Of(match, 1).SetPosition(new VInt3(0, 0, 5));
        return match;
    }

    Projectile Shoot(Match match, VInt3 from, VInt3 velocity, int target = 0, int lifeTime = 0) =>
        match.Engine.SkillMgr.CreateProjectile(new Projectile.ProjectileInfo
        {
            Id = 1,
            SkillId = 1,
            CasterIndex = Heroes.Of(match, 0).CharacterIndex,
            LockTargetIndex = target,
            Position = from,
            Velocity = velocity,
            LifeTime = VFixedPoint.Create(lifeTime),
        }, this)!;

    void IProjectileStateCallback.OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        story.Add($"{(impactTarget is not null ? "enemy" : impactTerrain ? "wall" : "nothing")} {impactPos.z.ToFloat:0.#}");
        impact?.Invoke();
    }

    void IProjectileStateCallback.OnProjectileBounce(Projectile projectile, VInt3 impactPos, Character? impactTarget) =>
        story.Add($"bounce {projectile.BounceTimes} at {impactPos.z.ToFloat:0.#}");

    void IProjectileStateCallback.OnProjectileTerminate(Projectile projectile) => story.Add("end");
}
