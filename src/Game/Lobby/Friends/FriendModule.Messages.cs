using DravNet;
using Kessbar;

namespace DravGame;

// What the game server says about friends.
public sealed partial class FriendModule
{
    const string InvitePanel = "GuiCamera/FriendInvitePanel", HomePanel = "GuiCamera/IntroUIPanel";

    public void HandleMessage(MsgObject msg)
    {
        switch (msg.msgID)
        {
            case OpCode.REP_GET_FRIEND_LIST_TOC: InitFriendList(Read<get_friend_list_toc>()); break;
            case OpCode.REP_RECEIVE_FRIEND_REQUEST_TOC: ReceiveFriendApply(Read<receive_friend_request_toc>().request); break;
            case OpCode.REP_REPLY_ADD_FRIEND_TOC: RemoveRequestedPlayerID(Read<reply_add_friend_toc>().player_id); break;
            case OpCode.REP_RECEIVE_FRIEND_JOIN_TEAM_TOC: ReceiveJoinTeamReq(Read<receive_friend_join_team_toc>()); break;
            case OpCode.REP_ADD_FRIEND_TOC: AddFriend(Read<add_friend_toc>().friend); break;
            case OpCode.REP_REPLY_FRIEND_REQUEST_TOC: AddFriendRespond(Read<reply_friend_request_toc>()); break;
            case OpCode.REP_SET_FRIEND_NICKNAME_TOC:
                var named = Read<set_friend_nickname_toc>();
                UpdateFriendNickName(named.friend_id, named.nickname);
                break;
            case OpCode.REP_DEL_FRIEND_TOC: RemoveFriend(Read<del_friend_toc>().friend_id); break;
            case OpCode.REP_ADD_BLACKLIST_TOC: AddToBlackList(Read<add_blacklist_toc>().player); break;
            case OpCode.REP_SET_GAM_FLAG_TOC: UpdateSocialState(Read<set_gam_flag_toc>().flag); break;
            case OpCode.REP_REPLY_FRIEND_INVITE_JOIN_TEAM_TOC:
                if (DravUIManager.Instance.IExistPanel("IntroUIPanel") && IsTeamJoinAccept) Util.CallMethod("IntroUICtrl", "OnShowJoinPanel", []);
                break;
            case OpCode.REP_ADD_SCREEN_TOC: AddToIgnoreList(Read<add_screen_toc>().player); break;
            case OpCode.REP_DEL_BLACKLIST_TOC: RemoveFromBlackList(Read<del_blacklist_toc>().player_id); break;
            case OpCode.REP_DEL_SCREEN_TOC: RemoveFromIgnoreList(Read<del_screen_toc>().player_id); break;
        }

        T Read<T>() => ProtoUtil.DeserializeProto<T>(msg);
    }

    /// <summary>One line that goes by itself; none during a battle.</summary>
    public static void ShowPopup(int tipId)
    {
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState) return;
        Util.CallMethod("SmallPopupCtrl", "Awake", [StringMgr.GetStrByID(eStringTypeEnum.Tips, tipId)]);
        Util.CallMethod("SmallPopupCtrl", "OnClickAddFriend", []);
    }

    void InitFriendList(get_friend_list_toc lists)
    {
        friendsInfos.Clear();
        friendsInfos.AddRange(lists.friend_list.ConvertAll(static friend => new FriendInfo(friend)));
        FriendApplyInfos.Clear();
        FriendApplyInfos.AddRange(lists.request_list.ConvertAll(static request => new FriendApplyInfo(request)));
        SortFriend();
        blackList.Clear();
        blackList.AddRange(lists.blacklist);
        ignoreList.Clear();
        ignoreList.AddRange(lists.screen_list);
        MessageManager.DispatchMessage(MessageLocal.FriendListNotify);
    }

    void ReceiveFriendApply(pb_friend_request request)
    {
        if (FriendApplyInfos.Find(player => player.id == request.id) is { } known)
        {
            known.Reset(request);
            return;
        }
        FriendApplyInfos.Add(new FriendApplyInfo(request));
        MessageManager.DispatchMessage(MessageLocal.UpdateApplyList, request.id);
    }

    void AddFriendRespond(reply_friend_request_toc reply)
    {
        RemoveApplyPlayer(reply.player_id);
        if (!reply.is_agree) ShowPopup(504);
    }

    /// <summary>Whoever is in a team already is not asked, nor twice by the same friend.</summary>
    void ReceiveJoinTeamReq(receive_friend_join_team_toc invite)
    {
        if (DravNetworkManager.Instance.TeamInfomation is not null) return;
        foreach (var known in receivedInvites)
            if (known.friend.id == invite.friend.id) return;
        receivedInvites.Enqueue(invite);
        if (World.Find(InvitePanel) is null && World.Find(HomePanel) is not null) Util.CallMethod("FriendInviteCtrl", "Awake", []);
    }
}
