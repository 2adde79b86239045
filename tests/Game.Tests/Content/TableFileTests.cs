using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Content;

public sealed class TableFileTests : IDisposable
{
    readonly Headless run = Headless.Start(ContentFolder.Path);

    public TableFileTests() => TableContent.Current = new TableContent(ContentFolder.Path);

    static IEnumerable<string> Names => Directory.EnumerateFiles(ContentFolder.Path, "*.csv", SearchOption.AllDirectories)
        .Select(path => Path.GetFileNameWithoutExtension(path)).Distinct();

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    /// <summary>Mistakes in a file are logged, which fails the test.</summary>
    [Fact]
    public void EveryFileBelongsToATable() => Assert.All(Names, name => Assert.NotNull(TableContent.Current!.Load(name)));

    [Fact]
    public void RowsNameThingsThatExist()
    {
        string missing = string.Join('\n', TableReferences.Missing(Names, static (kind, name) => kind switch
        {
            TableAsset.Picture => HasPicture(name),
            TableAsset.Icon => Store.Load<Sprite>("Icon/" + name) is not null,
            _ => HasTemplate(name),
        }));
        Assert.True(missing == "", missing);
    }

    [Fact]
    public void GroupsOfLootGroupsNameGroups() => Assert.Equal([("ItemID2", (object)99, "LootGroup")],
        TableReferences.Lacking(new TableLootGroup { GroupType = TableLootGroup.OfGroups, ItemID1 = 13, ItemID2 = 99 }, static (_, _) => true));

    [Fact]
    public void MissingRowsOfAHeroAreReported()
    {
        int[] heroes =
            [.. TableCharacterScriptable.Get()!.GetAllData().Values.Where(static row => TableCharacterBattleUIScriptable.Get()!.Containes(row.ID))
                .Select(static row => row.ID)];
        Assert.All(heroes, static hero => Assert.Null(HeroRows.FindFault(hero)));
        TableSkillScriptable.Get()!.GetData(121)!.WeaponScript = "Riffle";
        TableSkinScriptable.Get()!.GetData(TableCharacterScriptable.Get()!.GetData(1)!.OriginalSkinID)!.Model = "Prefabs/Character/Rangr.prefab";
        TableSkillAnimScriptable.Use();
        Assert.Equal("Ranger is incomplete: SkillAnim.csv has no row 121, 102, 103, 109; "
            + "Skin.csv names a Model that does not exist: Prefabs/Character/Rangr.prefab; "
            + "Skill.csv names a WeaponScript that does not exist: Riffle", HeroRows.FindFault(heroes[0]));
    }

    [Fact]
    public void TheTerminalNamesTheRangeOfANumberInEnglish()
    {
        LogPhrases.Read();
        Assert.Equal("outside the range (0, 1)", LogPhrases.Translate(new RangeValidate(0, 1).GetDesc()));
    }

    static bool HasPicture(string name) => Store.Load<Sprite>(name) is not null || name.LastIndexOf('_') is > 0 and var end
        && Store.LoadAll<Sprite>(name[..end]).Exists(sprite => sprite.Name == name[(end + 1)..]);

    static bool HasTemplate(string name) => CueTemplates.Find(name) is not null || Store.Load<SceneObject>(Path.ChangeExtension(name, null)) is not null;
}
