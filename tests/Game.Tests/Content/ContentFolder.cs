using System;
using System.IO;

namespace Game.Tests.Content;

/// <summary>The content that ships with the program, as it stands in the repository.</summary>
static class ContentFolder
{
    public static readonly string Path = Find(new DirectoryInfo(AppContext.BaseDirectory));

    static string Find(DirectoryInfo from) =>
        File.Exists(System.IO.Path.Combine(from.FullName, "Drav.slnx")) ? System.IO.Path.Combine(from.FullName, "content") : Find(from.Parent!);
}
