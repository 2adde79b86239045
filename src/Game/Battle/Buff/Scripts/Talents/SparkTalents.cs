using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class SparkTalents : BuffFamily
{
    const int Thunderstorm = 1803, BlueSocks = 15180510, FasterBolts = 15180511, YellowSocks = 15180520, FasterFeet = 15180521;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1815A2"] = Started(static buff => Cut(buff.Caster?.GetSkillByID(Thunderstorm), buff.Arg(0))),
        ["GS1815B"] = Dealt(Of(1801, 1821), Give(Victim, Arg(0)), Give(Dealer, Arg(1))),
        ["SGS_Kamalu_Purple_2"] = Cast(1802, static buff =>
        {
            if (IsNear(buff.Target, Company.Enemy, buff.Arg(0))) buff.AddBuff(buff.Target, 15180421);
        }),
        ["SGS_Kamalu_Red_1"] = Started(PutOnSocks),
        ["SGS_Kamalu_Yellow_1_b"] = Started(static buff =>
        {
            if (buff.Caster?.GetSkillByID(Thunderstorm)?.Ammo is { } ammo) ammo.LeftRegainTime *= FMath.Min(VFixedPoint.One, VFixedPoint.One - buff.Arg(0));
        }),
        ["SGS_Kamalu_Yellow_2"] = Dealt(IsAutoAttack, Give(Victim, Arg(0)), Give(Dealer, Arg(1))),
    };

    /// <summary>
    /// Gives the buff's carrier the effect of its magic socks: the blue pair makes its bolts faster, the yellow pair its feet. With both pairs only the blue
    /// one counts.
    /// </summary>
    static void PutOnSocks(BaseBuffScript buff)
    {
        if (buff.Target.FindBuff(BlueSocks) is not null) buff.AddBuff(buff.Target, FasterBolts);
        else if (buff.Target.FindBuff(YellowSocks) is not null) buff.AddBuff(buff.Target, FasterFeet);
    }
}
