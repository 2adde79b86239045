using System;
using DravGame.Skill;

namespace DravGame;

/// <summary>Aims a skill without a stick: chooses a target by the skill's own rules.</summary>
public static partial class SmartCast
{
    /// <summary>A player's own wishes for the choice of a skill's target. They differ between clients, so the simulation never uses any.</summary>
    /// <param name="SelectType">Criterion that replaces the skill's own; null to keep that.</param>
    public sealed record Wish(int? SelectType, Func<Character, bool> Admits);

    // Values of the target selection table's column SmartSelectTarget: at whom, or where, a skill is aimed without a stick.
    const int Enemies = -1, TeamMates = 1, NoAim = 2, Ahead = 3;

    // Values of the target selection table's column SmartSelectType: the criterion by which a skill chooses among several targets.
    const int Nearest = 1, Weakest = 2, MostAhead = 4;

    /// <summary>Distance in front of the caster, in units of the world, at which a skill is aimed when there is no target.</summary>
    const int DefaultDistance = 5;

    /// <summary>Aims a skill automatically, without a stick. Returns false when the match is not running.</summary>
    public static bool CalculateSmartCastDir(Character? mainChar, SkillCondition skillCond, out VInt3 displacement, out Character? targetChar,
        Wish? wish = null)
    {
        displacement = VInt3.zero;
        targetChar = null;
        if (mainChar?.Engine is not { State: BattleEngine.EState.Running }) return false;
        int wanted = skillCond.TargetSelection!.SmartSelectTarget;
        if (wanted == NoAim) return true;

        VInt3 aimPoint;
        if (wanted == Ahead) aimPoint = mainChar.Position + mainChar.FaceDirection * skillCond.Info.DrawnMaxRange;
        else
        {
            targetChar = Choose(mainChar, skillCond, wish);
            aimPoint = targetChar?.Position ?? mainChar.Position + mainChar.FaceDirection * DefaultDistance;
        }
        displacement = CalculateDisplacementByTarget(mainChar, aimPoint, skillCond);
        return true;
    }

    static Character? Choose(Character mainChar, SkillCondition skillCond, Wish? wish)
    {
        var row = skillCond.TargetSelection!;
        if (row.SmartSelectTarget is not (Enemies or TeamMates)) return null;
        int selectType = wish?.SelectType ?? row.SmartSelectType;
        VFixedPoint range = skillCond.Info.DrawnMaxRange, bestValue = VFixedPoint.Zero;
        Character? best = null;
        foreach (Character candidate in mainChar.Engine.GetCharacters(CharacterType.All))
        {
            if (!IsCandidate(mainChar, candidate, row, range) || wish?.Admits(candidate) == false) continue;
            VFixedPoint value = Value(mainChar, candidate, selectType);
            // The ray cast is by far the most expensive check, so it is made only for candidates who would become the target.
            if (!IsBetter(candidate, value, best, bestValue, row.SmartSelectBuff)
                || !mainChar.Engine.CalcCanCharacterAimAnother(mainChar, candidate, range, false)) continue;
            best = candidate;
            bestValue = value;
        }
        return best;
    }

    static bool IsCandidate(Character mainChar, Character candidate, TableSkillTargetSelect row, VFixedPoint range)
    {
        if (candidate.Type is CharacterType.Shield or CharacterType.Virtual || !candidate.IsLiving) return false;
        bool isFriend = candidate.SameCamp(mainChar);
        if (row.SmartSelectTarget == Enemies ? isFriend : !isFriend || candidate == mainChar) return false;
        if (!row.IgnoreDisLimit && mainChar.Position.XZSqrDistance(candidate.Position) > range * range) return false;
        return candidate.IsExposedToCamp(mainChar.Camp) && candidate.CanBeAimmedBy(mainChar);
    }

    /// <summary>
    /// Whether a candidate is a better target than the best one so far. Carriers of the skill's buff come first, then players before summons before monsters,
    /// then the lower value of the criterion by which the skill chooses.
    /// </summary>
    static bool IsBetter(Character candidate, VFixedPoint value, Character? best, VFixedPoint bestValue, int buff)
    {
        if (best is null) return true;
        if (buff != 0)
        {
            bool isMarked = candidate.FindBuff(buff) is not null;
            if (isMarked != best.FindBuff(buff) is not null) return isMarked;
        }
        return candidate.Type == best.Type ? value < bestValue : candidate.Type < best.Type;
    }

    static VFixedPoint Value(Character mainChar, Character candidate, int selectType)
    {
        switch (selectType)
        {
            case Nearest: return mainChar.Position.XZSqrDistance(candidate.Position);
            case Weakest: return candidate.CurrHP;
            case MostAhead:
                VInt3 way = mainChar.MoveComp.MoveDir == VInt3.zero ? mainChar.FaceDirection : mainChar.MoveComp.MoveDir;
                return -VInt3.Dot(way.NormalizeXZ(), (candidate.Position - mainChar.Position).NormalizeXZ());
            default: return VFixedPoint.Zero;
        }
    }
}
