using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class LancerTalents : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS2209B"] = Dealt(Of(2201, 2221, 2241), IsVital, Scale(Arg(0))),
        ["GS2211B"] = static () => new ShortCutByHits(),
        ["GS2215B"] = Dealt(Of(2201, 2221, 2241), IsVital, Give(Victim, 2215201)),
        ["SGS_StMaurice_Yellow_1"] = Dealt(IsAutoAttack, IsSneak, Amplify(Arg(0))),
    };

    /// <summary>
    /// Shortens the reload time of one skill with each hit of the main weapon on a hero. The skill is looked up only once, when the buff starts.
    /// </summary>
    sealed class ShortCutByHits : BaseBuffScript
    {
        SkillCondition? reduceSkill;

        public override void OnEnter() => reduceSkill = Target.GetSkillByID((int)Arg(1).ToInt);

        public override void OnMakeDamage(Damage damage)
        {
            if (IsAutoAttack(this, damage) && IsOnHero(this, damage)) Cut(reduceSkill, Arg(0));
        }
    }
}
