using System;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Battle;

public sealed class SkillComponentTests : IDisposable
{
    const int Bow = 11, Bomb = 12, Reload = 13, Roar = 14;

    readonly Match match = Heroes.Match(LevelMode.Team, 1);

    public SkillComponentTests()
    {
        // Bow and bomb have a button each and are aimed before they are fired. The other two skills have no button.
        TableSkillScriptable.Use(Row(Bow), Row(Bomb), Row(Reload, reloadFor: Bow), Row(Roar));
        TableSkillAnimScriptable.Use(new TableSkillAnim { ID = Bow, ForcePlayTime = VFixedPoint.One }, new TableSkillAnim { ID = Bomb });
        TableSkillTargetSelectScriptable.Use(new TableSkillTargetSelect { ID = Bow, SelectType = 9 }, new TableSkillTargetSelect { ID = Bomb, SelectType = 9, MaxRange = VFixedPoint.Create(10) });
        TableCharacterBattleUIScriptable.Use(new TableCharacterBattleUI { ID = Heroes.Hero, SkillID0 = Bow, SkillID1 = Bomb });
        match.Start();
    }

    Character Hero => Heroes.Of(match, 0);
    SkillComponent Skills => Hero.SkillComp;

    public void Dispose() => match.Dispose();

    static TableSkill Row(int id, int reloadFor = 0) => new()
    {
        ID = id,
        CharacterID = Heroes.Hero,
        SkillType = (int)SkillType.Positive,
        HasAimState = true,
        AnimatorID = id * 10,
        AmmoPerAtk = VFixedPoint.Create(-1),
        AimingMoveSpeed_pct = VFixedPoint.Create(50),
        CanUseInTheAir = true,
        ReloadFor = reloadFor,
    };

    [Fact]
    public void SkillsWithoutAButtonGetSlotsFromNineOn()
    {
        Assert.Equal([(Bow, 1), (Bomb, 2), (Reload, 9), (Roar, 10)], Skills.GetAllSkills().Select(skill => (skill.SkillID, skill.Slot)));
        Assert.Equal(Reload, Skills.GetSkillByID(Bow)!.ReloadSkillID);
        match.Use(0, 10, InputType.Down, VInt3.right);
        match.Step();
        Assert.Null(Skills.CurrentSkill);
    }

    [Fact]
    public void APressAimsAndAReleaseShoots()
    {
        match.Use(0, 1, InputType.Down, VInt3.right);
        match.Step();
        SkillInstance cast = Skills.CurrentSkill!.Skill!;
        Assert.True(cast.IsAimming());
        Assert.Equal((VInt3.right, VFixedPoint.Create(2.5f)), (Skills.SkillAimDir, Hero.MoveSpeed));

        match.Use(0, 1, InputType.Up, -VInt3.forward);
        match.Step();
        Assert.True(cast.IsAttacking());
        Assert.Equal((-VInt3.forward, VFixedPoint.Create(5)), (Hero.FaceDirection, Hero.MoveSpeed));

        // The next press waits for the end of the shot.
        match.Use(0, 2, InputType.Down, VInt3.right);
        match.Step();
        Assert.Equal((2, Bow), (Skills.CachedWeaponSlot, Skills.CurrentSkill!.SkillID));
        match.Step(16);
        Assert.Equal((-1, Bomb), (Skills.CachedWeaponSlot, Skills.CurrentSkill!.SkillID));

        // Releasing the button with the stick in its centre cancels the skill.
        match.Use(0, 2, InputType.Up);
        match.Step();
        Assert.Null(Skills.CurrentSkill);
    }

    /// <summary>Other clients may send any aim, however far away.</summary>
    [Fact]
    public void AnAimEndsAtTheRangeOfTheSkill()
    {
        match.Use(0, 2, InputType.Down, VInt3.right * 100);
        match.Step();
        Assert.InRange(Hero.AimingVector.x.ToFloat, 9.9f, 10.1f);
    }

    [Fact]
    public void APressIsTriedForFiveSeconds()
    {
        Hero.TurnOnState(CharacterStateType.Disarm, VFixedPoint.Create(-1));
        match.Use(0, 1, InputType.Down, VInt3.right);
        match.Step(76);
        Assert.Equal((1, (int)InputType.Down), (Skills.CachedWeaponSlot, Skills.GetInputType(1)));
        match.Step();
        Assert.Equal((-1, (int)InputType.Up), (Skills.CachedWeaponSlot, Skills.GetInputType(1)));
    }

    [Fact]
    public void SkillsChangePlacesAndGiveWay()
    {
        Skills.ExchangeSkill(1, 2);
        Skills.ExchangeSkill(1, 5);
        Assert.Equal((Bomb, Bow), (Skills.GetSkillBySlot(1)!.SkillID, Skills.GetSkillBySlot(2)!.SkillID));

        SkillCondition roar = Skills.GetSkillByID(Roar)!;
        Assert.False(Skills.AttachSkill(1, roar));
        Assert.True(Skills.DetachSkill(roar) && !Skills.DetachSkill(roar) && !Skills.HasSkill(Roar));
        Assert.True(Skills.AttachSkill(1, roar));
        Assert.Equal((roar, null), (Skills.GetSkillBySlot(1), Skills.GetSkillByID(Bomb)));
        Assert.Throws<ArgumentOutOfRangeException>(() => Skills.AttachSkill(0, roar));
    }
}
