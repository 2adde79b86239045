using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class BladeTalents : BuffFamily
{
    /// <summary>ID of the buff on characters whom the hero's dash has touched.</summary>
    const int Touched = 3022;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS311B"] = Dealt(Carries(Victim, Touched), Scale(Arg(0))),
        ["GS315A"] = Dealt(Of(301, 321, 331), IsOnHero, Drain(Caster, Arg(0), isShown: true)),
        ["SGS_Assassin_Blue_2"] = Dealt(Carries(Victim, Touched), Amplify(Arg(0))),
        ["SGS_Assassin_Purple_2"] = Takedown(GainArg(0)),
        ["SGS_Assassin_Red_2"] = Dealt(IsVictimWeak(Arg(0)), Amplify(Arg(1))),
        ["SGS_Assassin_Yellow_1"] = Dealt(IsSneak, Give(Carrier, Arg(0))),
        ["SGS_Assassin_Yellow_2"] = static () => new Encore(),
    };

    /// <summary>A skill marks the buff's carrier, and the next strike uses up the mark. All characters whom this strike hits take more damage.</summary>
    sealed class Encore : BaseBuffScript
    {
        int lastHitTick;

        int Mark => (int)Arg(0).ToInt;

        public override void OnFinishSkill(int slot, int skillId)
        {
            if (slot is 2 or 3 or 4) AddBuff(Target, Mark);
        }

        public override void OnMakeDamage(Damage damage)
        {
            if (damage.SkillID is not (301 or 321 or 331)) return;
            int now = Target.Engine.Ticks;
            if (Target.FindBuff(Mark) is not null)
            {
                lastHitTick = now;
                RemoveBuff(Target, Mark);
            }
            if (lastHitTick == now) damage.Amount *= VFixedPoint.One + Arg(1);
        }
    }
}
