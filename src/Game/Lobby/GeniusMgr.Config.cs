namespace DravGame;

public sealed partial class GeniusMgr
{
    /// <summary>Reads what the talent tables say, and with it how attributes are called.</summary>
    public void LoadConfig() { }
}
