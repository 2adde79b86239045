using System.Linq;
using DravGame;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Skills that change the state or the weapons of their caster, and skills that cannot be cast.</summary>
public sealed class StanceScriptTests
{
    [Theory]
    [InlineData("FortState", "72x0", "72", "-72")]
    [InlineData("SwitchCannon", "14021x0", "14021", "-14021")]
    [InlineData("SniperRifle", "2002x0 2003", "hit:100 -2003 2002", "hit:100")]
    [InlineData("HeadshotAngle_Common ScriptArg5=7", "7x0", "hit:100 7", "hit:100 7x2")]
    [InlineData("Reflect", "20031x0 20032x0", "hit:100 20031", "hit:100 20031x2")]
    [InlineData("Reflect", "20031x0 20032x0 20091", "hit:100 20031 20032", "hit:100 20031x2 20032x2")]
    [InlineData("DragonShot AtkFrm1=0.1 AtkFrm2=0.2", "", "hit:100", "hit:100")]
    [InlineData("SpeedUp r=9", "12x0 807100 807101x0", "12 807101", "12x2 807101x2")]
    [InlineData("Item_EnergyDrink AtkFrm1=1", "12304001x0", "hit:100 12304001", "hit:100 -12304001")]
    [InlineData("Duel OpenAssistSystem=T MaxAssistAngle=30 MaxRange=9", "23091x0 23092x0 23098x0 23094x0 23097x0 23099x0",
        "hit:100 23091 23098 23092 enemy:23098 enemy:23094 enemy:23097 enemy:23099",
        "hit:100 23091x2 23098x2 23092x2 enemy:23098x2 enemy:23094x2 enemy:23097x2 enemy:23099x2")]
    public void TwoCastsBringTheirBuffs(string skill, string buffs, string first, string second)
    {
        using var trial = new SkillTrial(skill, buffs: buffs);
        Assert.Equal([first, second], [trial.Cast(), trial.Cast()]);
    }

    [Theory]
    [InlineData("M4HeadShot", CharacterStateType.HeadShot, 121)]
    [InlineData("ThroughWallBullet", CharacterStateType.ThroughWall, 221)]
    [InlineData("HunterTime", CharacterStateType.ThroughWall, 2221)]
    [InlineData("BroadenView", CharacterStateType.ControlVRange, null)]
    public void AStanceGivesItsStateForAWhile(string skill, CharacterStateType type, int? weapon)
    {
        using var trial = new SkillTrial(skill + " ScriptArg0=2");
        trial.Cast();
        CharacterState state = trial.Caster.BuffStates[(int)type];
        Assert.Equal(weapon, (state as HeadShotState)?.SkillID ?? (state as ThroughWallState)?.SkillID);
        Assert.True(state.IsActive);
        trial.Match.Step(21);
        Assert.False(state.IsActive);
    }

    [Fact]
    public void TwoWeaponsAndTheirSkillsChangePlaces()
    {
        string[] others = ["ID=11", "ID=13", "ID=12", "ID=14"];
        using var trial = new SkillTrial("SwitchWeapon ScriptArg0=11 ScriptArg1=12 ScriptArg2=13 ScriptArg3=14",
            buffs: "25011x0 25091x0", skills: others, slot: 2);
        Assert.Equal(("25011", "12 1 14"), (trial.Cast(), Slots(trial)));
        Assert.True(trial.Skill.Fx.GetBlackboard().GetData<bool>("ToSniper"));
        Assert.Equal(("-25011", "11 1 13"), (trial.Cast(), Slots(trial)));

        using var other = new SkillTrial("DefAtkState ScriptArg0=11 ScriptArg1=12 ScriptArg2=7", buffs: "7x0", skills: others, slot: 2);
        Assert.Equal(("7", "12 1 13"), (other.Cast(), Slots(other)));
        Assert.Equal(("-7", "11 1 13"), (other.Cast(), Slots(other)));

        // Death ends the buff that belongs to the second weapon.
        other.Cast();
        other.Caster.Die(null, null, Character.DieType.normal);
        other.Match.Engine.CharacterMgr.ReviveCharacter(other.Caster);
        Assert.Equal("11 1 13", Slots(other));

        // The weapon of an ultimate stays in hand.
        other.Caster.ExchangeSkill(1, other.Caster.GetSkillByID(14)!.Slot);
        other.Cast();
        Assert.Equal("14 1 13", Slots(other));
    }

    [Fact]
    public void ARollFillsTheRevolver()
    {
        using var trial = new SkillTrial("QuickDraw", buffs: "2311200 2311201x0", skills: ["ID=2301 MaxCount=6 RegainTime=-1"]);
        Ammo revolver = trial.Caster.GetSkillByID(2301)!.Ammo!;
        revolver.Consume(VFixedPoint.Create(6));
        Assert.Equal("2311201", trial.Cast());
        Assert.True(revolver.IsFull());
    }

    [Theory]
    [InlineData("Blink", true, "", 0)]
    [InlineData("Banana", true, "", 0)]
    [InlineData("Spring", true, "", 0)]
    [InlineData("LaserCannon", true, "", 0)]
    [InlineData("Missile", false, "", CastFailure.CannotRotate)]
    [InlineData("SwitchWeapon", false, "25091", CastFailure.CannotSwitchWeapon)]
    [InlineData("QuickShot", false, "", CastFailure.OutOfAmmo)]
    public void SkillsThatCannotBeCastAreRefused(string skill, bool isInTheAir, string buffs, int reason)
    {
        using var trial = new SkillTrial(skill, buffs: buffs);
        trial.Caster.IsOnGround = !isInTheAir;
        trial.Caster.TurnOnState(CharacterStateType.CannotRotate, VFixedPoint.One);
        Assert.Equal((false, reason), (trial.Skill.Script.CanCast(), trial.Skill.Script.CastFailedReason));
    }

    static string Slots(SkillTrial trial) => string.Join(' ', Enumerable.Range(1, 3).Select(slot => trial.Caster.GetSkillBySlot(slot)!.SkillID));
}
