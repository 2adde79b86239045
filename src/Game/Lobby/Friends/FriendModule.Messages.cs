/*
 * Applies the server's messages about friends to the lists of FriendModule and tells the panels
 * through MessageManager or script calls. InitFriendList replaces the four lists that the server
 * keeps, and the other handlers change one entry each. Invitations to a team wait in
 * receivedInvites until they are popped or cleared.
 */
using DravNet;
using Kessbar;

namespace DravGame;

// Handles the game server's messages about friends.
public sealed partial class FriendModule
{
    const string InvitePanel = "GuiCamera/FriendInvitePanel", HomePanel = "GuiCamera/IntroUIPanel";

    public void HandleMessage(MsgObject msg) => ProcGame.Hear(msg);

    /// <summary>Shows a message that closes by itself. Shows nothing during a battle.</summary>
    public static void ShowPopup(int tipId)
    {
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState) return;
        Util.CallMethod("SmallPopupCtrl", "Awake", [StringMgr.GetStrByID(eStringTypeEnum.Tips, tipId)]);
        Util.CallMethod("SmallPopupCtrl", "OnClickAddFriend", []);
    }

    internal void InitFriendList(get_friend_list_toc lists)
    {
        friendsInfos.Clear();
        friendsInfos.AddRange(lists.friend_list.ConvertAll(static friend => new FriendInfo(friend)));
        FriendApplyInfos.Clear();
        FriendApplyInfos.AddRange(lists.request_list.ConvertAll(static request => new FriendApplyInfo(request)));
        // Must come before the message below, so that listeners find the friends already in order.
        SortFriend();
        blackList.Clear();
        blackList.AddRange(lists.blacklist);
        ignoreList.Clear();
        ignoreList.AddRange(lists.screen_list);
        MessageManager.DispatchMessage(MessageLocal.FriendListNotify);
    }

    internal void ReceiveFriendApply(pb_friend_request request)
    {
        if (FriendApplyInfos.Find(player => player.id == request.id) is { } known)
        {
            // A repeated request refreshes the entry in place, so the list keeps its length and no
            // message goes out.
            known.Reset(request);
            return;
        }
        FriendApplyInfos.Add(new FriendApplyInfo(request));
        MessageManager.DispatchMessage(MessageLocal.UpdateApplyList, request.id);
    }

    internal void AddFriendRespond(reply_friend_request_toc reply)
    {
        // The request goes away whatever the answer was; only a refusal shows a popup here.
        RemoveApplyPlayer(reply.player_id);
        if (!reply.is_agree) ShowPopup(504);
    }

    /// <summary>Keeps an invitation to a team, unless the player is in a team already or the same friend has invited before.</summary>
    internal void ReceiveJoinTeamReq(receive_friend_join_team_toc invite)
    {
        if (DravNetworkManager.Instance.TeamInfomation is not null) return;
        foreach (var known in receivedInvites)
            if (known.friend.id == invite.friend.id) return;
        receivedInvites.Enqueue(invite);
        // Opens the invite panel only over the home panel and only if it is not open yet;
        // otherwise the invitation just stays in the queue.
        if (World.Find(InvitePanel) is null && World.Find(HomePanel) is not null) Util.CallMethod("FriendInviteCtrl", "Awake", []);
    }

    internal void OnInviteAnswered()
    {
        // IsTeamJoinAccept has to be set before this call, which reads it to decide whether to
        // show the join panel.
        if (DravUIManager.Instance.IExistPanel("IntroUIPanel") && IsTeamJoinAccept) Util.CallMethod("IntroUICtrl", "OnShowJoinPanel", []);
    }
}
