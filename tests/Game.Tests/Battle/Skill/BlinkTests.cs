using DravGame;
using Xunit;

namespace Game.Tests.Battle.Skill;

public sealed class BlinkTests
{
    const int Crossing = 1, ShadesBlink = 3;

    /// <summary>A hero outside the wall of the arena would be stuck there for the rest of the match.</summary>
    [Theory]
    [InlineData(0, 15)]
    [InlineData(0, 19)]
    [InlineData(-10, -17)]
    public void ABlinkEndsInsideTheArena(float x, float z)
    {
        using Match match = new Match().OnMap(Crossing).Add(hero: 26, camp: 1).Add(hero: 1, camp: 2);
        match.Start().Step();
        Character hero = match.Engine.GetPlayerCharacter(0)!;
        hero.SetPosition(MapOf.At(x, z));
        VInt3 outward = MapOf.At(0, z > 0 ? 10 : -10);
        match.Use(0, ShadesBlink, InputType.Down, outward);
        match.Step();
        match.Use(0, ShadesBlink, InputType.Drag, outward);
        match.Step(3);
        match.Use(0, ShadesBlink, InputType.Up, outward);
        match.Step(20);
        Assert.True(BlockSmarter.IsInMapRange(hero.Position), hero.Position.ToString());
        Assert.InRange(hero.Position.y.ToFloat, -0.1f, 1.5f);
        Assert.NotEqual(MapOf.At(x, z).z, hero.Position.z);
    }

    /// <summary>The blink goes to the place aimed at. With the direction and length of the aim instead, it could end in a wall after a push.</summary>
    [Fact]
    public void APushedHeroBlinksToWhereHeAimed()
    {
        using Match match = new Match().OnMap(Crossing).Add(hero: 26, camp: 1).Add(hero: 1, camp: 2);
        match.Start().Step();
        Character hero = match.Engine.GetPlayerCharacter(0)!;
        hero.SetPosition(VInt3.zero);
        match.Press(0, ShadesBlink, MapOf.At(4, 0));
        match.Step();
        VInt3 aimed = hero.GetSkillBySlot(ShadesBlink)!.Result.AimedPosition;
        hero.TurnOnState(CharacterStateType.Crippled, VFixedPoint.One);
        hero.TurnOnState(CharacterStateType.CannotRotate, VFixedPoint.One);
        hero.SetPosition(MapOf.At(0, 2));
        match.Step(10);
        Assert.True(hero.Position.XZSqrDistance(aimed) < VFixedPoint.Create(0.1f), $"{hero.Position} instead of {aimed}");
    }
}
