using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts that change who sees whom, and how far.</summary>
sealed class SightBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["BroadenView"] = static () => new Kite(0),
        ["ExposeOnRadar"] = Started(static buff => ShowToCaster(buff, CharacterStateType.ForceVisibleOnRadar)),
        ["GradualBlindBuff"] = static () => new HookScript { Stacked = Dim, End = static buff => Widen(buff, buff.Arg(1)) },
        ["Item_InvMist"] = static () => new Item_InvMist(),
        ["Item_SearchMine"] = static () => new Kite(20203),
        ["RecoverVRangeBuff"] = static () => new HookScript
        {
            Begin = static buff => SetRange(buff.Target, FMath.Min(buff.Target.Info[CharacterPropertyType.VRange], VFixedPoint.Half)),
            Interval = static buff => Widen(buff, recovered),
            End = static buff => SetRange(buff.Target, buff.Target.Info[CharacterPropertyType.VRange]),
        },
        ["SignExposeBuff"] = Started(static buff => ShowToCaster(buff, CharacterStateType.ForceVisible)),
    };

    static readonly VFixedPoint recovered = VFixedPoint.Create(0.3f);

    /// <summary>
    /// Adds the caster's camp to the camps that see the carrier. The state that makes the carrier visible to them is switched on by the buff's row.
    /// </summary>
    static void ShowToCaster(BaseBuffScript buff, CharacterStateType type)
    {
        if (buff.Caster is null) buff.Abort();
        else buff.Target.GetBuffState<ForceVisibleState>(type)!.CampMask |= BattleUtilities.GetCampMask(buff.Caster.Camp);
    }

    /// <summary>Shortens the carrier's range of sight with each stack, down to a limit. When the buff ends, only the change of one stack is reverted.</summary>
    static void Dim(BaseBuffScript buff)
    {
        if (buff.Target.VRange > buff.Arg(0)) Widen(buff, -buff.Arg(1));
    }

    static void Widen(BaseBuffScript buff, VFixedPoint range)
    {
        buff.Target.AccumulateVRange(range);
        buff.Target.RebuildVRange();
    }

    static void SetRange(Character target, VFixedPoint range)
    {
        target.VRange = range;
        target.RebuildVRange();
    }

    /// <summary>Lets a kite fly above the buff's carrier, from where it sees over walls.</summary>
    sealed class Kite(int cue) : BaseBuffScript
    {
        const int Unit = 10065;

        static readonly VInt3 height = new(0, 5, 0);

        Character? uav;
        int timer;

        public override void OnEnter()
        {
            uav = Target.Engine.CharacterMgr.Spawn(Unit, Target.Camp, CharacterType.Summon, Target.Position + height, Target.FaceDirection, true);
            if (uav is null) return;
            SetRange(uav, Target.VRange);
            uav.FacadeComp.CallSafely(static (facade, carrier) => facade.Carrier = carrier, Target);
            timer = Target.Engine.Timer.SetTimer(VFixedPoint.Zero, Follow, Target.Engine.Dt, true);
            if (cue > 0) uav.EffectComp.CallSafely(static (effects, cue) => effects.PlayCmt(cue), cue);
        }

        public override void OnEnd()
        {
            uav?.Die(uav, null, Character.DieType.normal);
            uav = null;
            Target.Engine.Timer.Clear(ref timer);
        }

        void Follow()
        {
            if (uav is null) return;
            uav.CarryTo(Target.Position + height);
            uav.Camp = Target.Camp;
            SetRange(uav, Target.UnscaledVRange);
        }
    }

    /// <summary>
    /// Hides the carrier until it attacks, is hit, or has had an enemy nearby for too long. While an enemy is near, another buff warns the carrier.
    /// </summary>
    sealed class Item_InvMist : BaseBuffScript
    {
        VFixedPoint buffExistTime, nearEnemyTime;

        int TipBuffId => (int)Arg(0).ToInt;
        VFixedPoint DistanceCondition => Arg(1);
        VFixedPoint TimeCondition => Arg(2);

        /// <summary>Seconds from the start of the buff in which hits do not reveal its carrier.</summary>
        VFixedPoint DamageExposeCondition => Arg(3);

        public override void OnMakeDamage(Damage damage) => RemoveThis();

        public override void OnTakeDamage(Damage damage)
        {
            if (buffExistTime >= DamageExposeCondition && damage.Amount >= VFixedPoint.Zero) RemoveThis();
        }

        public override void OnBuffInterval()
        {
            buffExistTime += Info.EffectTrgInterval;
            if (!IsEnemyNear())
            {
                nearEnemyTime = VFixedPoint.Zero;
                RemoveBuff(Target, TipBuffId);
                return;
            }
            nearEnemyTime += Info.EffectTrgInterval;
            if (nearEnemyTime >= TimeCondition) RemoveThis();
            else if (!HasBuff(Target, TipBuffId)) AddBuff(Target, TipBuffId);
        }

        public override void OnEnd() => RemoveBuff(Target, TipBuffId);

        bool IsEnemyNear()
        {
            foreach (Character hero in Target.Engine.GetCharacters(CharacterType.Player))
            {
                if (hero.Camp != Target.Camp && VInt3.DistanceXZ(hero.Position, Target.Position) <= DistanceCondition) return true;
            }
            return false;
        }

        void RemoveThis()
        {
            Target.TurnOffState(CharacterStateType.Transparent);
            Abort();
        }
    }
}
