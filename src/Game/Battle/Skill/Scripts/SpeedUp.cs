/*
 * On each attack frame, puts a living caster into the Tumbler state and then gives the buffs to
 * every listed character that passes the camp and range tests.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>Gives more speed to all characters of the caster's camp who are near the caster.</summary>
public sealed class SpeedUp : SkillScriptBase
{
    const int FastBuff = 12, Talent = 807100, TalentBuff = 807101;

    static readonly VFixedPoint endless = VFixedPoint.Create(9999);

    VFixedPoint AffectR => Info.AOEr;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (!Caster.Alive) return false;
        Caster.TurnOnState(CharacterStateType.Tumbler, endless);
        foreach (Character friend in Engine.GetCharacters(CharacterType.All))
        {
            // Compares squares to avoid a root, and height counts: with a radius of 5, a friend 3
            // across and 4 up gives 25 and is still in range.
            if (friend.Camp != Caster.Camp || (friend.Position - Caster.Position).sqrMagnitude > AffectR * AffectR) continue;
            Engine.BuffMgr.AddBuff(friend, friend, FastBuff, SkillId, false);
            // The talent is looked up on the caster, not on the friend who gets the buff.
            if (HasBuff(Caster, Talent)) Engine.BuffMgr.AddBuff(friend, friend, TalentBuff, SkillId, false);
        }
        return false;
    }
}
