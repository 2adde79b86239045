using DravGame.Skill;

namespace DravGame;

/// <summary>Makes a visible part of a cue as large as the area that the skill hits, which differs between skills and grows with talents.</summary>
public sealed class CueReach : SceneComponent
{
    /// <summary>Radius of this part of the cue at a scale of 1, in units, or its length if the skill hits a rectangle.</summary>
    public float Radius = 3;

    Vec3 usualScale;

    public override void OnCreated() => usualScale = Placement.LocalScale;

    /// <summary>A cue that plays without such a skill shows the part at its usual size, whoever played it before.</summary>
    public void Fit(SkillCondition? skill)
    {
        VFixedPoint reach = skill is null ? VFixedPoint.Zero : FMath.Max(skill.Info.AOEr, skill.Info.AOEa);
        Placement.LocalScale = reach > VFixedPoint.Zero ? Vec3.One * (reach.ToFloat / Radius) : usualScale;
    }
}
