namespace DravGame;

/// <summary>A number that springs out of a character.</summary>
public partial class PopupText : PoolCtrl
{
    public static void PreLoad() { }
}
