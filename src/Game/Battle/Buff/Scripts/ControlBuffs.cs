using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts that decide how their carrier moves and aims, for whom it fights, and whether it is visible.</summary>
sealed class ControlBuffs : BuffFamily
{
    static readonly VFixedPoint endless = VFixedPoint.Create(-1);

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["Charm"] = static () => new Charm(),
        ["Commondo_DashBuff"] = static () => new HookScript { Begin = Dash, Interval = SlowDown },
        ["CrazyStrafeBuff"] = static () => new HookScript
        {
            Begin = static buff => buff.Target.LockCharacterDirection(Character.MainSkillSlot, buff.Target.SkillCastDir, VFixedPoint.Zero),
            End = static buff => buff.Target.UnlockCharacterDirection(),
        },
        ["ForceLockTargetBuff"] = static () => new ForceLockTargetBuff(),
        ["IntoShadow"] = static () => new IntoShadow(),
        ["JetpackBuff"] = static () => new JetpackBuff(),
        ["LinkBuff"] = static () => new LinkBuff(),
        ["MoonWalking_Common"] = static () => new MoonWalking_Common(),
        ["WildMove"] = static () => new WildMove(),
    };

    static void Dash(BaseBuffScript buff) => Hurry(buff, buff.Arg(0));
    static void SlowDown(BaseBuffScript buff) => Hurry(buff, -buff.Arg(1) * buff.Info.EffectTrgInterval);

    static void Hurry(BaseBuffScript buff, VFixedPoint share) =>
        buff.ApplyCharacterMod(CharacterPropertyType.SPD, buff.Target.Info.Base[CharacterPropertyType.SPD] * share);

    /// <summary>Forces the carrier to walk to the character who added the buff.</summary>
    sealed class WildMove : BaseBuffScript
    {
        int timer;

        public override void OnEnter()
        {
            Target.TurnOnState(CharacterStateType.WildMove, endless);
            Target.BuffStates[(int)CharacterStateType.Disarm].Hold(Activity.Pulled);
            timer = Target.Engine.Timer.SetTimer(VFixedPoint.Zero, OnMoveTick, Target.Engine.Dt, true);
        }

        public override void OnEnd()
        {
            Target.TurnOffState(CharacterStateType.WildMove);
            Target.BuffStates[(int)CharacterStateType.Disarm].Release(Activity.Pulled);
            Target.MoveComp?.EnqueueMoveOperation(Target.FaceDirection, false);
            Target.Engine.Timer.Clear(ref timer);
        }

        /// <summary>Moves the carrier towards the character who added the buff, and stops it on arrival.</summary>
        void OnMoveTick()
        {
            if (Caster is null) return;
            VInt3 way = Caster.Position - Target.Position;
            way = new VInt3(way.x, VFixedPoint.Zero, way.z);
            VFixedPoint near = Target.Info.BodyRadius;
            Target.MoveComp?.EnqueueMoveOperation(way, way.sqrMagnitude >= near * near);
        }
    }

    /// <summary>Makes the buff's carrier fight for the enemy. The computer controls a player's hero meanwhile.</summary>
    sealed class Charm : BaseBuffScript
    {
        const int AiLevel = 2;

        int campStore;
        bool isCharmed;

        CharmState Charmed => Target.GetBuffState<CharmState>(CharacterStateType.Charm)!;

        public override void OnEnter()
        {
            if (Caster is null)
            {
                Abort();
                return;
            }
            isCharmed = true;
            campStore = Target.Camp;
            Target.Camp = Caster.Camp;
            Charmed.IsAIAfterwards = Target.IsHangUpAI;
            if (Target.IsHangUpAI) HandOver(false);
            HandOver(true);
            Target.HudComp.CallSafely(static hud => hud.RefreshHud());
            Target.TurnOnState(CharacterStateType.Charm, endless);
        }

        /// <summary>Ends the charm before a deadly hit kills the buff's carrier. Otherwise the kill would count as that of a team-mate.</summary>
        public override void OnDamageTaken(Damage damage)
        {
            if (Target.CurrHP <= VFixedPoint.Zero) Abort();
        }

        public override void OnEnd()
        {
            if (!isCharmed) return;
            Target.Camp = campStore;
            HandOver(false);
            if (Charmed.IsAIAfterwards) HandOver(true);
            Target.HudComp.CallSafely(static hud => hud.RefreshHud());
            Target.TurnOffState(CharacterStateType.Charm);
        }

        void HandOver(bool isToComputer)
        {
            if (Target.Type == CharacterType.Player) BtAIManager.Instance.DealAICharacter(Target, isToComputer, AIType.HangUpAI, AiLevel);
        }
    }

    /// <summary>Script of a buff that ends when its carrier lands, but lasts at least two intervals: the carrier has to leave the ground first.</summary>
    sealed class MoonWalking_Common : BaseBuffScript
    {
        int intervalCounter;

        public override void OnBuffInterval()
        {
            if (intervalCounter++ >= 2 && Target.IsOnGround) Abort();
        }

        public override void OnEnd() => Target.TurnOffState(CharacterStateType.MoonWalking);
    }

    /// <summary>Lifts the buff's carrier, and keeps it hovering at a fixed height above its start.</summary>
    sealed class JetpackBuff : BaseBuffScript
    {
        static readonly VInt3 AirPos = new(0, 10, 0), JumpVelocity = new(0, 5, 0);
        static readonly VFixedPoint tenth = VFixedPoint.Create(0.1f);

        VInt3 targetAimPos;

        public override void OnEnter()
        {
            Target.PushSelf(JumpVelocity, VFixedPoint.Two, tenth);
            targetAimPos = Target.Position + AirPos;
        }

        /// <summary>Pushes the buff's carrier towards its hovering height, harder the farther away it is.</summary>
        public override void OnBuffInterval() =>
            Target.Push(new VInt3(VFixedPoint.Zero, targetAimPos.y - Target.Position.y, VFixedPoint.Zero), tenth);
    }

    /// <summary>Locks the buff carrier's aim on its current target.</summary>
    sealed class ForceLockTargetBuff : BaseBuffScript
    {
        readonly Action<Character, Character?> abortWhenTargetDies;
        Character? forceLockTargetCharacter;

        public ForceLockTargetBuff() => abortWhenTargetDies = (_, _) => Abort();

        ForceLockTargetState State => Target.GetBuffState<ForceLockTargetState>(CharacterStateType.ForceLockTarget)!;

        public override void OnEnter()
        {
            if (Target.CurrentSkill?.Result.LockedChar is not { IsLiving: true } victim)
            {
                Abort();
                return;
            }
            forceLockTargetCharacter = victim;
            Target.TurnOnState(CharacterStateType.ForceLockTarget, endless);
            State.lockedTarget = victim;
            victim.DieFunc += abortWhenTargetDies;
        }

        public override void OnEnd()
        {
            Target.TurnOffState(CharacterStateType.ForceLockTarget);
            State.lockedTarget = null;
            if (forceLockTargetCharacter is not null) forceLockTargetCharacter.DieFunc -= abortWhenTargetDies;
        }
    }

    /// <summary>Hides the buff's carrier after a while without fighting, and shows it again as soon as it fights.</summary>
    sealed class IntoShadow : BaseBuffScript
    {
        const int Quiet = 26012, Hidden = 26013;

        /// <summary>Talents, and the buff that each adds while the carrier is hidden. Only the carrier's first talent in this list counts.</summary>
        static readonly (int Talent, int Buff)[] extras = [(2609100, 2609101), (2609200, 2609201)];

        public override void OnEnter() => AddBuff(Target, Quiet);

        public override void OnBuffInterval()
        {
            if (HasBuff(Target, Quiet)) return;
            AddBuff(Target, Hidden);
            foreach (var (talent, buff) in extras)
            {
                if (!HasBuff(Target, talent)) continue;
                AddBuff(Target, buff);
                return;
            }
        }

        public override void OnMakeDamage(Damage damage) => Appear();

        public override void OnTakeDamage(Damage damage)
        {
            if (damage.Amount > VFixedPoint.Zero) Appear();
        }

        void Appear()
        {
            AddBuff(Target, Quiet);
            if (HasBuff(Target, Hidden))
            {
                RemoveBuff(Target, Hidden);
                Target.TurnOffState(CharacterStateType.Transparent);
            }
            foreach (var (_, buff) in extras) RemoveBuff(Target, buff);
        }
    }

    /// <summary>
    /// Links the buff's carrier to all enemies around. A link damages its enemy until that enemy is far enough away. Enemies still linked at the end are
    /// damaged once more.
    /// </summary>
    sealed class LinkBuff : BaseBuffScript
    {
        const int Bite = 12092, LastBite = 12093, Tether = 12094, Slow = 12095, Talent = 1299410, TalentBite = 1299411;

        readonly List<Character> triggeredCharacters = new(8);

        public override void OnStack()
        {
            foreach (Character other in Target.Engine.GetCharacters(CharacterType.All))
            {
                if (other.Camp == Target.Camp || !IsWithin(other, Arg(0))) continue;
                // Whoever is still linked by an earlier cast gets a new link in place of the old one.
                if (triggeredCharacters.Contains(other)) Untie(other);
                else triggeredCharacters.Add(other);
                AddBuff(other, Tether);
                AddBuff(other, Slow);
            }
        }

        public override void OnBuffInterval()
        {
            for (int i = triggeredCharacters.Count - 1; i >= 0; i--)
            {
                // The damage may end this buff, which clears the list of linked enemies.
                if (i >= triggeredCharacters.Count) continue;
                Character other = triggeredCharacters[i];
                if (IsWithin(other, Arg(1)))
                {
                    AddBuff(other, Caster?.FindBuff(Talent) is not null ? TalentBite : Bite);
                    continue;
                }
                Untie(other);
                if (other.FindBuff(Tether) is null) RemoveBuff(other, Slow);
                triggeredCharacters.RemoveAt(i);
            }
        }

        public override void OnEnd()
        {
            for (int i = 0; i < triggeredCharacters.Count; i++)
            {
                Untie(triggeredCharacters[i]);
                AddBuff(triggeredCharacters[i], LastBite);
            }
            triggeredCharacters.Clear();
        }

        void Untie(Character other) => other.FindBuff(Tether, Caster)?.Abort();

        bool IsWithin(Character other, VFixedPoint distance) => (other.Position - Target.Position).sqrMagnitude <= distance * distance;
    }
}
