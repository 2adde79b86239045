using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Lets the back key close what it stands on, in the lobby as in a match: all that is shown waits in one chain, and what came last goes first.
/// </summary>
public sealed class BackKey : SceneComponent
{
    static readonly List<BackKey> open = [];
    static int lastMenuFrame = -1;

    /// <summary>Closes the thing on which the component stands.</summary>
    public Listeners OnPressed = new();

    /// <summary>Higher ones lie above, whenever they came: the groups of the panels that scripts fill. Those of a match lie below all others.</summary>
    public int Layer;

    /// <summary>In place of <see cref="OnPressed"/>: true when it has closed, false when there is no way out, null when it only lies over others.</summary>
    [NotSaved] public Func<bool?>? Answer;

    /// <summary>While it is open the keys are its own, and the match behind it hears none.</summary>
    public bool IsMenu;

    static BackKey() => StaticState.OnReset(static () =>
    {
        open.Clear();
        lastMenuFrame = -1;
    });

    /// <summary>Also in the frame in which a key has closed it: that key is not meant for the match.</summary>
    public static bool IsMenuOpen => lastMenuFrame == Clock.Frame || open.Exists(static panel => panel.IsMenu);

    /// <summary>False when nothing is open that can be closed.</summary>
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
