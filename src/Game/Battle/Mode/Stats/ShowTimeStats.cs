using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

/// <summary>
/// Praises the player of this client for short periods of good play. A period of fighting ends some seconds after the last hit; then the best praise that it
/// has earned is announced. Nothing in the match depends on it.
/// </summary>
public sealed class ShowTimeStats
{
    static readonly VFixedPoint ShowTimeSessionDuration = VFixedPoint.Create(3);

    readonly List<TableShowtime> showTimeEntries = [];
    BattleEngine engine = null!;
    bool active;

    public ShowTimeSession m_session { get; private set; } = null!;

    public void OnInit(BattleEngine engine)
    {
        this.engine = engine;
        m_session = new ShowTimeSession(engine, ShowTimeSessionDuration, CheckShowTimeDataEntries);
        BattleEvents.BattleStarted.Register(OnBattleStarted);
        BattleEvents.InBattlePlayerAdd.Register(OnAddPlayer);
        BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamage);
        BattleEvents.CharacterCastPositiveSkill.Register(OnCharacterCastPositiveSkill);
        BattleEvents.CharacterSkillMissTarget.Register(OnCharacterSkillMissTarget);
    }

    public void OnUpdate(VFixedPoint dt) => m_session.CheckActive();

    public void OnEndBattle()
    {
        BattleEvents.BattleStarted.Unregister(OnBattleStarted);
        BattleEvents.InBattlePlayerAdd.Unregister(OnAddPlayer);
        BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamage);
        BattleEvents.CharacterCastPositiveSkill.Unregister(OnCharacterCastPositiveSkill);
        BattleEvents.CharacterSkillMissTarget.Unregister(OnCharacterSkillMissTarget);
    }

    /// <summary>Returns the id of the player's hero; -1 without a hero.</summary>
    public int GetMyCharacterID() => Me?.CharacterID ?? -1;

    public int GetMyCharacterLevel() => Me?.Level ?? 0;

    // The next three methods are called by the match's statistics for healing, critical and vital hits, and damage. This class handles the event of the same
    // hit only afterwards.

    public void OnBattleStatsRecordCure(Character caster, int cure)
    {
        if (!IsMyPlayerRelated(caster)) return;
        m_session.Refresh();
        m_session.totalCure += VFixedPoint.Create(cure);
    }

    public void OnBattleStatsRecordCrit(Character caster, Damage damage)
    {
        if (IsMyPlayer(caster) && IsMainWeapon(caster, damage)) m_session.mainWeaponCritCount++;
    }

    public void OnBattleStatsRecordDamage(Character? caster, Character victim, Damage damage)
    {
        if (damage.Amount <= VFixedPoint.Zero || victim.Type != CharacterType.Player || !IsMyPlayerRelated(caster)) return;
        m_session.Refresh();
        m_session.totalDamage += damage.Amount;
        if (IsMyPlayer(caster) && IsMainWeapon(caster, damage)) m_session.mainWeaponDamageInstanceCount++;
    }

    Character? Me => engine.GetFocusedCharacter();

    bool IsMyPlayer(Character? character) => character is { Type: CharacterType.Player } && character.PlayerIndex == engine.MyPlayerIndex;
    bool IsMyPlayerRelated(Character? character) => IsMyPlayer(character?.Credited);

    static bool IsMainWeapon(Character? caster, Damage damage) => caster?.GetSkillBySlot(Character.MainSkillSlot)?.SkillID == damage.SkillID;

    void OnBattleStarted()
    {
        active = engine.Mode != LevelMode.Survival;
        LoadEntries();
    }

    void OnAddPlayer(Character player) => LoadEntries();

    void LoadEntries()
    {
        int hero = GetMyCharacterID();
        if (hero == -1 || showTimeEntries is [{ CharacterID: var known }, ..] && known == hero) return;
        showTimeEntries.Clear();
        if (TableShowtimeScriptable.Get() is not { } table) return;
        foreach (TableShowtime row in table.GetAllData().Values)
        {
            if (row.CharacterID == hero) showTimeEntries.Add(row);
        }
    }

    void OnCharacterTakeDamage(Character victim, Damage damage)
    {
        if (victim.Type != CharacterType.Player || !IsMyPlayerRelated(victim) && !IsMyPlayerRelated(damage.Caster)) return;
        if (!m_session.active && damage.Caster is { } caster && IsMainWeapon(caster, damage)) m_session.mainWeaponShotCount++;
        m_session.Refresh();
    }

    void OnCharacterCastPositiveSkill(SkillCondition skill)
    {
        if (m_session.active && IsMyPlayer(skill.Owner) && skill.IsMainWeapon()) m_session.mainWeaponShotCount++;
    }

    void OnCharacterSkillMissTarget(Character character, SkillCondition skill)
    {
        if (m_session.active && IsMyPlayer(character) && skill.IsMainWeapon()) m_session.mainWeaponMissCount++;
    }

    /// <summary>Announces the most important praise that the period of fighting has earned. Of table rows with equal priority the first counts.</summary>
    void CheckShowTimeDataEntries()
    {
        if (!active) return;
        TableShowtime? best = null;
        for (int i = 0; i < showTimeEntries.Count; i++)
        {
            TableShowtime row = showTimeEntries[i];
            if (ShowTimeChecker.Check(this, row) && (best is null || row.Priority > best.Priority)) best = row;
        }
        if (best is not null) BattleEvents.MainPlayerTriggerShowTime.Trigger(best, this);
    }
}
