using DravGame;
using Engine.Basics;
using Engine.Physics;
using Xunit;

namespace Game.Tests.Battle.Skill;

public sealed class BlinkTests
{
    const int Crossing = 1, Quarters = 7, ShadesBlink = 3;

    /// <summary>A hero outside the wall of the arena would be stuck there for the rest of the match, and one in the hall of the town out of reach.</summary>
    [Theory]
    [InlineData(Crossing, 0, 15, 0, 10)]
    [InlineData(Crossing, 0, 19, 0, 10)]
    [InlineData(Crossing, -10, -17, 0, -10)]
    [InlineData(Quarters, 36.5f, 32.5f, 4.07f, 0)]
    [InlineData(Quarters, -42.5f, 24.5f, 0, 5.2f)]
    [InlineData(Quarters, 35, 35, 3.6f, 3.6f)]
    public void ABlinkEndsInsideTheArena(int map, float x, float z, float ahead, float up)
    {
        using Match match = new Match().OnMap(map).Add(hero: 26, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = ProcessDebugLevel.ModeOf(map);
        // In the town nobody can use a skill in the first seconds.
        match.Start().Step(150);
        Character hero = match.Engine.GetPlayerCharacter(0)!;
        hero.SetPosition(MapOf.At(x, z));
        VInt3 outward = MapOf.At(ahead, up);
        match.Use(0, ShadesBlink, InputType.Down, outward);
        match.Step();
        match.Use(0, ShadesBlink, InputType.Drag, outward);
        match.Step(3);
        match.Use(0, ShadesBlink, InputType.Up, outward);
        match.Step(20);
        Vec3 start = new(x, 1, z), way = (hero.Position.vec3 - start) with { Y = 0 };
        Assert.False(Rays.Nearest(start, way, way.Length, LayerManager.Mask.AllBlockMove, out RayHit wall), $"{hero.Position} is behind {wall.Collider?.Object.Name}");
        Assert.InRange(hero.Position.y.ToFloat, -0.1f, 1.5f);
        Assert.NotEqual((x, z), (hero.Position.x.ToFloat, hero.Position.z.ToFloat));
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
