using System;
using System.Collections.Generic;
using System.Text;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Tables.Framework;

public sealed class TableCheckTests : IDisposable
{
    readonly Headless run;

    public TableCheckTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        TableContent.Current = new TableContent(ContentFolder.Path);
    }

    public void Dispose()
    {
        ClientDataChecker.Instance.DisposeLua();
        StaticState.Reset();
        run.Dispose();
    }

    public static TheoryData<CellRule, Type, string, string> Rules => new()
    {
        { new RangeValidate(0.5, 10.9), typeof(int), "0 10 ", "11" },
        { new RangeValidate(0.5, 10.9), typeof(float), "0.5 10.9", "0.4 11" },
        { new EqualValidate("a"), typeof(string), "a", "b" },
        { new NoEqualValidate("a"), typeof(string), "b", "a" },
        { new NoEmptyValidate(), typeof(string), "a", " " },
        { new FieldDependentValidate("Path", "name"), typeof(string), "versionUrl", "nowhere" },
        { new FilterValidate(new EqualValidate("1"), new EqualValidate("2")), typeof(string), "3", "1" },
        { new LuaValidate("return fieldVal ~= 'no'"), typeof(string), "yes ", "no" },
        { new ClassExist("DravGame"), typeof(string), "Character ", "Nobody" },
        { new DirectoryExistValidate(ContentFolder.Path), typeof(string), "tables", "nowhere " },
        { new FileExistValidate(ContentFolder.Path), typeof(string), "palette.txt scenes/Intro ", "nowhere" },
        { new SpriteExistValidate(), typeof(string), "Skill_121 ", "Skill" },
    };

    [Theory]
    [MemberData(nameof(Rules))]
    public void ARuleLetsThroughWhatItShould(CellRule rule, Type type, string good, string bad)
    {
        Assert.True(rule.Constraint(type));
        Assert.All(good.Split(' '), cell => Assert.True(rule.Validate(type, cell), cell));
        Assert.All(bad.Split(' '), cell => Assert.False(rule.Validate(type, cell), cell));
    }

    [Fact]
    public void AScriptThatDoesNotAnswerFailsTheCell()
    {
        run.Expect("-----:3 is neither true nor false");
        run.Expect("unexpected symbol");
        Assert.False(ClientDataChecker.Instance.LuaCall("return 3", "a"));
        Assert.False(ClientDataChecker.Instance.LuaCall("return return", "a"));
    }

    [Theory]
    [InlineData("Character", "ID,BodyRadius\n1,0\n2,0.5", "Character 1: BodyRadius")]
    [InlineData("SkillTargetSelect", "ID,SelectType\n102,3\n103,0", "SkillTargetSelect 102: AimMinLimit")]
    public void RowsThatWouldDivideByZeroAreLeftOut(string name, string rows, string fault)
    {
        TableSkillScriptable.Use(new TableSkill { ID = 102 }, new TableSkill { ID = 103 });
        run.Expect(fault);
        ScriptableObjectBase table = ClientDataBaseManager.Get().CreateScriptableInstance(name)!;
        table.AddFile(name, Encoding.UTF8.GetBytes("remark\n" + rows));
        table.OnLoaded();
        Assert.Equal(1, table.Count);
    }

    [Fact]
    public void OnlyTheFirstCustomCheckOfATableIsRegistered()
    {
        var custom = new TableCheckCustomStrategy();
        var own = new Counted();
        custom.Register("Path", own);
        run.Expect("#TableCheck# table[Path] custom check strategy already exist!!");
        custom.Register("Path", new Counted());
        Assert.Equal((true, false), (custom.Contains("Path"), custom.Contains("Map")));
        custom.Check(TablePathScriptable.Get()!, TablePathScriptable.Get()!.GetAllData().Values, "name");
        Assert.Equal(2, own.Rows);
        TablePathScriptable.Get()!.Validate();
    }

    sealed class Counted : ITableCheckStrategyBase
    {
        public int Rows;
        public bool Contains(string tableName) => true;

        public bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName)
        {
            Rows += values.Count;
            return true;
        }
    }
}
