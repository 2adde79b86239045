using DravNet;
using Engine.Ui;
using Wendar;

namespace DravGame;

/// <summary>Shows invitations from friends to join their teams, one at a time and each for a while, and sends the answers.</summary>
public sealed class UIInviteTimer : SceneComponent
{
    const int Explanation = 3411, Refusal = 3412, Acceptance = 3413;

    /// <summary>Seconds for which an invitation to a team is shown.</summary>
    public float CheckSec = 10;
    /// <summary>Seconds from one invitation to a team to the next.</summary>
    public float NextWaitSec = 1;

    public Button OkBtn = null!, CancelBtn = null!;
    public Text TipTxt = null!;
    public SceneObject InviteUi = null!;

    float coolDownTime;
    Text? heroText;
    receive_friend_join_team_toc? invite;

    /// <summary>Bar that shows how much of the time to answer an invitation is left.</summary>
    public ProgressBar? TimeLeft;

    static FriendModule Friends => FriendModule.Instance;

    public override void OnCreated()
    {
        heroText = InviteUi.Placement.Find("heroName")?.Object.Get<Text>();
        Say(OkBtn, Acceptance);
        Say(CancelBtn, Refusal);
        TipTxt.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Explanation);
        OkBtn.OnClick.Add(Accept);
        CancelBtn.OnClick.Add(Refuse);
        SoundAdaptor.LetKeysClick(InviteUi);
        InviteUi.Active = false;
    }

    public override void OnFrame()
    {
        if (DravNetworkManager.Instance.TeamInfomation is not null)
        {
            coolDownTime = 0;
            InviteUi.Active = false;
            return;
        }
        if (coolDownTime <= NextWaitSec)
        {
            if (invite is not null) Take();
            if (coolDownTime <= 0 && Friends.IsExistTeamInvite()) ShowNext();
            else InviteUi.Active = false;
        }
        coolDownTime -= Clock.FrameTime;
        if (TimeLeft.Live() is { } bar) bar.Value = (coolDownTime - NextWaitSec) / CheckSec;
    }

    void ShowNext()
    {
        invite = Friends.PeekTeamInvite();
        InviteUi.Active = true;
        if (heroText is not null) heroText.Content = invite.friend.name;
        coolDownTime = CheckSec + NextWaitSec;
    }

    void Accept()
    {
        InviteUi.Active = false;
        coolDownTime = NextWaitSec;
        if (Take() is not { } invite) return;
        Friends.IsTeamJoinAccept = true;
        Answer(invite, true);
        NetManager.TcpSend(OpCode.REQ_JOIN_TEAM_TOS, ProtoUtil.SerializeProto(new join_team_tos { teamkey = invite.teamkey }));
    }

    void Refuse()
    {
        if (Take() is { } invite)
        {
            Friends.IsTeamJoinAccept = false;
            Answer(invite, false);
        }
        InviteUi.Active = false;
        coolDownTime = NextWaitSec;
    }

    /// <summary>Removes the shown invitation to a team from the queue.</summary>
    receive_friend_join_team_toc? Take()
    {
        invite = null;
        return Friends.PopTeamInvite();
    }

    static void Answer(receive_friend_join_team_toc invite, bool agrees) => NetManager.TcpSend(OpCode.REQ_REPLY_FRIEND_INVITE_JOIN_TEAM_TOS,
        ProtoUtil.SerializeProto(new reply_friend_invite_join_team_tos { friend_id = invite.friend.id, is_agree = agrees }));

    static void Say(Button key, int text)
    {
        if (key.Placement.Find("txt")?.Object.Get<Text>() is { } label) label.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, text);
    }
}
