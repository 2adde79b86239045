using System.Globalization;
using System.Linq;
using DravGame;
using DravGame.Physics;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Aim;

public sealed class CalculatorTests
{
    const string Thrown = "SelectType=3 InitialPosY=1 InitialPosZ=0.5", Hard = Thrown + " FixThrowSpeed=T InitThrowSpeed=15";

    // The rows hold: cells of a throw, and how far it gets with the stick half out (5), all the way (10) and beyond (14).
    // A throw moves by whole frames, so it may fall short by the way of one frame.
    [Theory]
    [InlineData(Hard, 5, 10, 10)]
    [InlineData(Thrown + " FixAngle=T ThrowAngle=45", 5, 10, 10)]
    [InlineData(Thrown + " FixAngle=T ThrowAngle=45 FixThrowSpeed=T InitThrowSpeed=8", 7.8, 7.8, 7.8)]
    [InlineData(Hard + " MinRange=6", 8, 10, 10)]
    public void HowFarAThrowGets(string row, double half, double full, double beyond)
    {
        using var range = new ShootingRange(row);
        foreach (var (stick, distance) in new[] { (5, half), (10, full), (14, beyond) })
            Assert.InRange(Landing(range, stick), distance - 0.8, distance + 0.1);
    }

    /// <summary>The rows hold: cells of a throw, the stick's full radius, its position close to the centre, and the velocity of the throw.</summary>
    [Theory]
    [InlineData("SelectType=3 FixAngle=T ThrowAngle=45", 10, 0, "0 0 0")]
    [InlineData("SelectType=3 InitialPosY=1.4 FixThrowSpeed=T InitThrowSpeed=17 MaxRange=1", 256, 0.00390625, "0 -17 0")]
    public void AThrowAtOnesOwnFeet(string row, int fullStick, double stick, string velocity)
    {
        using var range = new ShootingRange(row, skill: "AimMaxLimit=" + fullStick);
        Assert.Equal(velocity, ShootingRange.Text(range.Aim(0, stick).MainVector));
    }

    /// <summary>The throw starts half a unit ahead of the hero, in the last row behind the wall on which he leans.</summary>
    [Theory]
    [InlineData(6.1f, false, 6)]
    [InlineData(6.1f, true, 10)]
    [InlineData(0.4f, false, 0.3)]
    public void AThrowStopsAtWallsButNotAtBodiesThatItCannotHurt(float wallAt, bool isBody, double end)
    {
        using var range = new ShootingRange(Hard);
        var wall = SolidBox.Put(new Vec3(0, 1, wallAt), new Vec3(4, 6, 0.2f));
        if (isBody) wall.Object.Add<ScenePhysicsEntity>();
        Assert.InRange(Landing(range, 10), end - 0.8, end + 0.1);
    }

    // The rows hold: a place, and the position of the stick for a throw to it from (0, 1, 0.5) at 10 units a second.
    [Theory]
    [InlineData("0 0 5", "0 0 4.5")]
    [InlineData("3 2 4.5", "3 0 4")]
    [InlineData("0 0 0.5", "0 0 0")]
    [InlineData("0 0 40", "0 0 0")]
    [InlineData("0 5.8 2.5", "0 0 10")]
    public void AThrowToAPlaceHasItsStickPosition(string place, string stick)
    {
        using var range = new ShootingRange(Thrown + " FixThrowSpeed=T InitThrowSpeed=10 MaxThrowAngle=60");
        Assert.Equal(stick, ShootingRange.Text(SmartCast.CalculateDisplacementByTarget(range.Shooter, At(place), range.Skill)));
    }

    /// <summary>Two throwing angles reach each place. Rounding must not choose between them.</summary>
    [Fact]
    public void TheFlatterArcIsTaken()
    {
        using var range = new ShootingRange(Thrown + " FixThrowSpeed=T InitThrowSpeed=17 MaxThrowAngle=45");
        for (int tenths = 20; tenths < 100; tenths++)
        {
            VInt3 place = ShootingRange.At(0, 0, tenths / 10.0);
            Assert.Equal(place.z.ToFloat - 0.5f, SmartCast.CalculateDisplacementByTarget(range.Shooter, place, range.Skill).z.ToFloat, 0.001f);
        }
    }

    // The rows hold: what stands around (4, 0, 0), the tag of the ground under the hero, and where a leap to (4, 0, 0) ends.
    [Theory]
    [InlineData("", "", "4 0.1 0")]
    [InlineData("box", "", "4 2.1 0")]
    [InlineData("box WallTags_METAL", "", "2.9 0.1 0")]
    [InlineData("box WallTags_GLASS", "", "4 0.1 0")]
    [InlineData("box WallTags_GLASS", "WallTags_GLASS", "4 2.1 0")]
    public void ALeapEndsWhereTheHeroCanStand(string there, string underfoot, string expected)
    {
        using var range = new ShootingRange("SelectType=4 Location=Blink MaxRange=8");
        if (there != "") SolidBox.Put(new Vec3(4, 1.9f, 0), new Vec3(2, 0.2f, 2), there["box".Length..].Trim());
        if (there.EndsWith("METAL")) SolidBox.Put(new Vec3(4, 1, 0), new Vec3(2, 1.9f, 2));
        if (underfoot != "") SolidBox.Put(new Vec3(0, -0.05f, 0), new Vec3(1, 0.12f, 1), underfoot);
        Assert.Equal(expected, ShootingRange.Text(range.Aim(5, 0).MainVector));
    }

    /// <summary>Heroes who leaped to the very wall of the map came out behind it, and were stuck there for the rest of the match.</summary>
    [Fact]
    public void ALeapKeepsAwayFromAWallRightBehindItsAim()
    {
        using var range = new ShootingRange("SelectType=4 Location=Blink MaxRange=8");
        SolidBox.Put(new Vec3(4, 1.9f, 0), new Vec3(2, 0.2f, 2), "WallTags_METAL");
        SolidBox.Put(new Vec3(5.02f, 1, 0), new Vec3(2, 2, 2));
        Assert.Equal("3.9 0.1 0", ShootingRange.Text(range.Aim(5, 0).MainVector));
    }

    // A wall stands at (3, 0, 0), a steep ramp at (-3, 0, 0).
    [Theory]
    [InlineData("0 3", true)]
    [InlineData("5 0", false)]
    [InlineData("-3 0", false)]
    [InlineData("0 500", false)]
    public void AThingMayStandOnFlatFreeGround(string place, bool isGood)
    {
        using var range = new ShootingRange("SelectType=4 Location=Place", "0 5");
        SolidBox.Put(new Vec3(3, 1, 0), new Vec3(0.5f, 2, 2));
        SolidBox.Put(new Vec3(-3, 0, 0), new Vec3(2, 0.5f, 2), angles: new Vec3(40, 0, 0));
        double[] stick = [.. place.Split(' ').Select(double.Parse)];
        Assert.Equal((isGood, At(place.Replace(" ", " 0 "))), (range.Aim(stick[0], stick[1]).ValidOperation, range.Skill.Result.MainVector));
    }

    // The rows hold: cells of the skill's aim, an enemy, and the aim. The stick points 4 units ahead.
    [Theory]
    [InlineData("SelectType=0 AssistStrength=9", "", "0 0 1")]
    [InlineData("SelectType=0 AssistStrength=9", "1 5", "1 0 5")]
    [InlineData("SelectType=0 AssistStrength=3", "1 5", "0 0 1")]
    [InlineData("SelectType=4 Location=Target", "", "0 0 4")]
    [InlineData("SelectType=4 Location=Target", "1 5", "1 0 5")]
    public void SkillsWithoutAPathAimAheadOrAtAnEnemy(string row, string enemy, string expected)
    {
        using var range = new ShootingRange(row + " OpenAssistSystem=T MaxAssistAngle=30", enemy);
        Assert.Equal(expected, ShootingRange.Text(range.Aim(0, 4).MainVector));
    }

    [Fact]
    public void TheGroundArrowStandsOnTheGroundWhereThereIsSome()
    {
        using var range = new ShootingRange("SelectType=1");
        VInt3 pit = new(0, 3, 300);
        Assert.Equal((new VInt3(2, 0, 4), pit),
            (StraightAimAssistCalculator.CalcGroundArrowPosition(new VInt3(2, -7, 4)), StraightAimAssistCalculator.CalcGroundArrowPosition(pit)));
    }

    [Fact]
    public void ASkillThatStartsAtItsCasterAimsAtTheLockedEnemy()
    {
        using var range = new ShootingRange("SelectType=4 Location=Self OpenAssistSystem=T MaxAssistAngle=30", "3 4");
        var result = range.Aim(0, 20);
        Assert.Equal(("0 0 1", "0 0 10", "0 1 10"), Told(result));
        Assert.Equal(("0.6 0 0.8", "3 0 4", "3 1 4"), Told(range.Aim(2, 3)));

        static (string, string, string) Told(TrajectoryCalculator.Result result) => (ShootingRange.Text(result.MainVector),
            ShootingRange.Text(result.GroundArrowPosition), ShootingRange.Text(result.AimedPosition));
    }

    /// <summary>Returns how far ahead a throw lands by its preview, which starts at the position in the table's row. A cast starts at the hand.</summary>
    static float Landing(ShootingRange range, double stick)
    {
        var result = range.Aim(0, stick, use: TrajectoryCalculator.EUseType.UI);
        return result.TrajectoryPoints[result.TrajectoryPointCount - 1].z.ToFloat;
    }

    static VInt3 At(string place)
    {
        double[] at = [.. place.Split(' ').Select(static part => double.Parse(part, CultureInfo.InvariantCulture))];
        return ShootingRange.At(at[0], at[1], at[2]);
    }
}
