using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>One thing that a cue does, at the time given or at once. All plays share it, so it keeps nothing.</summary>
/// <param name="Pieces">What the template must have for it.</param>
public sealed record CueStep(Action<ListedCue, float> Begin, params CuePiece[] Pieces);

/// <param name="Child">An object below the piece that the step looks for by name.</param>
public readonly record struct CuePiece(int Number, PieceLook Look, string? Child = null);

/// <summary>What a piece does, which tells how it looks where nobody has drawn it.</summary>
public enum PieceLook { Aura, Sign, Flash, Bullet, Hit, Area, Line }

/// <summary>What a cue class does when it is played, in order. Classes that do the same share a line.</summary>
public sealed class CueLine
{
    readonly CueStep[] steps;

    /// <param name="names">Without "Cmt_", with blanks between them.</param>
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
