using System;
using DravGame;

namespace Desktop.Show;

/// <summary>Plays all animations of a figure over and over, with the parameters that a match would set.</summary>
public sealed class Rehearsal : SceneComponent
{
    /// <summary>Radius of the circle in which the figure runs, in world units.</summary>
    public float Radius = 2;

    /// <summary>Speed at which the figure runs, in world units a second.</summary>
    public float Speed = 5;

    /// <summary>Name of the only animation that is played, such as "Run"; empty for all.</summary>
    public string Only = "";

    /// <summary>Seconds into the sequence of animations at which the figure starts. With a negative number it first stands still for that long.</summary>
    public float Ahead;

    /// <summary>Number of the side whose colour the figure has: 0 is blue, 1 red, 2 gold.</summary>
    public int Side;

    static readonly (string Name, float Seconds)[] acts =
        [("Stand", 1.5f), ("Run", 3), ("Strafe", 3), ("Shoot", 1.6f), ("Throw", 1.2f), ("Reload", 1.4f), ("Jump", 1.1f), ("Hurt", 1.2f),
            ("Down", 2.2f), ("Die", 2.6f)];

    CharAnimationCtrl control = null!;
    Vec3 middle;
    float time, turn, shot, begun;
    string act = "";

    public override void OnFirstFrame()
    {
        control = Object.Get<CharAnimationCtrl>()!;
        control.Reset();
        middle = Placement.Position;
        turn = Placement.Angles.Y;
        time = Ahead;
        Object.Get<SideColours>()!.Dress(Side, false);
    }

    public override void OnFrame()
    {
        time += Clock.FrameTime;
        float before = begun;
        begun = Now(out string now);
        bool isNew = now != act || begun < before;
        act = now;
        bool isAiming = act is "Strafe" or "Shoot" or "Throw";
        control.SetBool((int)ANIM_PARAM.IsAim, isAiming, false);
        control.SetBool((int)ANIM_PARAM.IsAlive, act != "Die", false);
        control.SetBool((int)ANIM_PARAM.IsKnockDown, act == "Down" && begun < 1.2f, false);
        control.SetBool((int)ANIM_PARAM.IsJump, act == "Jump" && begun is > 0.1f and < 0.8f, false);
        control.SetInt((int)ANIM_PARAM.SkillSlot, act == "Throw" ? 2 : 1, false);
        if (isNew && act == "Down") control.SetTrigger((int)ANIM_PARAM.TriKnockDown);
        if (isNew && act == "Throw") control.SetTrigger((int)ANIM_PARAM.TriSkill);
        if (isNew && act == "Hurt") Object.Get<character_flashred>()?.BeginFlashRed();
        if (isNew && act == "Reload") control.SetBool((int)ANIM_PARAM.IsReload, true, false);
        if (act is "Shoot" or "Strafe" && (shot -= Clock.FrameTime) <= 0)
        {
            shot = 0.25f;
            control.SetTrigger((int)ANIM_PARAM.TriSkill);
        }
        Place();
    }

    void Place()
    {
        if (act is "Run" or "Strafe")
        {
            float angle = (time - Ahead) * Speed / Radius;
            Placement.Position = middle + new Vec3(MathF.Sin(angle), 0, MathF.Cos(angle)) * Radius;
            // A figure that aims keeps looking the same way.
            Placement.Angles = new Vec3(0, act == "Strafe" ? turn : angle * 180 / MathF.PI + 90, 0);
        }
        else if (act == "Jump" && begun < 0.8f)
            Placement.Position = Placement.Position with { Y = MathF.Max(0, begun * 6 - begun * begun * 7.5f) };
        else Placement.Position = Placement.Position with { Y = 0 };
    }

    /// <summary>Returns the seconds since the current animation began, and its name.</summary>
    float Now(out string name)
    {
        name = time < 0 ? "Stand" : Only;
        if (time < 0) return 0;
        if (Only.Length > 0) return time % Array.Find(acts, a => a.Name == Only).Seconds;
        float all = 0;
        foreach (var each in acts) all += each.Seconds;
        float at = time % all;
        foreach (var each in acts)
        {
            name = each.Name;
            if (at < each.Seconds) break;
            at -= each.Seconds;
        }
        return at;
    }
}
