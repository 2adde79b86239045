using Engine.Ui;

namespace DravGame;

/// <summary>Gives a part of the chat window's width to a second panel while that panel is open.</summary>
public sealed class ChatSys_WindowSwitch : SceneComponent
{
    public RectPlacement LeftPanel = null!, RightPanel = null!;

    /// <summary>Distance between the two panels of the chat window, in canvas units.</summary>
    public float Offset;

    float width;

    public override void OnEnabled() => width = RightPanel.Size.X;

    public void OpenLeftPanel()
    {
        RightPanel.Size = RightPanel.Size with { X = width - LeftPanel.Size.X - Offset };
        LeftPanel.Object.Active = true;
    }

    public void CloseLeftPanel()
    {
        RightPanel.Size = RightPanel.Size with { X = width };
        LeftPanel.Object.Active = false;
    }
}

/// <summary>Keeps the cells of a grid in the chat window as wide as the grid.</summary>
public sealed class ChatSysAdapation : SceneComponent
{
    /// <summary>Canvas units by which the cells are narrower than their grid.</summary>
    public int sizeOffset;

    GridLayout? grid;

    public override void OnCreated() => grid = Object.Get<GridLayout>();

    public override void OnFrame()
    {
        if (grid is not { } cells || Placement is not RectPlacement rect || cells.CellSize.X == rect.Size.X - sizeOffset) return;
        cells.CellSize = cells.CellSize with { X = rect.Size.X - sizeOffset };
        cells.Refresh();
    }
}

/// <summary>Hides a chat message after a while. Showing it again restarts the time.</summary>
public sealed class ChatMessageAutoHide : SceneComponent
{
    /// <summary>Seconds until the chat message is hidden.</summary>
    public float HideTime = 3;

    DelayedCall? hiding;

    public override void OnEnabled()
    {
        hiding?.Cancel();
        hiding = Later(HideTime, () => Object.Active = false);
    }
}
