using System;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>The position at which players see a character between two frames of the match.</summary>
public sealed class ActorPlacementTests : IDisposable
{
    /// <summary>Seconds of a rendered frame: a quarter of a frame of the match.</summary>
    const float Frame = 0.0165f;

    readonly Yard yard = new();
    readonly CharacterActor actor = new SceneObject("Actor").Add<CharacterActor>();

    public ActorPlacementTests()
    {
        yard.Match.Engine.RunWithScene = true;
        yard.Hero.Actor = actor;
        Show();
        yard.Hero.SetPosition(VInt3.zero);
    }

    Vec3 Seen => actor.Placement.Position;
    Vec3 True => yard.Hero.Position.vec3;

    public void Dispose() => yard.Dispose();

    void Show(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            yard.Hero.FaceDirComp.AffectActor(actor, Frame);
            yard.Hero.MoveComp.AffectActor(actor, Frame);
        }
    }

    [Fact]
    public void TheActorWalksEvenlyAndCloseBehindItsCharacter()
    {
        yard.Match.Walk(0, VInt3.forward);
        yard.Match.Step();
        for (int i = 0; i < 200; i++)
        {
            float before = Seen.Z;
            if (i % 4 == 0) yard.Match.Step();
            Show();
            if (i > 20) Assert.InRange(Seen.Z - before, 0.07f, 0.1f);
            Assert.InRange(True.Z - Seen.Z, -0.2f, 0.7f);
        }

        // When frames of the match are late, the actor walks on, but no farther than 3.5 units.
        float late = Seen.Z;
        Show(40);
        Assert.InRange(Seen.Z - late, 3, 3.5f);
        yard.Hero.Position += new VInt3(0, 0, 20);
        late = Seen.Z;
        Show(3);
        Assert.Equal(late, Seen.Z);

        // A recording whose frames do not come is paused.
        yard.Hero.Position -= new VInt3(0, 0, 20);
        yard.Match.Engine.Info.Type = LevelType.Replay;
        Show(40);
        Assert.Equal(late, Seen.Z);
    }

    /// <summary>The character itself goes the new way only in the next frame of the match. Players would feel that delay at each turn.</summary>
    [Fact]
    public void TheActorTurnsInTheFrameThatBringsTheTurn()
    {
        foreach (VInt3 direction in (VInt3[])[VInt3.forward, VInt3.forward, VInt3.forward, VInt3.right])
        {
            yard.Match.Walk(0, direction);
            yard.Match.Step();
            Show(4);
        }
        Assert.InRange(Seen.X, 0.2f, 0.4f);
        Assert.Equal(0, True.X);
    }

    [Fact]
    public void TheActorFallsSmoothlyAndLandsWhereItsCharacterIs()
    {
        yard.Hero.SetPosition(new VInt3(0, 3, 0));
        yard.Match.Step(4);
        Show();
        Assert.InRange(Seen.Y, True.Y + 0.1f, 2.999f);
        for (int i = 0; i < 60; i++)
        {
            if (i % 4 == 0) yard.Match.Step();
            Show();
        }
        Assert.Equal(True, Seen);
    }

    [Fact]
    public void TheActorCatchesUpWithACharacterWhoSlidesAlongAWall()
    {
        SolidBox.Put(new Vec3(1, 0, 0), new Vec3(1, 4, 40));
        yard.Hero.Position += new VInt3(0, 0, 6);
        yard.Match.Walk(0, new VInt3(1, 0, 1).Normalize());
        for (int i = 0; i < 120; i++)
        {
            if (i % 4 == 0) yard.Match.Step();
            Show();
        }
        Assert.InRange(Vec3.Distance(True, Seen), 0, 1);
    }

    /// <summary>A hook pulls its caster 1.7 units in each frame of the match, much faster than a hero walks.</summary>
    [Fact]
    public void TheActorFliesEvenlyWithACharacterWhoIsCarried()
    {
        for (int i = 0; i < 40; i++)
        {
            float before = Seen.Z;
            if (i % 4 == 0)
            {
                yard.Hero.CarryTo(yard.Hero.Position + VInt3.forward * VFixedPoint.Create(1.7f));
                yard.Match.Step();
            }
            Show();
            if (i > 4) Assert.InRange(Seen.Z - before, 0.4f, 0.45f);
        }
    }

    /// <summary>A belt carries whoever stands or walks on it, wherever they look.</summary>
    [Theory]
    [InlineData(0, false), InlineData(180, false), InlineData(0, true)]
    public void TheActorRidesABeltEvenlyAndWithItsCharacter(int angle, bool walks)
    {
        actor.Placement.Angles = new Vec3(0, angle, 0);
        yard.Hero.SetFaceDirection(new VInt3(actor.Placement.Forward));
        for (int i = 0; i < 80; i++)
        {
            float before = Seen.X;
            if (i % 4 == 0)
            {
                yard.Hero.Velocity = new VInt3(3, 0, 0);
                if (walks) yard.Match.Walk(0, VInt3.forward);
                yard.Match.Step();
            }
            Show();
            if (i <= 20) continue;
            Assert.InRange(Seen.X - before, 0.04f, 0.06f);
            Assert.InRange(Vec3.Distance(True, Seen), 0, 0.3f);
        }
    }

    [Fact]
    public void TheActorRidesARaftEvenlyAndWithItsCharacter()
    {
        yard.PutRaft(VInt3.right);
        for (int i = 0; i < 60; i++)
        {
            float before = Seen.X;
            if (i % 4 == 0) yard.Match.Step();
            Show();
            if (i > 4) Assert.InRange(Seen.X - before, 0.015f, 0.018f);
        }
        Assert.Equal(True.X, Seen.X, 0.01f);
    }

    [Fact]
    public void TheActorJumpsWhenTheClientCatchesUp()
    {
        yard.Hero.MoveComp.PosOffset = Vec3.Up;
        yard.Match.Walk(0, VInt3.right);
        yard.Match.Step(4);
        Show();
        Assert.Equal(yard.Hero.MoveComp.ActorPosition + Vec3.Up, Seen);
        yard.Match.Step(5);
        Show();
        Assert.Equal(True, Seen);

        // After a broken line, the client often runs fewer frames at a time.
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), false, false);
        yard.Match.Step(2);
        Show();
        Assert.Equal(True, Seen);
    }

    [Theory]
    [InlineData(0.01f, 1, 5, 3)] // The actor is as good as there.
    [InlineData(4, 1, 5, 0.75f)] // It makes a quarter of the way, and of the height.
    [InlineData(4, -1, 5, 0)] // It moves away from the target.
    [InlineData(4, 1, 0.2f, 0.2f)] // It rises no faster than allowed.
    public void AnActorRisesInProportionToItsWay(float distance, float direction, float maxRise, float height) =>
        Assert.Equal(height, MovingComponent.GetYPos(Vec3.Zero, new Vec3(distance, 3, 0), new Vec3(direction, 0, 0), 1, maxRise));
}
