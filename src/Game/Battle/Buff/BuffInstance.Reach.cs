/*
 * The moment is first compared with the row; then either the carrier is taken directly, or the
 * manager passes characters of each listed type through IsInReach to FireCallback. IsInReach joins
 * the tests of type, life, camp and area. A callback can itself end the buff, so both methods
 * check IsFinished.
 */
namespace DravGame.Skill;

// Runs the buff's callback: at the moment that the buff's row names, such as the start or the end, characters in reach cast a skill or get further buffs.
public sealed partial class BuffInstance
{
    void OnBuffCallback(BuffCallbackType type)
    {
        // End reports Finish for expired and aborted buffs alike, so a row with 3 fires in both
        // cases, one with 5 only on an abort.
        if (Info.bCallBackTrigger != (int)type) return;
        if (Info.BuffAffectTarget == (int)BuffTriggerTarget.Target)
        {
            FireCallback(Target);
            return;
        }
        foreach (int characterType in Info.AffectChrType) Manager.ForeachCharacters(triggerPredicate, fireCallback, (CharacterType)characterType);
    }

    void FireCallback(Character c)
    {
        if (Info.bCallBackSkillID > 0 && c.GetSkillByID(Info.bCallBackSkillID) is { } skill) c.TriggerSkill(skill.Slot);
        foreach (int buff in Info.bCallBackBuffID) Manager.AddBuff(Target, c, buff, FromSkillID, false);
        // The skill or an added buff may have ended this buff. At the moment Finish the hook still
        // runs, because End sets IsFinished only afterwards.
        if (!IsFinished) Script.OnCharacterTriggerEvent(c);
    }

    bool IsInReach(Character c) => !IsFinished && c.Type is CharacterType.Player or CharacterType.Monster
        && c.IsLiving && IsMeant(c) && IsInArea(c);

    /// <summary>
    /// Without a caster, the choices that compare camps with the caster's match nobody.
    /// </summary>
    bool IsMeant(Character c) => (BuffTriggerTarget)Info.BuffAffectTarget switch
    {
        BuffTriggerTarget.EnemyOfCaster => FromCharacter is not null && c.Camp != FromCharacter.Camp,
        BuffTriggerTarget.All => true,
        BuffTriggerTarget.AllyOfCaster => FromCharacter is not null && c.Camp == FromCharacter.Camp,
        BuffTriggerTarget.EnemyOfCasterWithoutTarget => FromCharacter is not null && c != Target && c.Camp != FromCharacter.Camp,
        BuffTriggerTarget.Caster => c == FromCharacter,
        BuffTriggerTarget.AllyOfTarget => c.Camp == Target.Camp,
        BuffTriggerTarget.AllyOfTargetWithoutTarget => c != Target && c.Camp == Target.Camp,
        _ => false,
    };

    /// <summary>Whether a character is inside the buff's area, which moves and turns with the carrier.</summary>
    bool IsInArea(Character c)
    {
        VFixedPoint body = c.Info.BodyRadius, r = Info.BuffAffectArea, h = Info.BuffAffectAreaThickness;
        // A round area with thickness 0 is a sphere that ignores the body radius; above 0 it
        // becomes a cylinder that takes it into account.
        return Info.TriggerType switch
        {
            SkillAoeShapeType.Round when h > VFixedPoint.Zero => BattleUtilities.InCylinder(c.Position, body, Target.Position, r, h),
            SkillAoeShapeType.Round => BattleUtilities.InSphere(c.Position, Target.Position, r),
            SkillAoeShapeType.Sector =>
                BattleUtilities.InSector(c.Position, body, Target.Position, Target.FaceDirection, r, h, Info.BuffAffectAreaTheta),
            SkillAoeShapeType.Rect => BattleUtilities.InRect(c.Position, body, Target.Position, Target.FaceDirection, VInt3.up,
                Info.BuffAffectAreaA, Info.BuffAffectAreaB, h),
            _ => false,
        };
    }
}
