using System;
using System.Collections.Generic;
using System.Text;
using DravGame;
using DravGame.Framework;
using Kessbar;

namespace DravNet;

// Handles messages that the game server sends at any time: heartbeats, errors, kicks, and the loading progress of other players.
public partial class NetManager
{
    const char ReplaceFlag = '&';
    const int ShortageTitle = 1525, MatchFailed = 406, UnknownError = 10015, TwoKeys = 2;

    /// <summary>Error codes that end the session: another client has signed in, the account is closed, or the session is over.</summary>
    static readonly HashSet<int> kicks = [0, 1, 11, 12, 13, 14, 15, 16, 18, 19, 20, 200, 201, 602];

    /// <summary>Hour of the server's clock at the last heartbeat.</summary>
    public int m_serverTimeHour;

    /// <summary>Starts the match that the server has announced. Ignored during another match.</summary>
    public void OnStartBattle(MsgObject message)
    {
        if (IsIn(GameStateRoot.BattleState)) return;
        if (DravUIManager.Instance.LoadingPanel.Live() is null)
        {
            DravUIManager.Instance.SetLoadingPanelActive(true);
            Util.CallMethod("LoadingCtrl", "RecvStartBattleData", [message]);
        }
        // A match that cannot be played has to be left, because the loading panel is open already.
        if (Lockstep.Instance.CreateNetBattle(message) is null) SettlementSystem.Instance.AskToLeave();
    }

    public void Kickedout(error_code_toc error)
    {
        EnsureNetManagerDestroyed();
        MessageManager.ExecuteMessage(MessageLocal.GameLogout);
        SceneLoader.Instance.Live()?.AbandonBattle();
        Ask("", FormatErrorInfo(error), leads: true);
    }

    /// <summary>Shows the error that the player has too little money, and offers the shop.</summary>
    public void TipRecharge(error_code_toc error)
    {
        bool isTreasury = DravUIManager.Instance.IExistPanel("TreasuryPanel");
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, ShortageTitle), FormatErrorInfo(error), () =>
        {
            if (isTreasury) Util.CallMethod("TreasuryCtrl", "OnClickBuyTick", []);
            else Util.CallMethod("MallCtrl", "OpenTicketPanel", ["Ticket"]);
        }, TwoKeys);
    }

    public void ReceiveError(error_code_toc error)
    {
        MDebug.Log("Recv ErrorCode : " + error.code);
        if (kicks.Contains(error.code)) Kickedout(error);
        else if (error.code is 104 or 105) TipRecharge(error);
        else Refuse(FormatErrorInfo(error));
    }

    /// <summary>Shows why the server has refused a request. An open input dialog shows it itself, and keeps the text that was typed.</summary>
    static void Refuse(string why)
    {
        if (Util.CallMethodWithoutLogMiss("QuestionCtrl", "OnRefused", [why]) is not [true, ..]) Ask("", why, leads: false);
    }

    /// <summary>Replaces each placeholder in the text of an error by the next argument. Placeholders without an argument remain.</summary>
    public string FormatErrorInfo(error_code_toc error)
    {
        if (!StringMgr.Contains(eStringTypeEnum.Error, error.code)) return string.Format(StringMgr.GetStrByID(eStringTypeEnum.UI, UnknownError), error.code);
        string text = StringMgr.GetStrByID(eStringTypeEnum.Error, error.code);
        var filled = new StringBuilder(text.Length);
        int next = 0;
        foreach (char letter in text)
        {
            if (letter == ReplaceFlag && next < error.args.Count) filled.Append(error.args[next++]);
            else filled.Append(letter);
        }
        return filled.ToString();
    }

    void RegistHandlers()
    {
        Route[] routes =
        [
            Route.On<heart_toc>(OnReceiveHeart),
            Route.On<error_code_toc>(ReceiveError),
            Route.On<error_message_toc>(static error => Ask("", error.msg ?? "", leads: false)),
            Route.On<reconnect_toc>(OnReconnect),
            Route.On(OpCode.REP_PLAYER_LOGOUT_TOC, DravNetworkManager.Instance.OnLogout),
            Route.On<end_match_verify_toc>(OnMatchSuccess),
            Route.On(OpCode.REP_BATTLE_LOADING_TOC, OnUpdateTeamLoading),
            Route.On(OpCode.REP_START_BATTLE_LOADING_TOC, OnStartBattleTeamLoading),
            Route.On(OpCode.REP_GET_CHARGE_REWARD_TOC, static message => Util.CallMethod("ChargeRewardCtrl", "RecvChargeInfo", [message])),
            Route.On<sync_attrs_toc>(static news => Store(news.attrs)),
            Route.On<get_attr_list_toc>(OnAttributes),
        ];
        foreach (Route route in routes) route.Open();
    }

    void OnReceiveHeart(heart_toc heart)
    {
        int hour = TimeUtils.CurrentDateTime(heart.server_time).Hour;
        if (hour != m_serverTimeHour)
        {
            m_serverTimeHour = hour;
            Util.CallMethodWithoutLogMiss("IntroUICtrl", "RefreshTimeLimitMode", [hour]);
        }
        DravNetworkManager.Instance.TcpPing = (int)(DateTime.Now - DateTime.FromBinary(heart.timestamp)).TotalMilliseconds;
    }

    void OnMatchSuccess(end_match_verify_toc result)
    {
        DravNetworkManager.Instance.LevelID = result.map_id;
        Util.CallMethodWithoutLogMiss("MatchConfirmCtrl", "Close", []);
        if (result.result)
        {
            Send(OpCode.REQ_START_BATTLE_TOS, new start_battle_tos());
            return;
        }
        DravUIManager.Instance.ClosePanel("MatchConfirmPanel");
        if (DravNetworkManager.Instance.TeamInfomation is not null) Util.CallMethod("IntroUICtrl", "OnRefreshLeftPanel", []);
        Ask("", StringMgr.GetStrByID(eStringTypeEnum.Error, MatchFailed), leads: false);
    }

    /// <summary>Loads the match while the server waits for all players.</summary>
    void OnStartBattleTeamLoading(MsgObject message)
    {
        DravUIManager.Instance.SetLoadingPanelActive(true);
        var loading = ProtoUtil.DeserializeProto<start_battle_loading_toc>(message);
        SceneLoader.hasRecvStartLoading = true;
        if (DravUIManager.Instance.LoadingPanel.Live() is null || SceneLoader.Instance.Live() is not { } loader) return;
        DravNetworkManager.Instance.LevelID = loading.map_id;
        Util.CallMethod("LoadingCtrl", "OnRecvStartLaodingMsg", [message]);
        Run(loader.DoLoadScene(loading.map_id, loading));
    }

    void OnUpdateTeamLoading(MsgObject message)
    {
        if (DravUIManager.Instance.LoadingPanel.Live() is not null) Util.CallMethod("LoadingCtrl", "OnRecvBattleLoading", [message]);
    }

    /// <summary>
    /// Stores the attributes that the server sends after the log-in, and restores the hero that the player chose last, unless another one is chosen already.
    /// </summary>
    static void OnAttributes(get_attr_list_toc reply)
    {
        Store(reply.attrs);
        if (DravNetworkManager.Instance.MainSocketPlayer is not { heroID: SocketPlayer.FirstHero } me) return;
        me.TakeFormerHero();
        // Tells the lobby about the restored choice of hero, since it may already show another hero.
        MessageManager.DispatchMessage(MessageLocal.HERO_UPDATE);
    }

    static void Store(List<pb_attr> attributes)
    {
        foreach (pb_attr attribute in attributes) MiscValues.Set(attribute.key, attribute.value);
    }
}
