using System;
using System.Collections.Generic;

namespace Engine.Content;

/// <summary>
/// Lists the bundles that each bundle needs, the indirect ones included, in the order in which they are to be opened. Each line of the file has the name
/// of a bundle, a colon, and the names of those that it needs.
/// </summary>
public sealed class BundleManifest : Asset
{
    readonly Dictionary<string, string[]> needed = new();

    internal BundleManifest(TextAsset text)
    {
        Name = text.Name;
        foreach (string line in text.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int colon = line.IndexOf(':');
            if (colon < 0) throw new FormatException($"\"{line}\" has no colon after the name of a bundle");
            needed[line[..colon]] = line[(colon + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        }
    }

    public IReadOnlyList<string> NeededBy(string bundle) => needed.GetValueOrDefault(bundle, []);
}
