using System.Linq;
using DravGame;
using DravGame.Physics;
using Engine.Basics;
using Engine.Content;
using Engine.Physics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Aim;

public sealed class AimAssistTests
{
    const string Assisted = "SelectType=1 OpenAssistSystem=T MaxAssistAngle=30";

    // The rows hold: cells of the skill's aim, the enemies' places as "x z", and whom the aim finds. The stick points ahead; a pillar stands at 6.5.
    // In the first row the aim locks on enemy 1 at (0.3, 5), not on enemy 2 at (-0.35, 5).
    [Theory]
    [InlineData(Assisted, "0.3 5, -0.35 5", "locked 1")]
    [InlineData(Assisted, "0.5 9, -0.2 2", "locked 2")]
    [InlineData(Assisted, "0.1 5, -2 5 first", "locked 2")]
    [InlineData(Assisted, "0 8, 1 5, -2 5", "locked 2")]
    [InlineData(Assisted, "0 3, 0 5", "locked 1")]
    [InlineData(Assisted, "4 4, 0 -5, 2 9.9", "")]
    [InlineData("SelectType=1 OpenAssistSystem=T MaxAssistAngle=180", "0 -5", "locked 1")]
    [InlineData(Assisted, "0.3 5 hidden, -2 5", "locked 2, hidden 1")]
    [InlineData(Assisted, "0.7 5 hidden", "")]
    [InlineData("SelectType=1 HeightAssist=T MaxAssistAngle=30", "1 5", "height 1")]
    [InlineData(Assisted + " HeightAssist=T", "0.3 5 hidden", "hidden 1, height 1")]
    [InlineData("SelectType=5 OpenAssistSystem=T MaxAssistAngle=30", "1 5", "")]
    public void WhomTheAimLocksOn(string aim, string enemies, string expected)
    {
        using var range = new ShootingRange(aim, enemies);
        SolidBox.Put(new Vec3(0, 1, 6.5f), new Vec3(0.4f, 2, 0.4f));
        Assert.Equal(expected, Told(range.Aim(0, 5)));
    }

    /// <summary>Seen from the shooter, the enemies stand two degrees apart, at different distances.</summary>
    [Fact]
    public void TheAimLocksOnWhomeverTheStickPointsAtAndNotOnANeighbour()
    {
        using var range = new ShootingRange(Assisted, "0.7 3, 1.2 4.5, 1.4 7, 2.4 7.8");
        for (int i = 1; i <= 4; i++) Assert.Equal($"locked {i}", Told(range.Aim(range.Enemy(i).Position, InputType.Drag)));
    }

    [Fact]
    public void AForcedTargetIsTheOnlyOneToLockOn()
    {
        using var range = new ShootingRange(Assisted, "0 5, 0 -5");
        range.Shooter.TurnOnState(CharacterStateType.ForceLockTarget, VFixedPoint.One);
        range.Shooter.GetBuffState<ForceLockTargetState>(CharacterStateType.ForceLockTarget)!.lockedTarget = range.Enemy(2);
        Assert.Equal("locked 2", Told(range.Aim(0, 5)));
    }

    // The rows hold: the sine of the angle by which the stick misses the enemy, a state or target of the aim, and the error of the shot in percent.
    // Seen from the shooter, the enemy's body reaches to a sine of 0.1 on both sides, its head to half of that.
    [Theory]
    [InlineData(0.09, "", 0)]
    [InlineData(0.15, "", 50)]
    [InlineData(0.25, "", 100)]
    [InlineData(0.15, "lock", 0)]
    [InlineData(0.15, "HeadShot", 0)]
    [InlineData(0.15, "EasyHeadShot", 40)]
    [InlineData(0.15, "hidden", 100)]
    [InlineData(0.075, "hidden", 0)]
    public void HowWellAShotIsAimed(double sine, string how, int error)
    {
        using var range = new ShootingRange(Assisted + " AssistStrength=1", how == "hidden" ? "0 5 hidden" : "0 5");
        if (System.Enum.TryParse(how, out CharacterStateType state)) range.Shooter.TurnOnState(state, VFixedPoint.One);
        if (range.Shooter.GetBuffState<HeadShotState>(CharacterStateType.HeadShot) is { } sure) sure.SkillID = 1;
        if (range.Shooter.GetBuffState<EasyHeadShotState>(CharacterStateType.EasyHeadShot) is { } easy) easy.Height = VFixedPoint.Zero;
        var result = range.Aim(sine * 5, System.Math.Sqrt(1 - sine * sine) * 5, isOnHead: how == "lock");
        Assert.InRange(result.Error.ToFloat, error - 4, error + 4);
    }

    // The rows hold: an enemy, whether the shot passes through walls, and where it ends. A wall stands 6 units ahead.
    [Theory]
    [InlineData("1 5", false, "1 0 5")]
    [InlineData("", false, "0 0 6")]
    [InlineData("", true, "0 0 10")]
    [InlineData("0 5 hidden", false, "0 0 10")]
    public void AShotEndsAtWallsAndTargets(string enemy, bool passesWalls, string expected)
    {
        using var range = new ShootingRange(Assisted, enemy);
        SolidBox.Put(new Vec3(0, 1, 7), new Vec3(9, 2, 2));
        if (passesWalls)
        {
            range.Shooter.TurnOnState(CharacterStateType.ThroughWall, VFixedPoint.One);
            range.Shooter.GetBuffState<ThroughWallState>(CharacterStateType.ThroughWall)!.SkillID = 1;
        }
        var result = range.Aim(0, 5);
        Assert.Equal((expected, expected == "0 0 6"), (ShootingRange.Text(result.MainVector), result.HitPhysicsCollider is not null));
    }

    /// <summary>Otherwise players could search the grass with the line of their aim. The second enemy may still be fading away on the screen.</summary>
    [Theory]
    [InlineData(false, "0 0 6"), InlineData(true, "0 0 4.5")]
    public void ThePreviewOfAShotLooksAsIfNoHiddenEnemyStoodThere(bool isSecondShown, string expected)
    {
        using var range = new ShootingRange(Assisted + " HeightAssist=T", "0 3 hidden, 0 5 hidden");
        SolidBox.Put(new Vec3(0, 1, 7), new Vec3(9, 2, 2));
        Store.AddMaker("Bodies", static name =>
        {
            var body = new SceneObject(name) { Layer = LayerManager.ID.Character };
            body.Add<BoxCollider>().Size = new Vec3(1, 4, 1);
            body.Add<ScenePhysicsEntity>();
            return body;
        });
        foreach (Character enemy in (Character[])[range.Enemy(1), range.Enemy(2)])
            ScenePhysicsEntity.CreatePhysicsEntity(enemy, "Bodies/Enemy")!.SetPosition(enemy.Position);
        (range.Enemy(2).Actor = new SceneObject("Model").Add<CharacterActor>()).IsVisible = isSecondShown;
        range.Skill.Result.IsPreview = true;
        var result = range.Aim(0, 5);
        Assert.Equal(("", expected), (Told(result), ShootingRange.Text(result.MainVector)));
    }

    static string Told(TrajectoryCalculator.Result result) => string.Join(", ", new[]
    {
        ("locked", result.LockedTarget), ("hidden", result.HiddenTarget), ("height", result.HeightReferenceTarget),
    }.Where(static one => one.Item2 is not null).Select(static one => $"{one.Item1} {one.Item2!.Value.Chara.PlayerIndex}"));
}
