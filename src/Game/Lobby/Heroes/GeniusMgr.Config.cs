namespace DravGame;

public sealed partial class GeniusMgr
{
    /// <summary>Names of the talent table's columns that hold the name of an attribute. Scripts use them.</summary>
    public readonly string?[] headerNames = new string?[Effects];

    /// <summary>Names of the talent table's columns that hold the factor for an attribute. Scripts use them.</summary>
    public readonly string?[] headerRatios = new string?[Effects];

    const int Effects = 4;

    /// <summary>Fills in the names of the talent table's columns and reads how attributes are rounded and bounded.</summary>
    public void LoadConfig()
    {
        for (int i = 0; i < Effects; i++) (headerNames[i], headerRatios[i]) = ($"Attribute{i + 1}", $"Ratio{i + 1}");
        PropertyDefine.Reload();
    }
}
