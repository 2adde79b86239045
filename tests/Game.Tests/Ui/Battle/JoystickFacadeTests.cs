using System;
using DravGame;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>A training target stands before the hero: a tapped weapon aims at it by itself.</summary>
public sealed class JoystickFacadeTests : IDisposable
{
    readonly PlayedArena arena = new();

    public void Dispose() => arena.Dispose();

    JoystickFacade Facade => arena.Hud!.Joysticks!;

    [Fact]
    public void AHeldWeaponSendsOnlyNewTargets()
    {
        arena.Press(PlayedArena.Weapon);
        WeaponOper press = Assert.Single(arena.Told).WeaponOper!;
        Character target = arena.Engine.GetCharacter(press.LockedCharacterIndex)!;
        Assert.Equal(((int)InputType.Down, CharacterType.Monster), (press.InputType, target.Type));
        Assert.Equal(target, Facade.Result!.LockedChar);

        arena.Run.Frames(10);
        Assert.Single(arena.Told);

        target.Die(null, null, Character.DieType.normal);
        arena.Run.Frames(3);
        Assert.Equal((1, -1), (arena.Told[^1].WeaponOper!.WeaponSlot, arena.Told[^1].WeaponOper!.LockedCharacterIndex));
        Assert.Equal(2, arena.Told.Count);
    }

    [Fact]
    public void TheLaterOfTwoMovesInAFrameIsSent()
    {
        Facade.InsertMovementOper(1, true, VInt3.forward);
        Facade.InsertMovementOper(1, true, VInt3.right);
        arena.Run.Frames(2);
        PlayerOper oper = Assert.Single(arena.Told);
        Assert.Equal((VInt3.right, null), (oper.MovementOper!.MoveDir, oper.WeaponOper));
    }

    /// <summary>A hero who is knocked down cannot aim. Players whose hero is dead have no sticks until the hero is back.</summary>
    [Fact]
    public void AFallenHeroLetsTheWeaponGo()
    {
        arena.Press(PlayedArena.Weapon);
        arena.Run.Frames(3);
        arena.Hero.TurnOnState(CharacterStateType.ReduceHeight, VFixedPoint.One);
        arena.Told.Clear();
        arena.Run.Frames(5);
        // Slot -1, for no weapon, travels as one byte.
        Assert.Equal((0xFF, -1), (Assert.Single(arena.Told).WeaponOper!.WeaponSlot, arena.Told[0].WeaponOper!.LockedCharacterIndex));

        arena.Hero.Die(null, null, Character.DieType.normal);
        arena.Run.Frames(5);
        arena.Told.Clear();
        Assert.False(Facade.JoystickFreeMove.Object.ActiveInScene || Facade.WeaponJoysticks[0].Object.ActiveInScene);
        Facade.InsertMovementOper(1, true, VInt3.right);
        arena.Run.Frames(2);
        Assert.Empty(arena.Told);

        for (int i = 0; i < 400 && !arena.Hero.Alive; i++) arena.Run.Frames();
        arena.Run.Frames(2);
        Assert.True(Facade.JoystickFreeMove.Object.ActiveInScene && Facade.WeaponJoysticks[0].Object.ActiveInScene);
    }
}
