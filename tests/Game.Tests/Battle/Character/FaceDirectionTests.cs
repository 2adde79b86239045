using System;
using DravGame;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

public sealed class FaceDirectionTests : IDisposable
{
    readonly Yard yard = new();

    Character Hero => yard.Hero;

    public void Dispose() => yard.Dispose();

    [Fact]
    public void AHeroLooksWhereItAimsElseWhereItWalks()
    {
        yard.Match.Walk(0, VInt3.right);
        yard.Match.Step(2);
        Assert.Equal(VInt3.right, Hero.FaceDirection);
        yard.Match.Stand(0);
        yard.Match.Step(2);
        Assert.Equal(VInt3.right, Hero.FaceDirection);
        Hero.AimingVector = new VInt3(0, 0, -3);
        Hero.IsAiming = true;
        yard.Match.Step(2);
        Assert.Equal(-VInt3.forward, Hero.FaceDirection);
    }

    [Fact]
    public void AMonsterTurnsAtItsOwnPace()
    {
        Hero.FaceDirection = VInt3.forward;
        Hero.RotateSpeed = FMath.Pi;
        var face = new PatrolFaceDirectionComponent(Hero);
        face.HandleOper([new PlayerOper { MovementOper = new MovementOper { MoveDir = VInt3.right, IsValidDrag = true } }]);
        int frames = 0;
        for (; !face.IsRotateFinish() && frames < 100; frames++) face.Update(yard.Match.Engine.Dt);
        // A hero takes half a second for a quarter turn, and counts as turned when at most 18 degrees are left.
        Assert.Equal(7, frames);

        var actor = new SceneObject("Actor").Add<CharacterActor>();
        for (int i = 0; i < 3; i++) face.Update(yard.Match.Engine.Dt);
        face.AffectActor(actor, 0.02f);
        Assert.Equal(1, actor.Placement.Forward.X, 0.001f);

        // The hero ignores a drag of the stick that is too short, and turns to the aim of a weapon rather than to the walking direction.
        face.HandleOper([new PlayerOper { MovementOper = new MovementOper { MoveDir = -VInt3.right * VFixedPoint.Create(0.05f), IsValidDrag = true } }]);
        Assert.True(face.IsRotateFinish());
        face.HandleOper([new PlayerOper
        {
            MovementOper = new MovementOper { MoveDir = VInt3.right, IsValidDrag = true },
            WeaponOper = new WeaponOper { AimWorldDisplacement = -VInt3.right, IsValidDrag = true },
        }]);
        Assert.False(face.IsRotateFinish());

        // The model turns on in each rendered frame, and goes where the monster walks, wherever it looks.
        Hero.MoveComp.MoveDir = VInt3.forward;
        face.Update(yard.Match.Engine.Dt);
        face.AffectActor(actor, 0.0165f);
        Assert.Equal(MathF.Cos(MathF.PI * 0.0165f), actor.Placement.Forward.X, 0.0001f);
        Assert.Equal(1, face.CurMoveDir.Z, 0.001f);
    }
}
