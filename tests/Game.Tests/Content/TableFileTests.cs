using System.IO;
using System.Linq;
using ClientDataBase;
using Xunit;

namespace Game.Tests.Content;

public class TableFileTests
{
    [Fact]
    public void EveryFileBelongsToATableAndLoadsWithoutAMistake()
    {
        using var log = new LogLines();
        var content = new TableContent(ContentFolder.Path);
        var names = Directory.EnumerateFiles(ContentFolder.Path, "*.csv", SearchOption.AllDirectories)
            .Select(path => Path.GetFileNameWithoutExtension(path)).Distinct();

        Assert.All(names, name => Assert.NotNull(content.Load(name)));
        Assert.Empty(log);
    }
}
