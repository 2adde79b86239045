using System;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

public sealed class FloatMovingTests : IDisposable
{
    readonly Yard yard = new(flies: true);

    Character Drone => yard.Hero;
    FloatMovingComponent Moving => (FloatMovingComponent)Drone.MoveComp;

    public void Dispose() => yard.Dispose();

    [Fact]
    public void ADroneFliesOnlyWhenItIsSteeredAndThroughWalls()
    {
        SolidBox.Put(new Vec3(0, 0, 2), new Vec3(9, 9, 1));
        yard.Match.Walk(0, VInt3.forward);
        yard.Match.Step();
        Assert.Equal(VInt3.zero, Drone.Position);

        Moving.IsFollowState = false;
        for (int i = 0; i < 10; i++)
        {
            yard.Match.Walk(0, VInt3.right);
            yard.Match.Walk(0, new VInt3(0, 0, 9));
            yard.Match.Step();
        }
        yard.Match.Step(5);
        Assert.Equal(3.3f, Drone.Position.vec3.Z, 0.01f);
        Assert.Equal((0, 0), (Drone.Position.vec3.X, Drone.Position.vec3.Y));
    }

    /// <summary>
    /// The rows hold: the actor's height, the seconds of a rendered frame, and the next height. The actor shall hover 2 units above its summoner.
    /// </summary>
    [Theory]
    [InlineData(0, 0.02f, 1)]
    [InlineData(1.7f, 0.02f, 1.9f)]
    [InlineData(1.85f, 0.02f, 1.95f)]
    [InlineData(1.95f, 0.02f, 2)]
    [InlineData(0, 0.005f, 0.025f)]
    [InlineData(0, 0, 2)]
    public void TheActorOfADroneTrailsItsSummoner(float height, float frame, float next)
    {
        var summoner = new Character { Actor = new SceneObject("Host").Add<CharacterActor>() };
        summoner.Actor.Placement.Position = new Vec3(5, 0, 0);
        Drone.SummonOwner = summoner;
        Drone.Position = new VInt3(0, 2, 0);
        var actor = new SceneObject("Drone").Add<CharacterActor>();
        actor.Placement.Position = new Vec3(5, height, 0);
        Moving.AffectActor(actor, frame);
        Assert.Equal(next, actor.Placement.Position.Y, 0.001f);
    }

    /// <summary>Otherwise whoever enters a match would see a puppet far from where it fights.</summary>
    [Fact]
    public void TheActorIsAtItsDroneWhileTheClientCatchesUp()
    {
        yard.Match.Engine.RunWithScene = true;
        Drone.Actor = new SceneObject("Drone").Add<CharacterActor>();
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), false, false);
        Drone.Position = new VInt3(0, 0, 20);
        yard.Match.Step();
        Assert.Equal(Drone.Position.vec3, Drone.Actor.Placement.Position);
    }

    /// <summary>The Marksman's kite is carried above its hero, a third of a unit in each frame of the match, and has no summoner.</summary>
    [Fact]
    public void TheActorOfACarriedKiteFliesEvenly()
    {
        yard.Match.Engine.RunWithScene = true;
        var actor = new SceneObject("Kite").Add<CharacterActor>();
        Drone.Actor = actor;
        for (int i = 0; i < 40; i++)
        {
            float before = actor.Placement.Position.X;
            if (i % 4 == 0)
            {
                Drone.CarryTo(Drone.Position + VInt3.right * VFixedPoint.Create(0.33f));
                yard.Match.Step();
            }
            Moving.AffectActor(actor, 0.0165f);
            if (i > 4) Assert.InRange(actor.Placement.Position.X - before, 0.08f, 0.09f);
        }
    }
}
