using DravGame.CharacterScript;

namespace DravGame;

// The boss's choice of its target, by a score called hate.
public sealed partial class SurviveBossAI
{
    /// <summary>What the boss remembers of a player: the damage that the player has dealt to it, in percent of its health. It fades over time.</summary>
    public sealed class DmgData
    {
        static readonly VFixedPoint memory = VFixedPoint.Two;

        VFixedPoint attackTime, makeDmgPer;

        /// <summary>
        /// Match time in seconds at which the boss's special attention to the player ends. When the last random draw gave the player no attention, the time of
        /// that draw.
        /// </summary>
        public VFixedPoint RandNotifyTime;

        public void OnMakDamage(VFixedPoint dmgPt, VFixedPoint now)
        {
            VFixedPoint faded = now - attackTime - memory;
            if (faded > VFixedPoint.Zero) makeDmgPer = FMath.Max(makeDmgPer - faded, VFixedPoint.Zero);
            attackTime = now;
            makeDmgPer += dmgPt;
        }

        /// <summary>
        /// Returns the damage that the boss still remembers, in percent of its health. Each call subtracts all that has faded since the last hit once more, so
        /// frequent calls make the damage fade faster.
        /// </summary>
        public VFixedPoint GetDmgPt(VFixedPoint now)
        {
            VFixedPoint faded = now - attackTime - memory;
            if (faded <= VFixedPoint.Zero) return makeDmgPer;
            return makeDmgPer > faded ? makeDmgPer -= faded : VFixedPoint.Zero;
        }
    }

    GameLogicItemSystem? Items => Owner.Engine.MapScript?.GetLogicComponent<GameLogicItemSystem>();

    /// <summary>Chooses the boss's target and state. Call this about once a second: it is costly, and every call lets the recorded damage fade.</summary>
    public bool FindStrongTarget()
    {
        if (AITarget is { Alive: false }) AITarget = null;
        if (CurBossState == BossState.Crazy)
        {
            if (Now - lastCrazyTime > crazyDurTime) SetState(CalmState);
            else if (AITarget is not null) return true;
        }
        bool isBigSkillReady = CanUseBigSkill();
        VFixedPoint mostHate = GetTotalHatePoint(AITarget) * loyalty, mostDamage = VFixedPoint.Zero;
        Character? worst = null;
        int attackers = 0;
        foreach (Character other in Owner.Engine.GetCharacters(CharacterType.All))
        {
            if (other.SameCamp(Owner) || !other.Alive || other.Type is not (CharacterType.Player or CharacterType.Summon) || other is Barrel) continue;
            VFixedPoint hate = GetTotalHatePoint(other), distance = VInt3.Distance(Owner.Position, other.Position);
            if (distance < Owner.VRange && other.Type == CharacterType.Player)
            {
                hate += Notice(RecordOf(other));
                Weigh(other);
            }
            if (isBigSkillReady && distance < crazyCheckRange) Weigh(other);
            if (hate <= mostHate) continue;
            mostHate = hate;
            Turn(other);
        }
        if (attackers >= 2 && mostDamage > crazyCheckDamage)
        {
            SetState(BossState.Crazy);
            Turn(worst!);
        }
        return AITarget is not null;

        void Weigh(Character other)
        {
            VFixedPoint damage = GetMakeDamagePoint(other);
            attackers++;
            if (damage > mostDamage) (worst, mostDamage) = (other, damage);
        }
    }

    public VFixedPoint GetMakeDamagePoint(Character character) =>
        playerDamageMap.TryGetValue(character, out DmgData? record) ? record.GetDmgPt(Now) : VFixedPoint.Zero;

    public VFixedPoint GetRuneStonePoint(Character character) =>
        VFixedPoint.Create(Items?.GetInventory(character.PlayerIndex)?.GetTotalEquipLevel() ?? 0);

    public VFixedPoint GetBossDistPoint(Character character)
    {
        VFixedPoint distance = VInt3.Distance(Owner.Position, character.Position);
        return distance < closeBy ? closeBy : distance < farAway ? nearness / (distance * distance) : VFixedPoint.One;
    }

    public VFixedPoint GetTotalHatePoint(Character? character)
    {
        if (character is null) return VFixedPoint.Zero;
        int kills = character.Type == CharacterType.Player ? Owner.Engine.Stats.GetPlayerStats(character.PlayerIndex)?.Kill ?? 0 : 0;
        VFixedPoint stones = GetRuneStonePoint(character);
        int known = KillHate * kills + TalentHate * character.GetAttachedTalentCount() + PropHate * character.GetTotalShortcutItemLevel(eItemType.Props);
        return VFixedPoint.Create(known) + stones * StoneHate + GetMakeDamagePoint(character) * DamageHate + GetBossDistPoint(character) * DistanceHate;
    }

    /// <summary>
    /// Returns the extra hate for a player who has the boss's special attention, else 0. At intervals, a random draw decides whether the player gets it.
    /// </summary>
    VFixedPoint Notice(DmgData record)
    {
        if (Now < record.RandNotifyTime) return randNotifyAddPoint;
        if (Now - record.RandNotifyTime <= randNotifyDurTime) return VFixedPoint.Zero;
        bool isNoticed = Owner.Engine.RandomGenerator.Range(0, 100) < RandNotifyChance;
        record.RandNotifyTime = isNoticed ? Now + randNotifyDurTime : Now;
        return isNoticed ? randNotifyAddPoint : VFixedPoint.Zero;
    }

    void Turn(Character target)
    {
        AITarget = target;
        if (AutoAttack.Target != target && CanAttackCurTarget()) AutoAttack.ChangeTarget(target);
    }
}
