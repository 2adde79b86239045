using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class BastionTalents : BuffFamily
{
    const int Tickets = 1401, Parcels = 1402, Terminus = 1403;

    /// <summary>Seconds for which a hit by a parcel pushes the victim away.</summary>
    static readonly VFixedPoint pullTime = VFixedPoint.Create(0.1f);

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1411A"] = Dealt(Of(Tickets, Parcels), Carries(Caster, 14031), Scale(Arg(0))),
        ["GS9BaseBuff"] = static () => new PlantedBuffs(),
        ["SGS_TianYuan_Red_1"] = Dealt(Of(Tickets), HastenSkill(ForHeroes(0, 1), Terminus)),
        ["SGS_TianYuan_Red_2"] = Dealt(Of(Parcels), static (_, hit) => hit.Amount > VFixedPoint.One, Do(ThrowBack)),
        ["SGS_TianYuan_Yellow_2"] = Dealt(IsSneak, Give(Carrier, Arg(0))),
    };

    static void ThrowBack(BaseBuffScript buff, Damage hit) =>
        hit.Victim.Push(buff.Target.PushDirection(buff.Target.Position, hit.Victim) * buff.Arg(0) / pullTime, pullTime);

    /// <summary>Gives the carrier up to two buffs when it fixes itself to the ground, and removes them when it gets loose. They outlast this buff.</summary>
    sealed class PlantedBuffs : BaseBuffScript
    {
        public override void OnEnter() => OnFortTransState();

        public override void OnFortTransState()
        {
            for (int place = 0; place <= 1; place++)
            {
                if (Arg(place) <= VFixedPoint.Zero) continue;
                int id = (int)Arg(place).ToInt;
                if (Target.Info.IsFortState) AddBuff(Target, id);
                else RemoveBuff(Target, id);
            }
        }
    }
}
