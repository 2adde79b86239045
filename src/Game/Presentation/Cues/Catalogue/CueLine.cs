using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>One action of a cue, which begins after the given seconds. All plays share the step, so it holds no state.</summary>
/// <param name="Pieces">Pieces that the template must have for the step.</param>
public sealed record CueStep(Action<ListedCue, float> Begin, params CuePiece[] Pieces);

/// <param name="Child">Name of an object below the piece that the step looks for.</param>
public readonly record struct CuePiece(int Number, PieceLook Look, string? Child = null);

/// <summary>What a piece does, which decides its look if it has not been drawn.</summary>
public enum PieceLook { Aura, Sign, Flash, Bullet, Hit, Area, Line }

/// <summary>The steps of a cue class, in order. Classes that do the same share a line.</summary>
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

    /// <summary>Number of pieces that a template needs.</summary>
    public int PieceCount => Pieces.Select(static piece => piece.Number + 1).DefaultIfEmpty().Max();

    public void Begin(ListedCue cue)
    {
        foreach (CueStep step in steps) step.Begin(cue, 0);
    }
}
