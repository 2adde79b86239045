using System;
using System.Collections.Generic;
using System.Globalization;
using DravNet;
using Engine.Platform;
using Kessbar;

namespace DravGame;

// What the game server tells the lobby beside the answers that its modules take.
public sealed partial class ProcGame
{
    const int SystemBroadcast = 4, HeroMark = 100, TalentMark = 10001, ChestBonus = 1;

    static DravNetworkManager Network => DravNetworkManager.Instance;

    static void OnMsg(MsgObject message)
    {
        switch (message.msgID)
        {
            case OpCode.REP_NOTIFY_AUDIENCE_JOIN_TOC: JoinRoom(Read<notify_audience_join_toc>().audience); break;
            case OpCode.REP_NOTIFY_LEAVE_ROOM_TOC:
                Network.OnRoomPlayerDestroy(Read<notify_leave_room_toc>().player_id);
                MessageManager.DispatchMessage(MessageLocal.RoomInfoRefresh);
                break;
            case OpCode.REP_UPDATE_PLAYER_NAME_TOC: Rename(Read<update_player_name_toc>()); break;
            case OpCode.REP_GET_BATTLE_LOG_TOC: HistoryBattleLogModule.Instance.GetHistoryLog(Read<get_battle_log_toc>().list); break;
            case OpCode.REP_CHAT_MESSAGE_TOC: HearChat(Read<chat_message_toc>()); break;
            case OpCode.REP_CLAIM_TIMER_BONUS_TOC:
                if (Read<claim_timer_bonus_toc>().timer_bonus_type == ChestBonus) ChestModule.Instance.OnGetChestSuc();
                break;
            case OpCode.REP_GET_NEWPLAYER_GUILD_LIST_TOC:
                MessageManager.DispatchMessage(MessageLocal.GetBattleGuildList, Read<get_newplayer_guild_list_toc>());
                break;
            default:
                if (Network.MainSocketPlayer is { } me) Update(me, message);
                break;
        }

        T Read<T>() => ProtoUtil.DeserializeProto<T>(message);
    }

    /// <summary>What concerns the player alone.</summary>
    static void Update(SocketPlayer me, MsgObject message)
    {
        switch (message.msgID)
        {
            case OpCode.REP_GET_BATTLE_STATISTICS_TOC:
                CountBattles(me.PlayerBattleLog, Read<get_battle_statistics_toc>().list);
                MessageManager.DispatchMessage(MessageLocal.STATISTIC_UPDATE);
                break;
            case OpCode.REP_UPDATE_STAGE_TOC:
                me.stage = Read<update_stage_toc>().stage;
                DravUIManager.Instance.TryTriggerGuide();
                break;
            case OpCode.REP_UPDATE_CHARACTER_LIST_TOC: Read<update_character_list_toc>().character_list.ForEach(me.UpdateCharacter); break;
            case OpCode.REP_ADD_CHARACTER_TOC:
                foreach (pb_character_info hero in Read<add_character_toc>().character_list)
                {
                    me.UpdateCharacter(hero);
                    MarkAsNew(hero.character_id + HeroMark);
                    MarkAsNew(hero.character_id * 100 + TalentMark);
                }
                Preferences.Flush();
                MessageManager.DispatchMessage(MessageLocal.HERO_UPDATE);
                break;
            case OpCode.REP_DEL_CHARACTER_TOC:
                Read<del_character_toc>().character_ids.ForEach(me.DelCharacter);
                MessageManager.DispatchMessage(MessageLocal.HERO_UPDATE);
                break;
            case OpCode.REP_GET_FREE_CHARACTER_TOC:
                me.UpdateFreeHero(Read<get_free_character_toc>().character_ids);
                MessageManager.DispatchMessage(MessageLocal.HERO_UPDATE);
                break;
            case OpCode.REP_SAVE_TALENT_SHEET_TOC:
                var sheet = Read<save_talent_sheet_toc>();
                me.UpdateCharacterGenius(sheet.character_id, sheet.index, sheet.name, sheet.talent);
                if (DravUIManager.Instance.IExistPanel("GeniusPanel")) Util.CallMethod("GeniusCtrl", "RefreshGeniusSheetPanel", []);
                break;
            case OpCode.REP_UPDATE_RANK_MEDAL_TOC:
                int medal = Read<update_rank_medal_toc>().medal;
                Util.CallMethod("RankFinishCtrl", "SetValue", [me.rankLevel, medal]);
                me.rankLevel = medal;
                break;
            case OpCode.REP_GET_FACELOOK_LIST_TOC:
                me.facelook_list = Read<get_facelook_list_toc>().list;
                MessageManager.DispatchMessage(MessageLocal.FACELOOK_UPDATE);
                break;
        }

        T Read<T>() => ProtoUtil.DeserializeProto<T>(message);
    }

    static void MarkAsNew(int what) => Preferences.SetInt(what.ToString(CultureInfo.InvariantCulture), 1);

    static void JoinRoom(pb_room_player player)
    {
        if (Network.GetRoomPlayer(player.player_id) is { } known) known.DravPlayerBase.FacelookID = player.facelook;
        else Network.OnRoomPlayerAdd(new DravRoomPlayer(player.player_id, player.name ?? "", player.facelook));
    }

    static void Rename(update_player_name_toc player)
    {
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
            if (!DravUIManager.Instance.IExistPanel("AnnouncementSysPanel")) return;
            Util.CallMethod("AnnouncementSysCtrl", "InsertMsg", [1, 0, said.message]);
            Util.CallMethod("ChatSysCtrl", "OnGetBoadCastByChatMessage", [said.message]);
            return;
        }
        var item = new ChatMessageItem(said);
        if (DravUIManager.Instance.IExistPanel("ChatSysPanel")) Util.CallMethod("ChatSysCtrl", "RecvChatInfo", [item]);
        if (DravUIManager.Instance.IExistPanel("SelectHeroPanel")) Util.CallMethod("SelectHeroCtrl", "RecvChatInfo", [item]);
        MessageManager.DispatchMessage(MessageLocal.CHAT_MESSAGE, said);
    }

    /// <summary>By kind of match, and all of them together under 0. A kind that comes twice counts once.</summary>
    static void CountBattles(Dictionary<byte, BattleLog> logs, List<pb_battle_statistics> kinds)
    {
        logs.Clear();
        var total = new BattleLog();
        foreach (pb_battle_statistics kind in kinds)
        {
            if (!logs.TryAdd((byte)kind.type, LogOf(kind))) continue;
            Add(total, logs[(byte)kind.type]);
        }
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

    /// <summary>In tenths without a fall, in whole numbers else.</summary>
    static int Worth(pb_battle_statistics kind)
    {
        int tenths = kind.k * 10 + kind.a * 8;
        return kind.d == 0 ? tenths : tenths * 2 / kind.d / 10;
    }

    /// <summary>Sums and records; a score belongs to its kind.</summary>
    static void Add(BattleLog total, BattleLog kind)
    {
        total.totalCount += kind.totalCount;
        total.mvpCount += kind.mvpCount;
        total.winCount += kind.winCount;
        total.k += kind.k;
        total.d += kind.d;
        total.a += kind.a;
        total.kda += kind.kda;
        total.k3 += kind.k3;
        total.k4 += kind.k4;
        total.k5 += kind.k5;
        total.kg += kind.kg;
        total.damage += kind.damage;
        total.injury += kind.injury;
        total.cure += kind.cure;
        total.battleRate += kind.battleRate;
        total.k_max = Math.Max(total.k_max, kind.k_max);
        total.max_assist = Math.Max(total.max_assist, kind.max_assist);
        total.max_damage = Math.Max(total.max_damage, kind.max_damage);
        total.max_injury = Math.Max(total.max_injury, kind.max_injury);
        total.max_map = Math.Max(total.max_map, kind.max_map);
        total.max_cure = Math.Max(total.max_cure, kind.max_cure);
    }
}
