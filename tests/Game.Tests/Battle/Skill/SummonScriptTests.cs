using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>Skills that put something up.</summary>
public sealed class SummonScriptTests
{
    const string Throw = " SelectType=3 FixAngle=T ThrowAngle=45 MaxRange=10 AimMaxLimit=10";

    [Theory]
    [InlineData("BuildItemMine1", 10058, "ItemMine1", 12301403)]
    [InlineData("BuildItemBoomMine1", 10066, "ItemBoomMine1", 12302703)]
    public void FiveMinesOfAKindLieAtATime(string skill, int unit, string kind, int buff)
    {
        using var trial = Start(skill, unit, kind, buff + "x0");
        for (int i = 1; i <= 6; i++) trial.Cast($"0 {i}");
        Assert.Equal(Enumerable.Range(2, 5).Select(z => $"0 {z}: {buff}"), Standing(trial, unit));
        Assert.All(trial.Caster.GetSummons(), static mine => Assert.True(mine.IsStatsActive(CharacterStateType.Untargettable)));
    }

    [Fact]
    public void OneBananaPeelACast()
    {
        using var trial = Start("Banana AtkFrm1=0.1 Duration=1", 10016, "BananaPeel", "");
        trial.Cast("3 4");
        Assert.Equal(["3 4: "], Standing(trial, 10016));
        Assert.Same(trial.Caster, trial.Match.Engine.GetBegin(CharacterType.Monster) is BananaPeel peel ? peel.Owner : null);
        Assert.True(trial.Caster.IsStatsActive(CharacterStateType.CannotRotate));
    }

    [Theory]
    [InlineData("", "58 59")]
    [InlineData("811100", "811101 811103")]
    [InlineData("811100 811200", "811101 811103 811201 811204")]
    public void APlaceThatHeals(string talents, string expected)
    {
        using var trial = Start("CureAreaBuild ScriptArg0=2" + Throw, 10020, "CureArea", "58x0 59x0 811101x0 811103x0 811201x0 811204x0 " + talents, "1");
        trial.Cast("0 5");
        Assert.Equal(["0 5: " + expected], Standing(trial, 10020));
        trial.Match.Step(25);
        Assert.Empty(Standing(trial, 10020));
    }

    [Fact]
    public void TwoRobotsThatHealStandAtATime()
    {
        using var trial = Start("CureRobotBuild ScriptArg0=9 ScriptArg1=2 ScriptArg2=7 ProjectileId=1" + Throw, 10037, "CureRobot", "7x0", "1!");
        foreach (int z in new[] { 3, 4, 6 }) trial.Cast($"0 {z}", frames: 40);
        Assert.Equal(["0 4: 7", "0 6: 7"], Standing(trial, 10037));
    }

    static SkillTrial Start(string skill, int unit, string kind, string buffs, string shots = "")
    {
        var trial = new SkillTrial(skill, "50 50", buffs, shots);
        TableCharacterScriptable.Get()!.Add(new TableCharacter { ID = unit, CharacterScript = kind, OriginalSkinID = 1, HPMax = VFixedPoint.One });
        return trial;
    }

    /// <summary>Where they stand and what they carry.</summary>
    static List<string> Standing(SkillTrial trial, int unit)
    {
        var all = new List<string>();
        BattleEngine engine = trial.Match.Engine;
        for (var c = engine.GetBegin(CharacterType.All); c is not null; c = engine.GetNext(c, CharacterType.All))
        {
            if (c.CharacterID != unit || !c.Alive) continue;
            IEnumerable<int> buffs = c.SkillComp.GetAttachedBuffs().OfType<BuffInstance>().Select(static buff => buff.Info.ID);
            all.Insert(0, $"{c.Position.x.ToFloat:0} {c.Position.z.ToFloat:0}: {string.Join(' ', buffs)}");
        }
        return all;
    }
}
