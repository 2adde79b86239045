using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Battle.Aim;

public sealed class SmartCastTests
{
    const string Enemies = "SmartSelectTarget=-1 SmartSelectType=1";

    // The rows hold: cells of the skill's aim, the enemies' places as "x z", the number of the target (0: none), and the aim.
    // Enemy 3 has lost health and carries the buff 7; a wall hides "0 1".
    // In the first row, a tap aims at enemy 2 at (2, 2), the nearest of three.
    [Theory]
    [InlineData(Enemies, "3 3, 2 2, 5 5", 2, "2 0 2")]
    [InlineData(Enemies, "2 2, -2 2, 5 5", 2, "-2 0 2")]
    [InlineData("SmartSelectTarget=-1 SmartSelectType=2", "3 3, 2 2, 5 5", 3, "5 0 5")]
    [InlineData("SmartSelectTarget=-1 SmartSelectType=4", "2 7, 2 2, 5 5", 1, "2 0 7")]
    [InlineData(Enemies + " SmartSelectBuff=7", "3 3, 2 2, 5 5", 3, "5 0 5")]
    [InlineData(Enemies, "0 1, 8 8", 0, "0 0 5")]
    [InlineData("SmartSelectTarget=1", "2 2", 0, "0 0 5")]
    [InlineData("SmartSelectTarget=2", "2 2", 0, "0 0 0")]
    [InlineData("SmartSelectTarget=3", "2 2", 0, "0 0 10")]
    public void WhomATapAimsAt(string row, string enemies, int target, string aim)
    {
        using var range = new ShootingRange(row, enemies);
        SolidBox.Put(new Vec3(0, 1, 0.7f), new Vec3(0.2f, 4, 0.2f));
        if (enemies.Split(", ").Length == 3)
        {
            range.Enemy(3).CurrHP = VFixedPoint.Create(20);
            var mark = new TableSkillBuff { ID = 7 };
            TableSkillBuffScriptable.Use(mark);
            mark.Reinit();
            range.Match.Engine.BuffMgr.AddBuff(range.Shooter, range.Enemy(3), 7, VFixedPoint.One, 0, true);
        }
        Assert.True(SmartCast.CalculateSmartCastDir(range.Shooter, range.Skill, out VInt3 displacement, out Character? chosen));
        Assert.Equal((target, aim), (chosen?.PlayerIndex ?? 0, ShootingRange.Text(displacement)));
    }

    /// <summary>A bow has hardly any range between a shot and the next draw.</summary>
    [Fact]
    public void ATapFindsItsTargetAlsoAfterTheFirstArrow()
    {
        using Match match = new Match().Add(hero: 6, camp: 1).Add(hero: 1, camp: 2).Start();
        Character bowyer = match.Engine.GetPlayerCharacter(0)!, enemy = match.Engine.GetPlayerCharacter(1)!;
        enemy.SetPosition(bowyer.Position + VInt3.right * 6);
        match.Press(0, Character.MainSkillSlot, VInt3.forward);
        match.Step(15);
        SkillCondition bow = bowyer.GetSkillBySlot(Character.MainSkillSlot)!;
        Assert.True(bow.Info.MaxRange < VFixedPoint.Zero);
        SmartCast.CalculateSmartCastDir(bowyer, bow, out _, out Character? target);
        Assert.Equal(enemy, target);
    }

    [Fact]
    public void OnlyTheJoystickFollowsThePlayersAimSettings()
    {
        using var range = new ShootingRange(Enemies + " SmartSelectSetting=T", "1 2, 0 5, 9 1");
        foreach (int number in new[] { 1, 2, 3 }) range.Enemy(number).Actor = ActorAt(range.Enemy(number));
        var camera = new SceneObject("Camera").Add<CameraView>();

        // The joystick follows the player's settings and takes the enemy most nearly ahead. The match follows the skill's own rule and takes the nearest.
        WeaponJoystick.CalculateSmartCastDir(range.Shooter, range.Skill, camera, out _, out Character? target);
        Assert.Equal(2, target?.PlayerIndex);
        SmartCast.CalculateSmartCastDir(range.Shooter, range.Skill, out _, out target);
        Assert.Equal(1, target?.PlayerIndex);

        range.Enemy(2).Type = CharacterType.Monster;
        GameSetting.Instance.IIsAimNoHero = 1;
        WeaponJoystick.CalculateSmartCastDir(range.Shooter, range.Skill, camera, out _, out target);
        Assert.Equal(1, target?.PlayerIndex);

        // Enemy 3 is outside the camera's picture.
        range.Enemy(1).Actor = null;
        WeaponJoystick.CalculateSmartCastDir(range.Shooter, range.Skill, camera, out _, out target);
        Assert.Null(target);
    }

    [Fact]
    public void ASmartWeaponStaysWithItsTargetForAsLongAsItCan()
    {
        using var range = new ShootingRange("SelectType=5 SmartSelect=T " + Enemies, "0 5, 3 3");
        Assert.Equal(2, range.Aim(0, 1, InputType.Down).LockedChar?.PlayerIndex);
        range.Enemy(1).SetPosition(new VInt3(0, 0, 2));
        Assert.Equal(2, range.Aim(0, 1).LockedChar?.PlayerIndex);
        Assert.Equal(2, range.Aim(0, 1, use: TrajectoryCalculator.EUseType.UI).LockedChar?.PlayerIndex);
        Assert.Equal(1, range.Aim(0, 1, InputType.Down).LockedChar?.PlayerIndex);
        // Not all of the dead have lost all their health.
        range.Enemy(1).Alive = false;
        Assert.Equal("3 0 3", ShootingRange.Text(range.Aim(0, 1).MainVector));
        range.Enemy(2).SetPosition(new VInt3(0, 0, 11));
        Assert.Equal((null, "0 0 10"), (range.Aim(0, 1).LockedTarget?.Chara, ShootingRange.Text(range.Skill.Result.MainVector)));
    }

    static CharacterActor ActorAt(Character character)
    {
        var actor = new SceneObject("Actor").Add<CharacterActor>();
        actor.Placement.Position = character.Position.vec3;
        return actor;
    }
}
