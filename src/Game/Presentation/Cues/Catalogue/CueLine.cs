using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>One action of a cue. All cues of a class share the same step object, so it must not store anything about a single cue.</summary>
/// <param name="Begin">Schedules the action for a cue, with the seconds until it takes place.</param>
/// <param name="Pieces">Pieces (visible parts) that the cue's template must have for the action.</param>
public sealed record CueStep(Action<ListedCue, float> Begin, params CuePiece[] Pieces);

/// <param name="Child">Name of the child object that the step needs below this piece of the cue; null for none.</param>
public readonly record struct CuePiece(int Number, PieceLook Look, string? Child = null);

/// <summary>What a piece (a visible part) of a cue is used for. If the cue's template lacks the piece, a standard piece for this use replaces it.</summary>
public enum PieceLook { Aura, Sign, Flash, Bullet, Hit, Area, Line }

/// <summary>The steps of a cue class, in order. Cue classes that do the same share a line.</summary>
public sealed class CueLine
{
    readonly CueStep[] steps;

    /// <param name="names">Names of the cue classes without "Cmt_", separated by blanks.</param>
    public CueLine(string names, params CueStep[] steps)
    {
        Names = names.Split(' ');
        this.steps = steps;
    }

    public string[] Names { get; }

    public IEnumerable<CuePiece> Pieces => steps.SelectMany(static step => step.Pieces);

    /// <summary>Number of pieces that the template of a cue needs for these steps.</summary>
    public int PieceCount => Pieces.Select(static piece => piece.Number + 1).DefaultIfEmpty().Max();

    public void Begin(ListedCue cue)
    {
        foreach (CueStep step in steps) step.Begin(cue, 0);
    }
}
