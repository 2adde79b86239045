using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts that change how their carrier stands and moves.</summary>
sealed class StanceBuffs : BuffFamily
{
    static readonly VFixedPoint endless = VFixedPoint.Create(9999), arc = VFixedPoint.Create(0.65f) * FMath.Pi;

    static readonly CharacterStateType[] tied = [CharacterStateType.Crippled, CharacterStateType.CannotRotate, CharacterStateType.Disarm];

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["FortTransStateBuff"] = static () => new HookScript { Begin = Plant, End = Uproot },
        ["football_CannotMove"] = Ended(static buff =>
        {
            // At the end of the buff's time its states end by themselves, but a push or a slip still holds its victim.
            if (buff.HostBuff.TimePassed >= buff.HostBuff.Duration || buff.Target.IsStatsActive(CharacterStateType.Push)) return;
            foreach (CharacterStateType state in tied) buff.Target.TurnOffState(state);
            buff.Target.SkillComp?.RenewStates(tied);
        }),
        ["football_DashBuff"] = static () => new football_DashBuff(),
        ["football_testBuff"] = Started(ChangeSkills),
    };

    /// <summary>Keeps the buff's carrier from walking, and limits the aim of its main weapon to an arc ahead.</summary>
    static void Plant(BaseBuffScript buff)
    {
        Character carrier = buff.Target;
        carrier.AnimComp.CallSafely(static model => model.SetTransformed(true));
        carrier.BuffStates[(int)CharacterStateType.Crippled].Hold(Activity.Planted);
        carrier.TurnOnState(CharacterStateType.Tumbler, endless);
        carrier.LockCharacterDirection(Character.MainSkillSlot, carrier.SkillCastDir, arc);
        carrier.SetFaceDirection(carrier.SkillCastDir);
        SetFortState(buff, true);
    }

    static void Uproot(BaseBuffScript buff)
    {
        Character carrier = buff.Target;
        carrier.BuffStates[(int)CharacterStateType.Crippled].Release(Activity.Planted);
        carrier.TurnOffState(CharacterStateType.Tumbler);
        carrier.UnlockCharacterDirection();
        carrier.AnimComp.CallSafely(static model => model.SetTransformed(false));
        SetFortState(buff, false);
    }

    static void SetFortState(BaseBuffScript buff, bool isPlanted)
    {
        buff.Target.Info.IsFortState = isPlanted;
        buff.HostBuff.Manager.FireBuffEvents(buff.Target, BuffMgr.EventFortChange);
    }

    /// <summary>Replaces the carrier's skills for good: the end of the buff does not restore them.</summary>
    static void ChangeSkills(BaseBuffScript buff)
    {
        buff.Target.ExchangeSkill(1, 91);
        buff.Target.ExchangeSkill(2, 92);
        buff.Target.ExchangeSkill(3, 93);
        buff.Target.ExchangeSkill(9, 99);
    }

    /// <summary>Raises the carrier's speed when the buff starts, and lowers it a little at each interval.</summary>
    sealed class football_DashBuff : BaseBuffScript
    {
        VFixedPoint baseSPD;

        public override void OnEnter()
        {
            baseSPD = Target.Info.Base[CharacterPropertyType.SPD];
            ApplyCharacterMod(CharacterPropertyType.SPD, baseSPD * Arg(0));
        }

        public override void OnBuffInterval() => ApplyCharacterMod(CharacterPropertyType.SPD, baseSPD * (-Arg(1) * Info.EffectTrgInterval));
    }
}
