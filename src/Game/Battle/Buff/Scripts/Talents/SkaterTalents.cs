using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class SkaterTalents : BuffFamily
{
    const int Marble = 2101, Powerslide = 2102;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS2115B"] = Dealt(IsAbove, Amplify(HighGround)),
        ["SGS_RockyPotter_Purple_1"] = Dealt(IsAutoAttack, Inflict(Arg(0))),
        ["SGS_RockyPotter_Purple_2"] = Dealt(Of(Marble), static (_, hit) => hit.Victim.Type != CharacterType.Player, Scale(Arg(0))),
        ["SGS_RockyPotter_Red_1"] = Cast(Powerslide, static buff =>
        {
            if (!buff.Target.IsOnGround) return;
            buff.AddBuff(buff.Target, 15210511);
            buff.Target.EffectComp.CallSafely(static effects => effects.PlayCmt(210211));
        }),
        ["SGS_RockyPotter_Red_2"] = Dealt(IsSneak, Give(Carrier, Arg(0))),
    };

    /// <summary>
    /// True for hits whose damage depends on the difference in height. Hits on a lower victim do more damage. The marbles also do less damage to a higher
    /// victim.
    /// </summary>
    static bool IsAbove(BaseBuffScript buff, Damage hit) => hit.SkillID == Marble || HeightOf(hit) > VFixedPoint.Zero;

    static VFixedPoint HighGround(BaseBuffScript buff, Damage hit) =>
        buff.Arg(0) == VFixedPoint.Zero ? VFixedPoint.Zero : FMath.Min(HeightOf(hit) / buff.Arg(0), VFixedPoint.One) * buff.Arg(1);

    static VFixedPoint HeightOf(Damage hit) => hit.Caster!.Position.y - hit.Victim.Position.y;
}
