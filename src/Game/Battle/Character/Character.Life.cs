using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>Hit points, and what ends and restores a life.</summary>
public partial class Character
{
    /// <summary>What killed a character. A fall kills at once, without bleeding out first.</summary>
    public enum DieType { normal, fall }

    const int ProtectionBuff = 27;

    VFixedPoint curHP;

    /// <summary>What each player has dealt to this character, less what was healed of it, and when last.</summary>
    public VFixedPoint[] TakeDamageLog = [], DamageLogTimes = [];

    /// <summary>Called with the dead character and its killer.</summary>
    public Action<Character, Character?>? DieFunc;

    public VFixedPoint PreviousHp { get; set; }

    public VFixedPoint HpPercent => Share(curHP, MaxHP);

    /// <summary>Always a whole number, and not above <see cref="MaxHP"/>. Those who bleed out keep theirs.</summary>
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

    /// <summary>Returns the change that really came of it.</summary>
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

    /// <summary>Healing takes from every attacker's part in proportion.</summary>
    public void AddHealLog(VFixedPoint hpGain)
    {
        VFixedPoint total = VFixedPoint.Zero;
        foreach (VFixedPoint part in TakeDamageLog) total += part;
        if (hpGain <= VFixedPoint.Zero || total <= VFixedPoint.Zero) return;
        foreach (ref VFixedPoint part in TakeDamageLog.AsSpan())
        {
            if (part > VFixedPoint.Zero) part -= hpGain * part / total;
        }
    }

    public void OnRemovePlayer(int playerIndex) => TakeDamageLog[playerIndex] = VFixedPoint.Zero;

    /// <summary>Ends the life, or in survival matches lays a player down first while a team-mate still stands.</summary>
    public virtual void Die(Character? killer, Damage? damage, DieType dieType)
    {
        if (!Alive || dieType != DieType.fall && NeedCheckDying() && IsSpared(killer)) return;
        OnBeforeDie();
        Alive = false;
        Actor.CallSafely(static (actor, isCritical) => actor.DoDead(isCritical), damage is { IsCritical: true });
        if (Engine.GetCharacter(CharacterIndex) is not null)
            BattleEvents.CharacterDie.Trigger(this, killer?.SummonOwner ?? killer, damage, killer);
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

    /// <summary>A team-mate has brought it back to its feet.</summary>
    public void OnBeRevive()
    {
        SkillComp.Clear();
        SkillComp.FirePassiveBuffs();
        MoveComp.Clear();
        FacadeComp.CallSafely(static facade => facade.Clear());
    }

    /// <summary>Called after every revival. Whoever has given the character a buff for good gives it once more.</summary>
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

    /// <summary>Hits that are too long ago make no assistant any more.</summary>
    void UpdateAffectActors(VFixedPoint dt)
    {
        VFixedPoint now = dt * Engine.Ticks;
        for (int i = 0; i < DamageLogTimes.Length; i++)
        {
            if (DamageLogTimes[i] + AssistantKeepTime < now) TakeDamageLog[i] = DamageLogTimes[i] = VFixedPoint.Zero;
        }
    }

    /// <summary>The last of a team to go down dies with those who lie there already.</summary>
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
            // A summon that dies leaves the list, and may take others with it.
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

    /// <summary>Early in a match until the protection of the start ends, then by level.</summary>
    VFixedPoint ProtectionTime()
    {
        VFixedPoint now = Engine.Dt * Engine.Ticks, start = GameConst.ConstIORefreshDelay.Value;
        if (now < start) return start - now;
        return TableIOLootRatioScriptable.Get()?.GetData(Level)?.RespawnTime ?? VFixedPoint.Zero;
    }

    static VFixedPoint Share(VFixedPoint part, VFixedPoint whole) => whole == VFixedPoint.Zero ? VFixedPoint.Zero : part / whole;
}
