namespace DravGame;

public sealed partial class GeniusMgr
{
    /// <summary>Columns of the talent table, for scripts.</summary>
    public readonly string?[] headerNames = new string?[Effects], headerRatios = new string?[Effects];

    const int Effects = 4;

    /// <summary>Reads how attributes are rounded and bounded.</summary>
    public void LoadConfig()
    {
        for (int i = 0; i < Effects; i++) (headerNames[i], headerRatios[i]) = ($"Attribute{i + 1}", $"Ratio{i + 1}");
        PropertyDefine.Reload();
    }
}
