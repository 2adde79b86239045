using System;
using System.Collections.Generic;

namespace DravGame;

// Hit points, death and revival of a character.
public partial class Character
{
    /// <summary>Cause of a death. A fall kills at once; other causes may leave a hero of a survival match dying first.</summary>
    public enum DieType { normal, fall }

    const int ProtectionBuff = 27;

    VFixedPoint curHP;

    /// <summary>Damage that each player has dealt to this character, less what was healed; by player index.</summary>
    public VFixedPoint[] TakeDamageLog = [];
    /// <summary>Match time in seconds at which each player last hurt this character; by player index.</summary>
    public VFixedPoint[] DamageLogTimes = [];

    /// <summary>Called when the character was killed, with the character and its killer.</summary>
    public Action<Character, Character?>? DieFunc;

    public VFixedPoint PreviousHp { get; set; }

    public VFixedPoint HpPercent => Share(curHP, MaxHP);

    /// <summary>
    /// True for a character that can be a target. The dead may have hit points left, such as a summon whose time has run out, and a barrel that is about to burst
    /// is alive without any.
    /// </summary>
    public bool IsLiving => Alive && curHP > VFixedPoint.Zero;

    /// <summary>Hit points: a whole number, at most <see cref="MaxHP"/>. They do not change while the hero is dying.</summary>
    public VFixedPoint CurrHP
    {
        get => curHP;
        set
        {
            value = FMath.Min(MaxHP, value);
            if (value == curHP || IsDying) return;
            PreviousHp = curHP == VFixedPoint.Zero ? value : curHP;
            curHP = value.Round();
            if (PreviousHp != curHP) BattleEvents.CharacterHpUpdate.Trigger(this);
        }
    }

    /// <summary>Adds to the hit points and returns the change that was really made.</summary>
    public VFixedPoint InternalChangeHP(VFixedPoint hpChange)
    {
        if (hpChange == VFixedPoint.Zero) return VFixedPoint.Zero;
        if (hpChange < VFixedPoint.Zero)
        {
            VFixedPoint before = CurrHP;
            CurrHP = FMath.Max(VFixedPoint.Zero, before + hpChange);
            return CurrHP - before;
        }
        VFixedPoint gain = FMath.Min(hpChange, MaxHP - CurrHP);
        CurrHP += gain;
        if (gain > VFixedPoint.Zero)
        {
            AddHealLog(gain);
            BattleEvents.CharacterHealed.Trigger(this);
        }
        return gain;
    }

    public VFixedPoint AddHP(VFixedPoint hpChange) => InternalChangeHP(hpChange);

    public void UpdateDamageLog(Damage damage)
    {
        if (damage.GetCaster() is not { Type: CharacterType.Player, PlayerIndex: >= 0 } caster) return;
        TakeDamageLog[caster.PlayerIndex] += damage.Amount;
        DamageLogTimes[caster.PlayerIndex] = Engine.Dt * Engine.Ticks;
    }

    /// <summary>
    /// Subtracts a healing from the logged damage of all attackers: the more damage an attacker has dealt, the more is subtracted. Players whose entry is below
    /// zero, since they have healed the character, do not count.
    /// </summary>
    public void AddHealLog(VFixedPoint hpGain)
    {
        VFixedPoint total = VFixedPoint.Zero;
        foreach (VFixedPoint part in TakeDamageLog) total += FMath.Max(VFixedPoint.Zero, part);
        if (hpGain <= VFixedPoint.Zero || total <= VFixedPoint.Zero) return;
        foreach (ref VFixedPoint part in TakeDamageLog.AsSpan())
        {
            if (part > VFixedPoint.Zero) part -= hpGain * part / total;
        }
    }

    public void OnRemovePlayer(int playerIndex) => TakeDamageLog[playerIndex] = VFixedPoint.Zero;

    /// <summary>Kills the character. A player of a survival match is left dying first while a team-mate still stands.</summary>
    public virtual void Die(Character? killer, Damage? damage, DieType dieType)
    {
        if (!Alive || dieType != DieType.fall && NeedCheckDying() && IsSpared(killer)) return;
        OnBeforeDie();
        Alive = false;
        Actor.CallSafely(static (actor, isCritical) => actor.DoDead(isCritical), damage is { IsCritical: true });
        // A summon whose time is up kills itself, which is no kill of its owner.
        if (Engine.GetCharacter(CharacterIndex) is not null)
            BattleEvents.CharacterDie.Trigger(this, killer == this ? this : killer?.Credited, damage, killer);
        OnAfterDie();
    }

    public bool NeedCheckDying() => Type == CharacterType.Player && Engine.Mode == LevelMode.Survival && IsExistTeam();

    public bool IsExistTeam() => Engine.CharacterMgr.IsExistTeam(this);

    public bool IsTeamAllDyingOrDie()
    {
        if (!IsExistTeam()) return false;
        List<Character> team = Engine.GetCharactersByCamp(Camp)!;
        for (int i = 0; i < team.Count; i++)
        {
            if (team[i] != this && team[i] is { Type: CharacterType.Player, IsDying: false, Alive: true }) return false;
        }
        return true;
    }

    /// <summary>Resets skills and movement when a team-mate has revived the dying hero.</summary>
    public void OnBeRevive()
    {
        SkillComp.Clear();
        SkillComp.FirePassiveBuffs();
        MoveComp.Clear();
        FacadeComp.CallSafely(static facade => facade.Clear());
    }

    /// <summary>Protects the character after every revival. Listeners of the CharacterRevive event give the character its permanent buffs again.</summary>
    public void DidRevive()
    {
        Engine.BuffMgr.AddBuff(null, this, ProtectionBuff, ProtectionTime(), 0, false);
        MoveComp.Clear();
        AnimComp.CallSafely(static model => model.Clear());
        HudComp.CallSafely(static hud => hud.RefreshHud());
        IsFalling = IsAiming = IsCrouch = false;
        Actor.CallSafely(static actor => actor.OnRevive());
        BattleEvents.CharacterRevive.Trigger(this);
    }

    void OnHpMaxChanged(VFixedPoint oldValue)
    {
        if (oldValue > VFixedPoint.Zero) InternalChangeHP(MaxHP * (CurrHP / oldValue) - curHP);
    }

    /// <summary>Clears the logged damage of attackers whose last hit is too old to count as an assist.</summary>
    void UpdateAffectActors(VFixedPoint dt)
    {
        VFixedPoint now = dt * Engine.Ticks;
        for (int i = 0; i < DamageLogTimes.Length; i++)
        {
            if (DamageLogTimes[i] + AssistantKeepTime < now) TakeDamageLog[i] = DamageLogTimes[i] = VFixedPoint.Zero;
        }
    }

    /// <summary>True when the hero goes down but can still be revived, instead of dying at once. False for the last hero of a team who still stood.</summary>
    bool IsSpared(Character? killer)
    {
        if (IsDying) return !DyingComp!.IsDyingFinish();
        if (IsTeamAllDyingOrDie()) return false;
        curHP = VFixedPoint.One;
        DyingComp!.StartDying(killer);
        BattleEvents.CharacterDying.Trigger(this);
        return true;
    }

    void OnBeforeDie()
    {
        SkillComp.OnCharacterWillDie();
        SummonOwner?.RemoveSummon(this);
        for (int i = summons.Count - 1; i >= 0; i--)
        {
            // A dying summon leaves the list of summons, and may take other summons with it.
            if (i < summons.Count && summons[i].CurrHP > VFixedPoint.Zero) summons[i].Die(null, null, DieType.normal);
        }
        summons.Clear();
    }

    void OnAfterDie()
    {
        MoveComp.Clear();
        FacadeComp.CallSafely(static facade => facade.Clear());
        SkillComp.Clear();
        PhysicsEntity?.SetEnable(false);
    }

    /// <summary>
    /// Returns the seconds for which a revived hero is protected. Early in a match all heroes are protected until the same moment; later the time depends on
    /// the hero's level.
    /// </summary>
    VFixedPoint ProtectionTime()
    {
        VFixedPoint now = Engine.Dt * Engine.Ticks, start = GameConst.ConstIORefreshDelay.Value;
        if (now < start) return start - now;
        return TableIOLootRatioScriptable.Get()?.GetData(Level)?.RespawnTime ?? VFixedPoint.Zero;
    }

    static VFixedPoint Share(VFixedPoint part, VFixedPoint whole) => whole == VFixedPoint.Zero ? VFixedPoint.Zero : part / whole;
}
