using System;
using System.IO;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Battle.Ai;

/// <summary>The shipped behaviour trees and state machines of computer players.</summary>
public sealed class TreeFileTests : IDisposable
{
    readonly Headless run = Headless.Start(ContentFolder.Path);

    public TreeFileTests() => BehaviourTrees.Open(GameConst.BehaviourTreeWorkSpacePath);

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void EveryFileSaysOnlyWhatItsClassKnows()
    {
        string folder = Path.Combine(ContentFolder.Path, GameConst.BehaviourTreeWorkSpacePath);
        foreach (string file in Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories))
        {
            string name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'), kind = Path.GetFileName(name);
            Type? type = AIManager.KindOf(name) ?? NamedClasses<BtBaseAI>.Find(kind) ?? NamedClasses<StateBaseAI>.Find(kind);
            // Tree files without a class belong to modes that do not exist yet, and must do nothing.
            if (type is null) Assert.Equal("<tree><all/></tree>\n", File.ReadAllText(file));
            else Assert.True(BehaviourTrees.Find(name, type) is not null, name);
        }
        run.Frames();
    }

    /// <summary>A computer player whose behaviour tree has no file would stand still in a match.</summary>
    [Fact]
    public void EveryComputerPlayerHasItsFile()
    {
        var kinds = NamedClasses<BtBaseAI>.All.Select(type => "BT_AI/" + type.Name)
            .Concat(NamedClasses<StateBaseAI>.All.Select(type => "State_AI/" + type.Name));
        Assert.All(kinds.Concat(AIManager.BehaviourTreeNames), name => Assert.True(BehaviourTrees.Load(name), name));
    }
}
