using System.Collections.Generic;

namespace DravGame;

/// <summary>Keeps parts of the interface hidden that a lesson does not need.</summary>
public sealed class HidePlayerLevelUI : SceneComponent
{
    /// <summary>Paths from the HUD's parent to the elements that the lesson hides.</summary>
    public List<string> UiPaths = [];

    public override void OnFrame()
    {
        if (UiPaths.Count == 0)
        {
            Destroy();
            return;
        }
        if (DravUIManager.Instance.m_BattleMainUI.Live()?.Placement.Parent is not { } above) return;
        foreach (string path in UiPaths)
            if (path != "" && above.Find(path)?.Object is { Active: true } shown) shown.Active = false;
    }
}
