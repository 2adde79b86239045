using System;
using System.Collections.Generic;

namespace DravGame.Skill;

// The match deals damage when a shot leaves. Players see the effects of the damage when the shot arrives.
public sealed partial class SkillEffect
{
    /// <summary>Effects of the skill that is firing a shot right now; null for none.</summary>
    static SkillEffect? firing;

    readonly List<Action> strikes = [];

    /// <summary>Effects of the skill whose shot was still being processed when this skill fired; null for none.</summary>
    SkillEffect? firedBefore;

    int firedIn;

    static SkillEffect() => Framework.StaticState.OnReset(static () => firing = null);

    /// <summary>Runs the callback when the shot that is being fired arrives, or at once if nothing flies.</summary>
    public static void ShowWithShot(Action show)
    {
        if (firing is { } shot && shot.firedIn == shot.Caster.Engine.Ticks) shot.strikes.Add(show);
        else show();
    }

    public void OnBeforeAttackFrame()
    {
        if (!IsShown) return;
        (firedBefore, firing) = (firing, this);
        firedIn = Caster.Engine.Ticks;
    }

    void ShowStrikes(float arrival)
    {
        if (firing == this) firing = firedBefore;
        firedBefore = null;
        foreach (Action show in strikes)
        {
            if (arrival > 0 && Caster.Actor.Live() is { } actor) actor.Later(arrival, show);
            else show.CallSafely(static show => show());
        }
        strikes.Clear();
    }
}
