using DravGame.Skill;

namespace DravGame;

/// <summary>Makes a visible part of a cue as large as the area that the skill hits, which differs between skills and grows with talents.</summary>
public sealed class CueReach : SceneComponent
{
    /// <summary>Radius of this part of the cue at a scale of 1, in units, or its length if the skill hits a rectangle.</summary>
    public float Radius = 3;

    /// <summary>A cue that plays without such a skill leaves the part as it is.</summary>
    public void Fit(SkillCondition? skill)
    {
        if (skill is null) return;
        VFixedPoint reach = FMath.Max(skill.Info.AOEr, skill.Info.AOEa);
        if (reach > VFixedPoint.Zero) Placement.LocalScale = Vec3.One * (reach.ToFloat / Radius);
    }
}
