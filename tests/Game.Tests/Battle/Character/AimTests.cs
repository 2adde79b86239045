using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class AimTests
{
    [Theory]
    [InlineData(null, null, true)]
    [InlineData(CharacterStateType.Untargettable, null, false)]
    [InlineData(CharacterStateType.Transparent, null, false)]
    [InlineData(CharacterStateType.Transparent, CharacterStateType.AntiTransparent, true)]
    [InlineData(CharacterStateType.ForceVisible, null, true)]
    public void StatesDecideWhoCanBeAimedAt(CharacterStateType? target, CharacterStateType? viewer, bool can)
    {
        using var match = Heroes.Start(1, 2, 2);
        Character enemy = Heroes.Of(match, 0), hero = Heroes.Of(match, 1), ally = Heroes.Of(match, 2);
        if (target is { } own) hero.TurnOnState(own, VFixedPoint.One);
        if (viewer is { } other) enemy.TurnOnState(other, VFixedPoint.One);
        Assert.Equal(can, hero.CanBeAimmedBy(enemy));
        Assert.Equal(target != CharacterStateType.Untargettable, hero.CanBeAimmedBy(ally));
        Assert.False(hero.CanBeAimmedBy(null));
    }

    [Fact]
    public void ASummonInTheGrassSeesForItsOwner()
    {
        using var match = Heroes.Start(1, 2);
        Character hidden = Heroes.Of(match, 0), hunter = Heroes.Of(match, 1);
        hidden.grassBuffState!.EnterGrass(7);
        Assert.False(hidden.CanBeAimmedBy(hunter));
        Character scout = hunter.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        scout.grassBuffState!.EnterGrass(7);
        Assert.True(hidden.CanBeAimmedBy(hunter));
        // A character in the state ForceVisible can be seen in grass by the camps in its CampMask.
        scout.grassBuffState.ExitGrass(7);
        hidden.TurnOnState(CharacterStateType.ForceVisible, VFixedPoint.One);
        hidden.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible)!.CampMask = 1 << 2;
        Assert.True(hidden.CanBeAimmedBy(hunter));
    }

    // The rows hold degrees: the opening angle of the lock, and the stick's direction before and after the correction (0: ahead, 90: right).
    [Theory]
    [InlineData(90, 30, 30)]
    [InlineData(90, 80, 45)]
    [InlineData(90, -80, -45)]
    [InlineData(360, 180, 180)]
    [InlineData(0, 100, 0)]
    public void ALockHoldsTheStickInItsCone(int opening, int stick, int result)
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        hero.LockCharacterDirection(2, VInt3.forward, VFixedPoint.Create(opening) * FMath.Trig.Deg2Rad);
        VInt3 corrected = hero.CorrectJoystickDir(Way(stick), 2);
        Assert.InRange((corrected - Way(result)).magnitude.ToFloat, 0, 0.1f);
        Assert.Equal(Way(stick), hero.CorrectJoystickDir(Way(stick), 1));
        hero.UnlockCharacterDirection();
        Assert.Equal(Way(stick), hero.CorrectJoystickDir(Way(stick), 2));

        static VInt3 Way(int degrees)
        {
            VFixedPoint angle = VFixedPoint.Create(degrees) * FMath.Trig.Deg2Rad;
            return new VInt3(FMath.Trig.Sin(angle), VFixedPoint.Zero, FMath.Trig.Cos(angle)) * 3;
        }
    }

    [Fact]
    public void AHeroNeverFacesStraightUp()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        hero.SetFaceDirection(VInt3.up * 3);
        Assert.Equal(VInt3.forward, hero.FaceDirection);
        hero.SetFaceDirection(VInt3.right * 3);
        Assert.Equal(VInt3.right, hero.FaceDirection);
    }
}
