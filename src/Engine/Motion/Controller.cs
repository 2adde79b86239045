using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Content;

namespace Engine.Motion;

/// <summary>
/// The states of a <see cref="StateAnimator"/>. Each layer is in one state at a time, at the start in its first.
/// <code>
/// &lt;Controller&gt;&lt;Starts name="IsAlive" value="1"/&gt;&lt;Layers name="Body"&gt;
///   &lt;Exits to="Dead" when="not IsAlive"/&gt;
///   &lt;States name="Idle" clip="Hero/Idle"&gt;&lt;Exits to="Cast" when="TriSkill, SkillSlot is 301"/&gt;&lt;/States&gt;
///   &lt;States name="Cast" clip="Hero/Cast"&gt;&lt;Behaviours class="SkillCast"/&gt;&lt;Exits to="Idle" after="1"/&gt;&lt;/States&gt;
///   &lt;States name="Dead" clip="Hero/Dead"/&gt;
/// &lt;/Layers&gt;&lt;/Controller&gt;
/// </code>
/// </summary>
public sealed class Controller : Asset
{
    [Saved] internal List<Layer> Layers = new();

    /// <summary>Initial values of the parameters on which the states depend; those not listed start at 0.</summary>
    [Saved] internal List<Parameter> Starts = new();

    public IEnumerable<Clip> Clips =>
        Layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<Clip>().Distinct();

    [Saved]
    internal sealed class Parameter
    {
        public string Name = "";
        public double Value;
    }

    [Saved]
    internal sealed class Layer
    {
        public string Name = "";
        public List<State> States = new();

        /// <summary>Exits to other states that apply in every state of the layer.</summary>
        public List<Exit> Exits = new();
    }

    [Saved]
    internal sealed class State
    {
        public string Name = "";
        public Clip? Clip;

        /// <summary>Duration of the state in seconds; 0 for that of its clip.</summary>
        public float Seconds;
        public float Speed = 1;
        public List<Exit> Exits = new();
        public List<StateBehaviour> Behaviours = new();

        public float Length => Seconds > 0 ? Seconds : Clip is { Seconds: > 0 } clip ? clip.Seconds : 1;
    }

    [Saved]
    internal sealed class Exit
    {
        public string To = "";
        public Conditions When;

        /// <summary>
        /// Fraction of a state's length after which the exit to another state opens. Null means 0 for an exit with conditions, and 1 for one without.
        /// </summary>
        public float? After;
    }
}

/// <summary>
/// Conditions for leaving a state of an animation, all of which must hold: "IsMove, not IsAim, SkillSlot is 301, SkillSlot not 400,
/// AimVerAngle above 0.1, AimVerAngle below 9".
/// </summary>
internal readonly struct Conditions(Conditions.Test[] tests)
{
    internal readonly record struct Test(int Parameter, string Relation, double Value);

    readonly Test[]? tests = tests;

    public bool IsEmpty => tests is not { Length: > 0 };

    public static Conditions Parse(string text) =>
        new(Array.ConvertAll(text.Split(',', StringSplitOptions.RemoveEmptyEntries), Read));

    public bool Hold(StateAnimator animator)
    {
        foreach (var (parameter, relation, value) in tests ?? [])
        {
            double now = animator.Get(parameter);
            bool holds = relation switch
            {
                "is" => now == value,
                "not" => now != value,
                "above" => now > value,
                _ => now < value,
            };
            if (!holds) return false;
        }
        return true;
    }

    /// <summary>Resets the triggers that the conditions of an exit name, once the exit has led to another state.</summary>
    public void UseUp(StateAnimator animator)
    {
        foreach (var test in tests ?? []) animator.UseUp(test.Parameter);
    }

    static Test Read(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [var name] => new Test(StateAnimator.Hash(name), "not", 0),
        ["not", var name] => new Test(StateAnimator.Hash(name), "is", 0),
        [var name, "is" or "not" or "above" or "below", var value] words => new Test(StateAnimator.Hash(name), words[1], Values.Numbers(value, 1)[0]),
        _ => throw new FormatException($"is not a condition: {text.Trim()}"),
    };
}
