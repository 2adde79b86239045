/*
 * Builds the messages that describe a match by reading the figures the battle engine has gathered,
 * without changing the engine. GetPlayerResults walks the seats and asks GetPlayerResult for each,
 * both working on BattleEngine.Current. GetCharacterLog instead takes its engine as an argument,
 * embeds the result of GetSceneLog, and lets Fill add the statistics of the player's hero. Missing
 * data does not stop a report: a field without a source keeps its default value.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

// Fills the messages that report the figures of a match to the server.
public sealed partial class SettlementSystem
{
    /// <summary>
    /// Seats run from 0 to MaxPlayerCount - 1, and OfType drops the nulls of empty seats. A
    /// position in the list can therefore differ from the seat: with seat 1 of 3 empty, the second
    /// entry has index 2. Without a current engine the list is empty.
    /// </summary>
    public List<pb_battle_player_result> GetPlayerResults() =>
        [.. Enumerable.Range(0, BattleEngine.Current?.MaxPlayerCount ?? 0).Select(GetPlayerResult).OfType<pb_battle_player_result>()];

    /// <summary>Returns the figures of the player with that index; null for an empty seat.</summary>
    public pb_battle_player_result? GetPlayerResult(int index)
    {
        if (BattleEngine.Current is not { } engine || engine.GetPlayerInfo(index) is not { } player) return null;
        var result = new pb_battle_player_result
        { index = index, player_id = player.PlayerID, name = player.PlayerName, camp = player.Camp, character_id = player.CharacterID };
        if (engine.GetPlayerCharacter(index)?.DyingComp is { } dying) result.reborn_count = dying.RevivedCount;
        // A player without statistics is still reported, with identity and revivals only. Some
        // names differ between the two sides below: ultra_kill takes Quadrakill, occupy_count
        // takes ResourceCount and ball_count takes TotalExpGain.
        if (engine.Stats.GetPlayerStats(index) is not { } stats) return result;
        (result.k, result.d, result.a) = (stats.Kill, stats.Death, stats.Assistant);
        (result.damage, result.injury, result.cure) = (stats.Damage, stats.Injury, stats.Cure);
        (result.kill_eve, result.legendary_kill) = (stats.KillEve, stats.LegendaryKill);
        (result.triple_kill, result.ultra_kill, result.penta_kill) = (stats.TripleKill, stats.Quadrakill, stats.PentaKill);
        (result.map_score, result.occupy_count, result.ball_count) = (stats.MapScore, stats.ResourceCount, stats.TotalExpGain);
        result.max_alive_time = stats.MaxAliveTime;
        return result;
    }

    /// <summary>Returns the detailed match statistics of this client's player, which are sent to the server.</summary>
    public pb_character_log GetCharacterLog(BattleEngine engine)
    {
        // The frame rate is the mean of the gathered samples, cut to a whole number: a sum of 1775
        // over 30 samples gives 59. The test for more than 0 samples also prevents a division by
        // zero.
        var log = new pb_character_log
        {
            map_id = engine.Info.MapID,
            frame_rate = LockstepManager.Instance.Live() is { accumFpsNum: > 0 } manager ? (int)(manager.accumFps / manager.accumFpsNum) : 0,
            ping = DravNetworkManager.Instance.MediumPing,
            scene_log = GetSceneLog(engine),
        };
        PlayerInfo? player = engine.Info.PlayerList.FirstOrDefault(player => player?.PlayerID == engine.Info.MainPlayerID);
        // Without the player or their hero, the log goes out with just the map, frame rate, ping
        // and scene figures.
        if (player is null || engine.GetPlayerCharacter(player.PlayerIndex) is not { } hero) return log;
        (log.character_id, log.level_on_gameover) = (hero.CharacterID, hero.Level);
        // The main skill's ID is derived from the hero's: hero 12 gives 12 * 100 + 1 = 1201. Fill
        // looks for it among the recorded skills.
        if (engine.Stats.GetPlayerStats(player.PlayerIndex) is { } stats) Fill(log, stats, hero.CharacterID * 100 + 1);
        if (DravUIManager.Instance.m_BattleMainUI.Live()?.Joysticks?.Object.Below<WeaponJoystickHelper>() is { } helper)
            log.op_error_count = helper.ShowHintCount;
        return log;
    }

    public pb_scene_log GetSceneLog(BattleEngine engine)
    {
        // The engine keeps these counters per object. The lists below copy the entries' own IDs,
        // so the keys of the collections are not sent.
        SceneDataCountInfo counts = engine.Stats.SceneDataCountInfo;
        var log = new pb_scene_log { map_id = engine.MapConfig.ID };
        log.jumpboard_log.AddRange(counts.JumpboardStats.Values.Select(static it => new pb_jumpboard_log { jumpboard_id = it.ID, trigger_count = it.Count }));
        log.portal_log.AddRange(counts.PortalStats.Values.Select(static it => new pb_portal_log { portal_id = it.ID, trigger_count = it.Count }));
        log.monster_generator_log.AddRange(counts.MonsterGeneratorStats.Values.Select(static it =>
            new pb_monster_generator_log { generator_id = it.ID, spawn_count = it.Count }));
        log.rune_generator_log.AddRange(counts.RunesGeneratorStats.Values.Select(static it =>
            new pb_rune_generator_log { generator_id = it.ID, spawn_count = it.Count }));
        log.airarea_log.AddRange(counts.AirAreaStats.Values.Select(static it => new pb_airarea_log { area_id = it.ID, spawn_count = it.Count }));
        log.trigger_area_log.AddRange(counts.TriggerAreaStats.Values.Select(static it =>
            new pb_trigger_area_log { area_id = it.ID, active_count = it.ActiveCount, occupy_count = it.OccupyCount }));
        // Circles are sent as positions instead of counts, one entry per recorded circle, in whole
        // units.
        log.survival_circle_log.AddRange(counts.SurvivalCircleStats.Select(static at =>
            new pb_survival_circle_log { pos_x = Round(at.X), pos_y = Round(at.Y), pos_z = Round(at.Z) }));
        return log;

        // MathF.Round takes halves to the even neighbour, so 2.5 becomes 2 and 3.5 becomes 4.
        static int Round(float coordinate) => (int)MathF.Round(coordinate);
    }

    static void Fill(pb_character_log log, PlayerStatsInfo stats, int mainSkill)
    {
        log.time_in_full_level = stats.TimeInFullLevel;
        foreach (var (id, skill) in stats.SkillInfosWithID)
        {
            log.skills.Add(skill.GetSkillPBType());
            // The main skill is sent twice, in the list and in its own form here. If no recorded
            // ID matches, main_skill stays unset.
            if (id == mainSkill) log.main_skill = skill.GetMainSkillPBType();
        }
        log.hero_move_infos.AddRange(stats.HeroMoveInfos.Select(static place => place.GetPBType()));
        log.hero_die_infos.AddRange(stats.HeroDieInfos.Select(static place => place.GetPBType()));
        log.buff_select_infos.AddRange(stats.BuffSelectInfos.Select(static choice => choice.GetPBType()));
        log.team_log_info = stats.TeamCountInfo.GetPBType();
        log.item_log_info.AddRange(stats.Items.Select(static item => new pb_item_log
        { item_id = item.Key, pick_count = item.Value.Pick, discard_count = item.Value.Drop, use_count = item.Value.Use, equip_count = item.Value.Equip }));
    }
}
