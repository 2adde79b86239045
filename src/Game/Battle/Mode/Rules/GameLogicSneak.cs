namespace DravGame;

/// <summary>
/// Rewards sneak attacks. A player can make one on an enemy after watching that enemy for a while without being seen. Short glances of
/// the victim do not matter.
/// </summary>
public sealed partial class GameLogicSneak : GameLogicBase
{
    /// <summary>What a player (the victim) knows of another player who may make a sneak attack (the attacker). All times are in ticks.</summary>
    struct SneakStamp
    {
        /// <summary>
        /// Latest tick in which the victim's camp saw the attacker. A sneak attack sets it to a future tick, the end of the attacker's cool-down.
        /// </summary>
        public int LastInSight;
        /// <summary>Latest tick in which the victim's camp did not see the attacker.</summary>
        public int LastOutOfSight;

        /// <summary>Tick of the attacker's latest sneak attack on the victim.</summary>
        public int LastBeenSneaked;

        /// <summary>True when the attacker has watched the victim unseen for long enough to make a sneak attack.</summary>
        public bool SneakableBySight;

        /// <summary>Ticks for which the attacker has watched the victim unseen; 0 or less for none.</summary>
        public int SightConditionElapsed;

        /// <summary>Ticks for which the victim's camp has seen the attacker without a break; below 0, ticks for which it has not seen the attacker.</summary>
        public readonly int Seen => LastInSight - LastOutOfSight;
    }

    const int SneakedTip = 410;

    /// <summary>Buff for the victim of a sneak attack.</summary>
    public int SneakBuffId;

    /// <summary>What each player knows of each possible sneak attacker, by victim and then by attacker.</summary>
    SneakStamp[][] stamps = [];

    int sneakMinSightTicks, holdSneakMaxInSightTicks, holdSneakMinOutOfSightTicks, sneakFxTriggerTicks, sneakCooldownTicks;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        stamps = new SneakStamp[engine.MaxPlayerCount][];
        for (int i = 0; i < stamps.Length; i++) stamps[i] = new SneakStamp[engine.MaxPlayerCount];
        sneakMinSightTicks = Ticks(GameConst.ConstKeySneakMinOutOfSightTime);
        holdSneakMaxInSightTicks = Ticks(GameConst.ConstKeySneakHoldMaxInSightTime);
        holdSneakMinOutOfSightTicks = Ticks(GameConst.ConstKeySneakHoldMinOutOfSightTime);
        sneakFxTriggerTicks = Ticks(GameConst.ConstKeySneakTriggerFxTime);
        sneakCooldownTicks = Ticks(GameConst.ConstKeySneakCooldown);
        BattleEvents.CharacterTakeDamage.Register(OnEventDamage);
    }

    public bool CanSneak(Character caster, Character victim) =>
        MeetSneakNecessaryCondition(caster, victim) && MeetSneakSufficientCondition(caster, victim);

    public override void OnUpdate(VFixedPoint dt)
    {
        for (int viewer = 0; viewer < stamps.Length; viewer++)
        {
            if (Engine.GetPlayerCharacter(viewer) is { } player) SneakBySightStampRecord(player);
        }
        for (int victim = 0; victim < stamps.Length; victim++)
        {
            if (Engine.GetPlayerCharacter(victim) is not { } player) continue;
            SneakBySightConditionCheck(victim);
            if (player.IsMainChar) this.CallSafely(static (rule, player) => rule.SneakHintCheck(player), player);
        }
    }

    bool MeetSneakNecessaryCondition(Character caster, Character? victim) =>
        caster.Type == CharacterType.Player && victim is { Type: CharacterType.Player, IsLiving: true }
        && caster.PlayerIndex != victim.PlayerIndex
        && Engine.Ticks - stamps[victim.PlayerIndex][caster.PlayerIndex].LastBeenSneaked >= sneakCooldownTicks;

    bool MeetSneakSufficientCondition(Character caster, Character victim) => stamps[victim.PlayerIndex][caster.PlayerIndex].SneakableBySight;

    void SneakBySightStampRecord(Character viewer)
    {
        SneakStamp[] known = stamps[viewer.PlayerIndex];
        for (int other = 0; other < known.Length; other++)
        {
            if (Engine.GetPlayerCharacter(other) is not { } character) continue;
            ref int last = ref character.IsExposedToCamp(viewer.Camp) ? ref known[other].LastInSight : ref known[other].LastOutOfSight;
            if (last < Engine.Ticks) last = Engine.Ticks;
        }
    }

    void SneakBySightConditionCheck(int victim)
    {
        for (int attacker = 0; attacker < stamps.Length; attacker++)
        {
            ref SneakStamp stamp = ref stamps[victim][attacker];
            int seesAttacker = stamp.Seen, isSeen = stamps[attacker][victim].Seen;
            if (seesAttacker < 0 && isSeen >= 1)
            {
                stamp.SneakableBySight |= -seesAttacker >= sneakMinSightTicks && isSeen >= sneakMinSightTicks;
                stamp.SightConditionElapsed = System.Math.Min(-seesAttacker, isSeen);
            }
            else
            {
                stamp.SneakableBySight &= seesAttacker < holdSneakMaxInSightTicks && isSeen > -holdSneakMinOutOfSightTicks;
                stamp.SightConditionElapsed = -System.Math.Max(System.Math.Abs(seesAttacker), System.Math.Abs(isSeen));
            }
        }
    }

    /// <summary>Makes the attacker count as seen by the victim, and applies the effects of a sneak attack.</summary>
    void OnEventDamage(Character victim, Damage damage)
    {
        if (damage.GetCaster() is not { Type: CharacterType.Player } caster || victim.Type != CharacterType.Player) return;
        ref SneakStamp stamp = ref stamps[victim.PlayerIndex][caster.PlayerIndex];
        stamp.LastInSight = System.Math.Max(stamp.LastInSight, Engine.Ticks + 1);
        if (!damage.IsType(DamageType.Sneak)) return;
        stamp.LastInSight += sneakCooldownTicks;
        stamp.LastBeenSneaked = Engine.Ticks;
        Engine.BuffMgr.AddBuff(caster, victim, SneakBuffId, 0, false);
        victim.EffectComp.CallSafely(static effects => effects.PlayCmt(GameConst.CmtBeSneaked));
        if (victim.IsMainChar) BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Survive_BeSneaked, SneakedTip);
    }

    int Ticks(Constant seconds) => (int)(seconds.Value / Engine.Dt).ToInt;
}
