using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Closes the panel to which it belongs when the back key is pressed. All open panels of the lobby or a match share one stack: the topmost closes first.
/// </summary>
public sealed class BackKey : SceneComponent
{
    static readonly List<BackKey> open = [];
    static int lastMenuFrame = -1;

    /// <summary>Listeners that close the panel. Not called when <see cref="Answer"/> is set.</summary>
    public Listeners OnPressed = new();

    /// <summary>
    /// Panels of a higher layer close first, even if others opened later. 0 for panels of a match; for others their group in the table of panels.
    /// </summary>
    public int Layer;

    /// <summary>
    /// Callback that closes the panel in place of the listeners. Returns true when it has closed something, false to stop without closing, null to try the
    /// panel below.
    /// </summary>
    [NotSaved] public Func<bool?>? Answer;

    /// <summary>True for menus that take all keys while they are open, so that the match behind them gets none.</summary>
    public bool IsMenu;

    /// <summary>True for panels of a match that fill the middle of the screen, where lessons show their signs.</summary>
    public bool IsLarge;

    static BackKey() => StaticState.OnReset(static () =>
    {
        open.Clear();
        lastMenuFrame = -1;
    });

    /// <summary>Whether a menu is open. Still true in the frame in which a key closes it, since that key is not meant for the match.</summary>
    public static bool IsMenuOpen => lastMenuFrame == Clock.Frame || open.Exists(static panel => panel.IsMenu);

    /// <summary>Whether a panel with <see cref="IsLarge"/> is open.</summary>
    public static bool IsLargeOpen => open.Exists(static panel => panel.IsLarge);

    /// <summary>Closes an open drop-down list, else the topmost panel. Returns false when nothing could be closed.</summary>
    public static bool Press()
    {
        if (World.All<DropDown>().FirstOrDefault(static list => list.IsOpen) is { } unfolded)
        {
            unfolded.Close();
            return true;
        }
        foreach (BackKey panel in open.OrderBy(static panel => panel.Layer).Reverse().ToArray())
            if (panel.TryClose() is { } hasClosed) return hasClosed;
        return false;
    }

    public override void OnEnabled() => open.Add(this);

    public override void OnDisabled()
    {
        open.Remove(this);
        if (IsMenu) lastMenuFrame = Clock.Frame;
    }

    bool? TryClose()
    {
        if (Answer is not null) return Answer();
        OnPressed.Call();
        return true;
    }
}
