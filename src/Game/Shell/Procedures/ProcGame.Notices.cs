/*
 * Applies messages of the game server to the client's data about the local player, the room and
 * the team. Handlers that take a SocketPlayer write to that player, while others find room and
 * team members through Network. Screens learn of a change by a dispatched local message or a call
 * into a script controller, after the data is written; OnMedal is the exception. Battle statistics
 * take a longer path: OnStatistics calls CountBattles, which converts each kind with LogOf and
 * Worth and sums them with Add.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using DravNet;
using Engine.Platform;
using Kessbar;

namespace DravGame;

// Handlers for messages of the game server that belong to no module of the lobby.
public sealed partial class ProcGame
{
    /// <summary>
    /// The marks keep the two preference keys of a hero apart: hero 12 is marked under "112" as a
    /// hero and under "11201" (12 × 100 + 10001) for talents.
    /// </summary>
    const int SystemBroadcast = 4, HeroMark = 100, TalentMark = 10001, ChestBonus = 1;

    static DravNetworkManager Network => DravNetworkManager.Instance;

    static void OnRoomLeft(notify_leave_room_toc news)
    {
        Network.OnRoomPlayerDestroy(news.player_id);
        MessageManager.DispatchMessage(MessageLocal.RoomInfoRefresh);
    }

    static void OnBonus(claim_timer_bonus_toc bonus)
    {
        if (bonus.timer_bonus_type == ChestBonus) ChestModule.Instance.OnGetChestSuc();
    }

    static void OnStatistics(SocketPlayer me, get_battle_statistics_toc reply)
    {
        CountBattles(me.PlayerBattleLog, reply.list);
        MessageManager.DispatchMessage(MessageLocal.STATISTIC_UPDATE);
    }

    static void OnStage(SocketPlayer me, update_stage_toc news)
    {
        me.stage = news.stage;
        DravUIManager.Instance.TryTriggerGuide();
    }

    static void OnHeroesAdded(SocketPlayer me, add_character_toc news)
    {
        foreach (pb_character_info hero in news.character_list)
        {
            me.UpdateCharacter(hero);
            MarkAsNew(hero.character_id + HeroMark);
            MarkAsNew(hero.character_id * 100 + TalentMark);
        }
        // Done once after the loop, so that a whole list of heroes costs one flush.
        Preferences.Flush();
        MessageManager.DispatchMessage(MessageLocal.HERO_UPDATE);
    }

    static void OnHeroesGone(SocketPlayer me, del_character_toc news)
    {
        news.character_ids.ForEach(me.DelCharacter);
        MessageManager.DispatchMessage(MessageLocal.HERO_UPDATE);
    }

    static void OnFreeHeroes(SocketPlayer me, get_free_character_toc reply)
    {
        me.UpdateFreeHero(reply.character_ids);
        MessageManager.DispatchMessage(MessageLocal.HERO_UPDATE);
    }

    static void OnTalents(SocketPlayer me, save_talent_sheet_toc sheet)
    {
        me.UpdateCharacterGenius(sheet.character_id, sheet.index, sheet.name, sheet.talent);
        if (DravUIManager.Instance.IExistPanel("GeniusPanel")) Util.CallMethod("GeniusCtrl", "RefreshGeniusSheetPanel", []);
    }

    static void OnMedal(SocketPlayer me, update_rank_medal_toc news)
    {
        // The script gets the former and the new medal, so it must be called before rankLevel is
        // overwritten.
        Util.CallMethod("RankFinishCtrl", "SetValue", [me.rankLevel, news.medal]);
        me.rankLevel = news.medal;
    }

    static void OnFaces(SocketPlayer me, get_facelook_list_toc reply)
    {
        me.facelook_list = reply.list;
        MessageManager.DispatchMessage(MessageLocal.FACELOOK_UPDATE);
    }

    static void MarkAsNew(int what) => Preferences.SetInt(what.ToString(CultureInfo.InvariantCulture), 1);

    static void JoinRoom(notify_audience_join_toc news)
    {
        pb_room_player player = news.audience;
        if (Network.GetRoomPlayer(player.player_id) is { } known) known.DravPlayerBase.FacelookID = player.facelook;
        else Network.OnRoomPlayerAdd(new DravRoomPlayer(player.player_id, player.name ?? "", player.facelook));
    }

    static void Rename(update_player_name_toc player)
    {
        // The player can be in the room, in the team, in both or in neither. Each copy of the name
        // is changed by itself, and only a change in the team refreshes the left panel.
        if (Network.GetRoomPlayer(player.player_id) is { } inRoom) inRoom.DravPlayerBase.PlayerName = player.name;
        if (Network.GetTeamPlayer(player.player_id) is not { } inTeam) return;
        inTeam.DravPlayerBase.PlayerName = player.name;
        Util.CallMethod("IntroUICtrl", "OnRefreshLeftPanel", []);
    }

    static void HearChat(chat_message_toc? said)
    {
        if (said is null)
        {
            MDebug.LogError("proto : rep_chat_message_toc Deserialize Error!!!");
            return;
        }
        if (said.channel == SystemBroadcast)
        {
            // A system broadcast goes to the announcement and chat scripts, and is dropped when
            // the announcement panel does not exist. It never reaches the dispatch below.
            if (!DravUIManager.Instance.IExistPanel("AnnouncementSysPanel")) return;
            Util.CallMethod("AnnouncementSysCtrl", "InsertMsg", [1, 0, said.message]);
            Util.CallMethod("ChatSysCtrl", "OnGetBoadCastByChatMessage", [said.message]);
            return;
        }
        // Both panels get the same item, while listeners of CHAT_MESSAGE get the message itself,
        // whether or not a panel exists.
        var item = new ChatMessageItem(said);
        if (DravUIManager.Instance.IExistPanel("ChatSysPanel")) Util.CallMethod("ChatSysCtrl", "RecvChatInfo", [item]);
        if (DravUIManager.Instance.IExistPanel("SelectHeroPanel")) Util.CallMethod("SelectHeroCtrl", "RecvChatInfo", [item]);
        MessageManager.DispatchMessage(MessageLocal.CHAT_MESSAGE, said);
    }

    /// <summary>Fills the battle statistics by kind of match, with the total as kind 0. When a kind comes twice, only the first counts.</summary>
    static void CountBattles(Dictionary<byte, BattleLog> logs, List<pb_battle_statistics> kinds)
    {
        logs.Clear();
        var total = new BattleLog();
        foreach (pb_battle_statistics kind in kinds)
        {
            // For kinds 1, 2 and 1 the third is skipped before it is added, so the total is that
            // of the first two.
            if (!logs.TryAdd((byte)kind.type, LogOf(kind))) continue;
            Add(total, logs[(byte)kind.type]);
        }
        // An empty reply leaves the dictionary empty, without a total. An entry that came as kind
        // 0 is already part of the total and is replaced by it.
        if (logs.Count > 0) logs[0] = total;
    }

    static BattleLog LogOf(pb_battle_statistics kind) => new()
    {
        totalCount = kind.count,
        mvpCount = kind.mvp,
        winCount = kind.win,
        k = kind.k,
        d = kind.d,
        a = kind.a,
        kda = Worth(kind),
        k_max = kind.max_kill,
        k3 = kind.k3,
        k4 = kind.k4,
        k5 = kind.k5,
        kg = kind.kg,
        damage = kind.damage,
        injury = kind.injury,
        cure = kind.cure,
        battleRate = kind.battle_rate,
        max_assist = kind.max_assist,
        max_damage = kind.max_damage,
        max_injury = kind.max_injury,
        max_map = kind.max_map,
        max_cure = kind.max_cure,
        score = kind.score,
    };

    /// <summary>
    /// Returns the ratio of kills and assists to deaths: 2 × (kills + 0.8 × assists) / deaths, rounded down; 10 × (kills + 0.8 × assists) without deaths.
    /// </summary>
    static int Worth(pb_battle_statistics kind)
    {
        // Counts in tenths to stay with whole numbers: 7 kills and 3 assists give 70 + 24 = 94.
        // With 4 deaths, 188 / 4 = 47 and 47 / 10 = 4; without deaths the 94 is returned as it is.
        int tenths = kind.k * 10 + kind.a * 8;
        return kind.d == 0 ? tenths : tenths * 2 / kind.d / 10;
    }

    /// <summary>Adds the statistics of a kind of match to the total: sums and maxima, but not the score, which is kept per kind.</summary>
    static void Add(BattleLog total, BattleLog kind)
    {
        total.totalCount += kind.totalCount;
        total.mvpCount += kind.mvpCount;
        total.winCount += kind.winCount;
        total.k += kind.k;
        total.d += kind.d;
        total.a += kind.a;
        // The ratios of the kinds are added up, not worked out anew from the summed kills, deaths
        // and assists: 4 and 6 give 10.
        total.kda += kind.kda;
        total.k3 += kind.k3;
        total.k4 += kind.k4;
        total.k5 += kind.k5;
        total.kg += kind.kg;
        // Added as long and then capped, so that a sum above 2147483647 stays at that value
        // instead of wrapping to a negative number.
        total.damage = int.CreateSaturating((long)total.damage + kind.damage);
        total.injury = int.CreateSaturating((long)total.injury + kind.injury);
        total.cure = int.CreateSaturating((long)total.cure + kind.cure);
        total.battleRate += kind.battleRate;
        total.k_max = Math.Max(total.k_max, kind.k_max);
        total.max_assist = Math.Max(total.max_assist, kind.max_assist);
        total.max_damage = Math.Max(total.max_damage, kind.max_damage);
        total.max_injury = Math.Max(total.max_injury, kind.max_injury);
        total.max_map = Math.Max(total.max_map, kind.max_map);
        total.max_cure = Math.Max(total.max_cure, kind.max_cure);
    }
}
