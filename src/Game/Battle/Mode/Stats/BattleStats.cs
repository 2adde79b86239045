/*
 * Listens to battle events and adds what they report to one PlayerStatsInfo per player, stored at
 * the player's index. OnInit registers the handlers, creates the helper statistics and sizes the
 * array; OnPlayerAdd then puts a new record into the slot of a player who joins. A hit runs
 * through OnCharacterTakeDamage to the player's totals, the skill's figures and showTimeStats, and
 * a death through OnCharacterDie to kills, deaths and assists. In IO mode OnUpdate also measures
 * how long heroes live.
 */
using System;

namespace DravGame;

/// <summary>
/// Counts what the players of a match do: for its result, for panels, and for the boss of survival matches, who prefers to attack the
/// player with the most kills. Times are whole seconds of match time.
/// </summary>
public sealed partial class BattleStats : BattleSystemBase
{
    const int TopLevel = 15, GrowthMonster = 10012, LegendaryStreak = 7;

    /// <summary>How often the objects of the map were used.</summary>
    public readonly SceneDataCountInfo SceneDataCountInfo = new();

    /// <summary>Statistics by player index.</summary>
    public PlayerStatsInfo[] playerStats { get; private set; } = [];

    public ShowTimeStats showTimeStats { get; private set; } = null!;
    public BehaviourStats behaviourStats { get; private set; } = null!;

    /// <summary>Statistics from which the player's death in a survival match is explained; null in other modes.</summary>
    public SurvivalStats? survivalStats { get; private set; }

    int Seconds => (int)(Engine.Dt * Engine.Ticks).ToInt;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.InBattlePlayerAdd.Register(OnPlayerAdd);
        BattleEvents.InBattlePlayerMakeTalentSelection.Register(OnPlayerMakeTalentSelection);
        BattleEvents.TeamBattleOccupyScoreChange.Register(OnTeamBattleOccupyScoreUpdate);
        BattleEvents.CharacterCastPositiveSkill.Register(OnEventCastPositiveSkill);
        BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamage);
        BattleEvents.CharactercKillRecordBroadcast.Register(OnCharacterKillRecordBroadcast);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
        BattleEvents.CharacterExpCahnged.Register(OnCharacterExpChange);
        BattleEvents.CharacterLevelUp.Register(OnCharacterLevelUp);
        BattleEvents.CharacterSkillTakeEffectOnTarget.Register(OnSkillTakeEffectOnTarget);
        BattleEvents.PlayerNegativeAFK.Register(OnPlayerNegativeBattle);
        if (!IsDeviceTooLow) CountMapObjects();
        // Must follow the registration of OnPlayerAdd: OnBorn writes its tick into the record that
        // OnPlayerAdd has just made. In the other order the tick would be lost with the replaced
        // record.
        if (engine.Mode == LevelMode.IO) MeasureLives();

        showTimeStats = new ShowTimeStats();
        showTimeStats.OnInit(engine);
        behaviourStats = new BehaviourStats();
        if (engine.Mode == LevelMode.Survival)
        {
            survivalStats = new SurvivalStats();
            survivalStats.OnInit(engine);
        }
        // Before this line the array is empty and Of throws, so no event about a player may arrive
        // while OnInit runs.
        playerStats = ZolvUtils.FillArray<PlayerStatsInfo>(engine.MaxPlayerCount);
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        showTimeStats.OnUpdate(dt);
        if (Engine.Mode != LevelMode.IO) return;
        // Measuring in every update lets a life count that is still going on when the match ends.
        for (int i = 0; i < playerStats.Length; i++) MeasureLife(playerStats[i]);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        showTimeStats.OnEndBattle();
        survivalStats?.OnEndBattle();
    }

    public PlayerStatsInfo? GetPlayerStats(int index)
    {
        MDebug.CheckRange(index, 0, playerStats.Length - 1);
        // The cast turns a negative index into a huge one, -1 into 4294967295, so one comparison
        // rejects both ends of the range.
        return (uint)index < (uint)playerStats.Length ? playerStats[index] : null;
    }

    public void RecordDamage(Character? caster, int damageInt)
    {
        if (caster is null) MDebug.LogError("Damage to record has null caster!");
        else Of(caster).Damage += damageInt;
    }

    public void RecordCure(Character? caster, int cure)
    {
        if (caster is null)
        {
            MDebug.LogError("Cure to record has null caster!");
            return;
        }
        // Healing cast by a summon is left out of this total, but still reaches showTimeStats,
        // which credits it to the summon's owner.
        if (caster.Type == CharacterType.Player) Of(caster).Cure += cure;
        showTimeStats.OnBattleStatsRecordCure(caster, cure);
    }

    public void OnGainExpFromKillHero(Character gainer, int exp) => Of(gainer).TeamCountInfo.ExpFromKillEnemy += exp;
    public void OnGainExpFromKillMonster(Character gainer, int exp) => Of(gainer).TeamCountInfo.ExpFromMonster += exp;
    public void OnGainExpFromBuff(Character gainer, int exp) => Of(gainer).TeamCountInfo.ExpFromBuff += exp;

    /// <summary>
    /// Uses the index unchecked, so handlers that can receive monsters or summons must test the
    /// type first. GetPlayerStats is the way in for an index that may be out of range.
    /// </summary>
    PlayerStatsInfo Of(Character player) => playerStats[player.PlayerIndex];

    /// <summary>Starts the statistics of a player. Also called when a player gets another hero, whose statistics start anew.</summary>
    void OnPlayerAdd(Character player)
    {
        if (Engine.GetPlayerInfo(player.PlayerIndex) is not { } info) return;
        var made = new PlayerStatsInfo
        {
            PlayerId = info.PlayerID,
            CharacterID = info.CharacterID,
            MapID = Engine.Info.MapID,
            BeginTimeStamp = Seconds,
            TeamCountInfo = new TeamCountInfo { Camp = info.Camp },
        };
        if (Engine.Mode == LevelMode.IO) made.MapScore = player.GetIOExp();
        // Called only to create the entry, so that this skill is listed even if it is never used:
        // hero 1001 gets skill 100101.
        made.Skill(info.CharacterID * 100 + 1);
        playerStats[info.PlayerIndex] = made;
    }

    void OnPlayerMakeTalentSelection(Character character, TalentRecord talent)
    {
        if (character.IsMainChar) Of(character).BuffSelectInfos.Add(new BuffSelectInfo { Level = character.Level, BuffID = talent.SelectedBuffId });
    }

    void OnTeamBattleOccupyScoreUpdate(System.Collections.Generic.List<Character> players, int score, CampType camp)
    {
        for (int i = 0; i < players.Count; i++)
        {
            if (players[i].Type != CharacterType.Player) continue;
            // Each player in the list gets the full score, not a share: 10 points for three
            // players add 10 to each.
            Of(players[i]).MapScore += score;
            Of(players[i]).ResourceCount++;
        }
    }

    /// <summary>Counts a hit for the player who dealt it: as healing when its amount is below 1, else as damage.</summary>
    void OnCharacterTakeDamage(Character victim, Damage damage)
    {
        int amount = (int)damage.Amount.ToInt;
        if (damage.GetCaster() is { Type: CharacterType.Player } caster)
        {
            if (amount < 1) RecordCure(caster, -amount);
            else RecordDamage(caster, amount);
            CountSkillDamage(caster, victim, damage, amount);
        }
        // Stands outside the test of the caster, so damage from monsters counts as injury, too.
        if (amount > 0 && victim.Type == CharacterType.Player) Of(victim).Injury += amount;
        showTimeStats.OnBattleStatsRecordDamage(damage.Caster, victim, damage);
    }

    /// <summary>Counts series of kills. Each series counts once, with its final length.</summary>
    void OnCharacterKillRecordBroadcast(Character victim, Character? killer, GameLogicKill rules)
    {
        if (killer is null || rules.GetKillRecord(killer.PlayerIndex) is not { } record) return;
        PlayerStatsInfo player = Of(killer);
        // A longer series replaces the shorter one counted before. Five kills in a row raise
        // TripleKill to 1, then move that 1 to Quadrakill and at last to PentaKill; a sixth kill
        // changes nothing.
        switch (record.CountinusCount)
        {
            case 3:
                player.TripleKill++;
                break;
            case 4:
                player.Quadrakill++;
                // The floor of 0 matters when a change of hero has cleared the record in
                // mid-series: the fourth kill then finds TripleKill at 0.
                player.TripleKill = Math.Max(0, player.TripleKill - 1);
                break;
            case 5:
                player.PentaKill++;
                player.Quadrakill = Math.Max(0, player.Quadrakill - 1);
                break;
        }
        // Testing for equality counts a streak once, at its seventh kill, and not again at the
        // eighth.
        if (record.Count == LegendaryStreak) player.LegendaryKill++;
    }

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (dead.Type == CharacterType.Player && !IsDeviceTooLow) SampleDeath(dead);
        SampleKda(killer, dead);
        // Both modes belong to one pattern, so the tests of the killer and of the dead character's
        // id apply in either mode.
        if (killer is { Type: CharacterType.Player, IsMainChar: true } && Engine.Mode is LevelMode.IO or LevelMode.Rank
            && dead.CharacterID == GrowthMonster) Of(killer).KillEve++;
    }

    /// <summary>Counts kills, deaths and assists. Killing oneself, a team-mate or a character whose table row excludes it earns no credit.</summary>
    void SampleKda(Character? killer, Character dead)
    {
        bool isPlayer = dead.Type == CharacterType.Player;
        // Counted before the returns below, so a death without a killer, or one that earns nobody
        // credit, still counts.
        if (isPlayer) Of(dead).Death++;
        if (killer is not { Type: CharacterType.Player } || !isPlayer) return;
        // A missing table or row does not match the pattern, and the kill then counts.
        if (TableCharacterScriptable.Get()?.GetData(dead.CharacterID) is { KilledImportance: not 0 }) return;
        if (killer.Camp != dead.Camp) Of(killer).Kill++;
        for (int i = 0; i < dead.TakeDamageLog.Length; i++)
        {
            if (i == killer.PlayerIndex || dead.DamageLogTimes[i] <= VFixedPoint.Zero || dead.TakeDamageLog[i] <= VFixedPoint.Zero) continue;
            // A helper must be in the killer's camp and not in that of the dead, so killing a
            // team-mate yields no assists either.
            if (Engine.GetPlayerCharacter(i) is not { } helper || helper.Camp == dead.Camp || helper.Camp != killer.Camp) continue;
            playerStats[i].Assistant++;
            BattleEvents.CharacterAssistKill.Trigger(helper, killer, dead);
        }
    }

    void OnCharacterExpChange(Character character)
    {
        if (character is not { Type: CharacterType.Player, PropertyComp: { } growth }) return;
        // Losses are left out: a gain of 50 and a loss of 20 add 50 to the total. MapScore, in
        // contrast, is overwritten with the present value and can fall.
        if (growth.ExpChange > 0) Of(character).TotalExpGain += growth.ExpChange;
        if (Engine.Mode == LevelMode.IO) Of(character).MapScore = character.GetIOExp();
    }

    void OnCharacterLevelUp(Character character)
    {
        if (character is { Type: CharacterType.Player, Level: TopLevel }) Of(character).TimeInFullLevel = Seconds;
    }

    void OnPlayerNegativeBattle(int playerIndex) => behaviourStats.AddNegativePlayer(playerIndex);

    void MeasureLives()
    {
        BattleEvents.InBattlePlayerAdd.Register(OnBorn);
        BattleEvents.CharacterDie.Register((dead, _, _, _) =>
        {
            // Closes the life at its last tick, before a revival moves LastBornTick.
            if (dead.Type == CharacterType.Player) MeasureLife(Of(dead));
        });
        BattleEvents.CharacterRevive.Register(OnBorn);

        void OnBorn(Character character)
        {
            // Life is measured from this tick: with 0.05 seconds per tick, a hero born at tick 200
            // has lived 40 seconds at tick 1000.
            if (character.Type == CharacterType.Player) Of(character).LastBornTick = Engine.Ticks;
        }
    }

    /// <summary>Updates the longest life of a hero. The time from a death to the revival counts, too.</summary>
    void MeasureLife(PlayerStatsInfo player) =>
        player.MaxAliveTime = Math.Max(player.MaxAliveTime, (int)(Engine.Dt * (Engine.Ticks - player.LastBornTick)).Round().ToInt);
}
