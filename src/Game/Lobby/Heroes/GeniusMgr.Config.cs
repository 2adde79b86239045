namespace DravGame;

public sealed partial class GeniusMgr
{
    /// <summary>Reads how attributes are rounded and bounded.</summary>
    public void LoadConfig() => PropertyDefine.Reload();
}
