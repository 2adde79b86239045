using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class BreacherBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["TS4D3"] = Dealt(Of(421), Chance(Arg(0)), Give(Victim, 499431)),
        ["GS411A"] = Taken(IsWithin(Arg(0)), Scale(Arg(1))),
        ["GS411B"] = Taken(IsBeyond(Arg(0)), Scale(Arg(1))),
        ["GS415A"] = Dealt(Of(401), Chance(Percent(0)), Give(Victim, 415101)),
        ["GS415B"] = static () => new HookScript { Interval = HealUnseen },
        ["SurGS415B"] = static () => new FasterWhenHurt(),
        ["SGS_Shotgunner_Purple_1"] = Taken(IsWithin(Arg(0)), Soften(Arg(1))),
        ["SGS_Shotgunner_Purple_2"] = Taken(IsBeyond(Arg(0)), Soften(Arg(1))),
        ["SGS_Shotgunner_Red_2"] = Dealt(IsAutoAttack, static (buff, _) => buff.Target.HpPercent <= buff.Arg(0), Drain(Carrier, ForHeroes(1, 2))),
        ["SGS_Shotgunner_Yellow_1"] = Dealt(Give(Victim, static (buff, hit) => buff.Arg(hit.IsVital ? 1 : 0))),
        ["SGS_Shotgunner_Yellow_2"] = static () => new StrongerWhenHurt(),
    };

    /// <summary>While no enemy hero is near.</summary>
    static void HealUnseen(BaseBuffScript buff)
    {
        foreach (Character hero in buff.Target.Engine.GetCharacters(CharacterType.Player))
        {
            if (hero.Camp != buff.Target.Camp && (hero.Position - buff.Target.Position).magnitude < buff.Arg(0)) return;
        }
        buff.HostBuff.DealDamage(buff.Target, -buff.Arg(1), buff.Caster);
    }

    /// <summary>Holds the speed at what the lost health is worth, whatever else changes it.</summary>
    sealed class FasterWhenHurt : BaseBuffScript
    {
        VFixedPoint modRecord;

        public override void OnBuffInterval()
        {
            CharacterInfo info = Target.Info;
            VFixedPoint more = (VFixedPoint.One - Target.HpPercent) * (Arg(0) - VFixedPoint.One);
            VFixedPoint goal = info.Base[CharacterPropertyType.SPD] * (more + VFixedPoint.One);
            VFixedPoint change = goal - (info.Base[CharacterPropertyType.SPD] + info.Mod[CharacterPropertyType.SPD]);
            info.Mod[CharacterPropertyType.SPD] += change;
            modRecord += change;
        }

        public override void OnEnd() => Target.Info.Mod[CharacterPropertyType.SPD] -= modRecord;
    }

    /// <summary>Speed and strength follow the lost health, down and up.</summary>
    sealed class StrongerWhenHurt : BaseBuffScript
    {
        VFixedPoint perviousHpPercentage = VFixedPoint.One;

        public override void OnEnter() => OnBuffInterval();

        public override void OnBuffInterval()
        {
            VFixedPoint lost = perviousHpPercentage - Target.HpPercent;
            perviousHpPercentage = Target.HpPercent;
            ApplyCharacterMod(CharacterPropertyType.AD, lost * Arg(1));
            ApplyCharacterMod(CharacterPropertyType.AP, lost * Arg(1));
            ApplyCharacterMod(CharacterPropertyType.SPD, lost * Arg(0) * Target.Info.Base[CharacterPropertyType.SPD] / 100);
        }
    }
}
