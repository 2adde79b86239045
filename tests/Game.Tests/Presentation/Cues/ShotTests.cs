using System;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Input;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation.Cues;

/// <summary>The match decides a shot at once; players see it on its way.</summary>
public sealed class ShotTests
{
    const float Frame = 1 / 60f;

    [Fact]
    public void AShotLeavesInFrontOfAHeroWhoHasJustTurnedAndIsFeltWhenItArrives()
    {
        using var arena = new PlayedArena();
        float Distance(Character other) => Vec3.Distance(other.Position.vec3, arena.Hero.Position.vec3);
        Character target = arena.Hero;
        foreach (Character other in arena.Engine.GetCharacters(CharacterType.Monster))
            if (target == arena.Hero || Distance(other) < Distance(target)) target = other;
        var flash = target.Actor!.Object.Get<character_flashred>()!;
        arena.Run.Hold(15, Key.S);
        VFixedPoint health = target.CurrHP;
        arena.Press(PlayedArena.Weapon);
        while (target.CurrHP == health) arena.Run.Frames(1, Frame);
        Assert.Equal(0, flash.ElapsedTime);

        Placement? bullet = null;
        int frames = 0;
        for (; flash.ElapsedTime <= 0; frames++)
        {
            if (bullet is null && (bullet = World.All<LineView>().Find(line => line.Placement.Parent?.Name == "Bullet")?.Placement) is not null)
            {
                Vec3 ahead = bullet.Position - arena.Hero.Position.vec3, way = target.Position.vec3 - arena.Hero.Position.vec3;
                Assert.True(Vec3.Dot(ahead with { Y = 0 }, way.Normalized) > 0.5f, $"{ahead} on the way {way}");
            }
            arena.Run.Frames(1, Frame);
        }
        Assert.NotNull(bullet);
        Assert.InRange(frames * Frame, 0.5f * Distance(target) / 50, Distance(target) / 50 + 3 * Frame);
    }

    /// <summary>
    /// The Parasol's fourth drop bursts, and an arrow is special if the bow was fully drawn. Both also when they hit nobody. Two talents exchange the weapon
    /// for one that hits another area.
    /// </summary>
    [Theory]
    [InlineData(16, 1, 0, "Cloudburst", "0001")]
    [InlineData(6, 40, 3, "GreatPin", "1")]
    [InlineData(6, 40, 0, "GreatPin", "1")]
    [InlineData(6, 1, 3, "GreatPin", "0")]
    [InlineData(4, 1, 3, "HeavyBullet", "1", 499430)]
    [InlineData(3, 1, 2, "WideCrescent", "01", 399410)]
    public void ASpecialShotLooksSpecial(int hero, int held, int right, string look, string special, int talent = 0)
    {
        using var stage = new Stage(hero);
        if (talent > 0) stage.Match.Engine.BuffMgr.AddBuff(stage.Own, stage.Own, talent, 0, false);
        VInt3 aim = new(right, 0, right == 0 ? 6 : 0);
        string seen = "";
        foreach (char _ in special)
        {
            stage.Match.Use(0, 1, InputType.Down, aim);
            stage.Play(held);
            stage.Match.Use(0, 1, InputType.Up, aim);
            bool isSpecial = false;
            for (int i = 0; i < 60; i++)
            {
                if (i % 4 == 0) stage.Match.Step();
                stage.Show();
                isSpecial |= World.All<Drawable>().Exists(part => part.Object.ActiveInScene && (part.Placement.Parent?.Name == look || part.Placement.Parent?.Parent?.Name == look));
            }
            seen += isSpecial ? 1 : 0;
        }
        Assert.Equal(special, seen);
    }

    [Fact]
    public void TheSoundWaveOfThePulseRollsAboveTheGround()
    {
        using var stage = new Stage(11);
        VInt3 aim = new(0, 0, 6);
        stage.Match.Use(0, 3, InputType.Down, aim);
        stage.Play(1);
        stage.Match.Use(0, 3, InputType.Up, aim);
        Particles? wave = null;
        for (int i = 0; i < 120 && wave is null; i++)
        {
            if (i % 4 == 0) stage.Match.Step();
            stage.Show();
            wave = World.All<Particles>().Find(static part => part.Object.ActiveInScene && part.Name == "Back" && part.Placement.Parent?.Name == "ShockWave");
        }
        Assert.True(wave?.Placement.Position.Y > 0);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void AnOarSplintersOnlyOnWalls(bool isWallAhead)
    {
        const int Oar = 2221, Splinters = 222104;
        using var stage = new Stage(hero: 22);
        if (isWallAhead) SolidBox.Put(new Vec3(0, 1, 4), new Vec3(4, 4, 1));
        stage.Match.Engine.SkillMgr.CreateProjectile(new Projectile.ProjectileInfo
        {
            Id = Oar,
            CasterIndex = stage.Own.CharacterIndex,
            Position = VInt3.up,
            Velocity = VInt3.forward * 30,
            LifeTime = VFixedPoint.Half,
        }, (SkillScriptBase)stage.Own.GetSkillBySlot(1)!.Script);
        bool isSeen = false;
        for (int i = 0; i < 10; i++)
        {
            stage.Play();
            isSeen |= World.All<Cinematic>().Exists(static cue => cue.Info.ID == Splinters);
        }
        Assert.Equal(isWallAhead, isSeen);
    }

    /// <summary>Flames, water, pellets, a garden hose and lightning. Each hurts nobody behind a wall.</summary>
    [Theory]
    [InlineData(5, 1), InlineData(8, 1), InlineData(4, 1), InlineData(20, 2), InlineData(18, 1)]
    public void WhatAWallStopsIsNotSeenBehindIt(int hero, int slot)
    {
        using var stage = new Stage(hero);
        SolidBox.Put(new Vec3(0, 2, 4), new Vec3(20, 4, 1));
        stage.Own.SetFaceDirection(VInt3.forward);
        stage.Play(4);
        stage.Match.Use(0, slot, InputType.Down, VInt3.forward * 6);
        stage.Play();
        stage.Match.Use(0, slot, InputType.Up, VInt3.forward * 6);
        float farthest = 0;
        for (int i = 0; i < 8; i++)
        {
            foreach (Drawable look in World.All<Drawable>())
                if (look.Object.ActiveInScene && look.Placement.Parent is { Name: "Way" } way) farthest = MathF.Max(farthest, way.ToWorld(Vec3.Forward * 6).Z);
            stage.Play();
        }
        Assert.InRange(farthest, 2, 3.6f);
    }

    /// <summary>What bursts on a wall splashes and rings on the ground below. Each row is a hero and the slot of a throw.</summary>
    [Theory]
    [InlineData(9, 2), InlineData(11, 2), InlineData(12, 2), InlineData(14, 2), InlineData(15, 2), InlineData(16, 3), InlineData(17, 3)]
    [InlineData(19, 1), InlineData(19, 3), InlineData(25, 3), InlineData(26, 2)]
    public void PuddlesLieOnTheGround(int hero, int slot)
    {
        using var stage = new Stage(hero);
        SolidBox.Put(new Vec3(0, 2, 2), new Vec3(20, 4, 1));
        stage.Own.SetFaceDirection(VInt3.forward);
        stage.Play(4);
        stage.Match.Press(0, slot, VInt3.forward * 6);
        float highest = -1;
        for (int i = 0; i < 15; i++)
        {
            stage.Play();
            foreach (Particles look in World.All<Particles>())
                if (look is { Object.ActiveInScene: true, Name: "Ring" or "Pool", Count: > 0 }) highest = MathF.Max(highest, look.Placement.Position.Y);
        }
        Assert.InRange(highest, 0, 0.2f);
    }
}
