using System;

namespace DravGame;

/// <summary>Points at things in the world that a player wants to find.</summary>
public partial class AirDropItemPanel : SceneComponent
{
    /// <summary>Of a team-mate's icon: the hero's id is added.</summary>
    public const int PLAYER_ID_BASE = 100000;

    public const int InvalidDropItemIndex = -1;

    /// <summary>The number of the new mark, or <see cref="InvalidDropItemIndex"/>.</summary>
    public int AddPreDropItem(Func<Vec3> locator, int itemID, bool bSurviveMode, Action<PreDropItemActor>? onCreateComplete) => InvalidDropItemIndex;

    public void ShowTipText(string message) { }
    public void RemovePreDropItem(int itemIndex) { }
    public void UpdateDyingState(int index, bool isDying, float percent) { }
}

/// <summary>One mark: an icon, and how far away the thing is.</summary>
public partial class PreDropItemActor : PoolCtrl
{
    /// <param name="itemID">Whose icon it shows; -1 for its own.</param>
    public void Init(Func<Vec3>? locator, int itemID) { }

    /// <summary>Without one it must be switched off.</summary>
    public void SetItemPositionLocator(Func<Vec3>? locator) { }
}
