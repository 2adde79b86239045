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

public sealed class CueTemplateTests
{
    /// <summary>Errors in the template files of cues are logged, which fails the test.</summary>
    [Fact]
    public void EveryCueThatCanBePlayedHasItsPieces()
    {
        StaticState.Reset();
        using var run = Headless.Start(ContentFolder.Path);
        TableContent.Current = new TableContent(ContentFolder.Path);
        var rows = TableCMTControlScriptable.Get()!.GetAllData().Values;
        Assert.True(rows.Count > 40);
        foreach (TableCMTControl row in rows)
        {
            ListedCue? cue = CueTemplates.Find(row.CMT)?.Get<ListedCue>();
            Assert.True(cue is not null, row.CMT);
            CueLine? line = CueCatalogue.Find(cue.Class.Name ?? cue.Name);
            Assert.True(line is not null, $"{row.CMT} is of no known class");
            HasAllPieces(cue, line);
        }
        // Cues without a file of their own get their pieces from the catalogue.
        foreach (string name in CueCatalogue.Names) HasAllPieces(CueTemplates.Find("Effects/" + name)!.Get<ListedCue>()!, CueCatalogue.Find(name)!);
        foreach (SceneObject piece in Store.LoadAll<SceneObject>("Effects/Pieces")) SceneObject.Copy(piece);
        run.Frames(10);
        StaticState.Reset();
    }

    /// <summary>Players with little health run to where crosses rise from the ground.</summary>
    [Fact]
    public void CrossesRiseOnlyWhereABuffHeals()
    {
        StaticState.Reset();
        using var run = Headless.Start(ContentFolder.Path);
        TableContent.Current = new TableContent(ContentFolder.Path);
        var buffs = TableSkillBuffScriptable.Get()!;
        int healing = 0;
        foreach (TableSkillBuff buff in buffs.GetAllData().Values.Where(static buff => buff is { CmtID: > 0, BuffScript: "" } && buff.BuffAffectArea > VFixedPoint.Zero))
        {
            var cue = CueTemplates.Find(TableCMTControlScriptable.Get()!.GetData(buff.CmtID)!.CMT)!.Get<ListedCue>()!;
            if (!cue.Effects.Any(static piece => piece!.AllBelow<Particles>().Exists(static part => part.Sprite?.Name == "Plus"))) continue;
            Assert.Contains(buff.bCallBackBuffID, id => buffs.GetData(id)!.EffectType == nameof(BuffActionType.DOT));
            healing++;
        }
        Assert.True(healing > 1);
        StaticState.Reset();
    }

    static void HasAllPieces(ListedCue cue, CueLine line)
    {
        Assert.True(cue.Effects.Length >= line.PieceCount, $"{cue.Name} has too few pieces");
        Assert.DoesNotContain(null, cue.Effects);
        foreach (CuePiece use in line.Pieces)
            Assert.True(use.Child is null || cue.Effects[use.Number]!.Placement.Find(use.Child) is not null,
                $"{cue.Name}: piece {use.Number} has no {use.Child}");
    }
}
