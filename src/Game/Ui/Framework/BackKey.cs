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

    /// <summary>Closes the thing on which the component stands.</summary>
    public Listeners OnPressed = new();

    /// <summary>Higher ones lie above, whenever they came: the groups of the panels that scripts fill. Those of a match lie below all others.</summary>
    public int Layer;

    /// <summary>In place of <see cref="OnPressed"/>: true when it has closed, false when there is no way out, nothing when it only lies over others.</summary>
    [NotSaved] public Func<bool?>? Answer;

    static BackKey() => StaticState.OnReset(open.Clear);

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
    public override void OnDisabled() => open.Remove(this);

    bool? TryClose()
    {
        if (Answer is not null) return Answer();
        OnPressed.Call();
        return true;
    }
}
