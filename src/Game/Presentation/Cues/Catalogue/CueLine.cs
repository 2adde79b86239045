using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>One thing that a cue does, at the time given or at once. All plays share it, so it keeps nothing.</summary>
/// <param name="Pieces">So many must the template have for it.</param>
/// <param name="Child">What it looks for by name on the last of them.</param>
public sealed record CueStep(Action<ListedCue, float> Begin, int Pieces = 0, string? Child = null);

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

    public IReadOnlyList<CueStep> Steps => steps;

    public void Begin(ListedCue cue)
    {
        foreach (CueStep step in steps) step.Begin(cue, 0);
    }
}
