using System.Collections.Generic;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>Handles the codes with which players bring others into the game, and the rewards for it.</summary>
public sealed class RecruitModule : Singleton<RecruitModule>
{
    const string Notice = "通知", Accepted = "接受招募成功！";

    /// <summary>Code with which the player brings others into the game.</summary>
    public string recruitCode { get; private set; } = "";

    /// <summary>Players who have joined the game with this player's code.</summary>
    public List<pb_recruited_player> playerList { get; private set; } = [];

    public List<int> rewardedList { get; private set; } = [];

    /// <summary>Id of the reward for recruiting players that was claimed last.</summary>
    public int CurrentRewardId { get; private set; }

    /// <summary>True when the player has joined the game with another player's code.</summary>
    public bool isRecruited => MiscValues.Get(MiscValueType.Recruited, 0) == 1;

    /// <summary>Forgets the code and the recruited players of a player who logs out.</summary>
    internal void Clear() => (recruitCode, playerList, rewardedList) = ("", [], []);

    public void GetRecruitCode() => Send(OpCode.REQ_GET_RECRUITER_CODE_TOS, new get_recruiter_code_tos());
    public void GetRecruitData() => Send(OpCode.REQ_GET_RECRUITED_DATA_TOS, new get_recruited_data_tos());
    public void AcceptRecruitSuc(string recruitCode) => Send(OpCode.REQ_ACCEPT_RECRUIT_TOS, new accept_recruit_tos { recruit_code = recruitCode });
    public void GetRecruitReward(int rewardId) => Send(OpCode.REQ_FINISH_RECRUIT_TOS, new finish_recruit_tos { recruit_reward_id = rewardId });

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void OnGetRecruitCode(MsgObject msg) => OnGetRecruitCode(ProtoUtil.DeserializeProto<get_recruiter_code_toc>(msg));
    public void OnGetRecruitData(MsgObject msg) => OnGetRecruitData(ProtoUtil.DeserializeProto<get_recruited_data_toc>(msg));
    public void OnGetRecruitReward(MsgObject msg) => OnGetRecruitReward(ProtoUtil.DeserializeProto<finish_recruit_toc>(msg));

    internal void OnGetRecruitCode(get_recruiter_code_toc reply)
    {
        recruitCode = reply.recruit_code;
        MessageManager.ExecuteMessageLua(MessageLocal.RefreshRecruitCode);
    }

    internal void OnGetRecruitData(get_recruited_data_toc reply)
    {
        pb_recruited_data data = reply.recruited_data;
        (playerList, rewardedList) = (data.recruited_player_list, data.reward_id_list);
        MessageManager.ExecuteMessageLua(MessageLocal.RefreshRecruitPanel);
    }

    public void OnAcceptRecruitSuc(MsgObject msg)
    {
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetWord(Notice), StringMgr.GetWord(Accepted));
        MessageManager.ExecuteMessageLua(MessageLocal.RefreshAcceptRecruit);
    }

    internal void OnGetRecruitReward(finish_recruit_toc reply)
    {
        CurrentRewardId = reply.recruit_reward_id;
        rewardedList.Add(CurrentRewardId);
        MessageManager.ExecuteMessageLua(MessageLocal.GetRecruitReward);
    }

    static void Send<T>(OpCode code, T record) => NetManager.TcpSend(code, ProtoUtil.SerializeProto(record));
}
