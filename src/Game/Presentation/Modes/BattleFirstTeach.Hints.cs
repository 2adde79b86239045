using System.Collections.Generic;
using System.Runtime.InteropServices;
using DravNet;

namespace DravGame;

// Shows hints to beginners: each kind a few times in a match, and a few times in the life of an account, which the server counts. Offline there are no hints.
public sealed partial class BattleFirstTeach
{
    /// <summary>How often each kind of hint was shown to the account.</summary>
    readonly Dictionary<int, int> teachRecordDic = [];

    /// <summary>How often each kind of hint was shown in this match.</summary>
    readonly Dictionary<int, int> currentRecordNum = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.FirstTeachTips.Register(OnFirstTeachTips);
        MessageManager.RegistMessage(MessageLocal.GetBattleGuildList, OnFirstTeachTipsGetAllData);
        GetTeachData();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        BattleEvents.FirstTeachTips.Unregister(OnFirstTeachTips);
        MessageManager.UnRegistMessage(MessageLocal.GetBattleGuildList, OnFirstTeachTipsGetAllData);
    }

    public void GetTeachData() => NetManager.TcpSend(OpCode.REQ_GET_NEWPLAYER_GUILD_LIST_TOS, []);

    public void SendTeachFinishMsg(int teachType) =>
        NetManager.TcpSend(OpCode.REQ_ADD_NEWPLAYER_GUILD_TYPE_COUNT_TOS,
            ProtoUtil.SerializeProto(new add_newplayer_guild_type_count_tos { tutorial_type = teachType }));

    public void TryShowKownledgeInfo(int tipsID)
    {
        if (StringMgr.GetStrByID(eStringTypeEnum.Event, tipsID) is { Length: > 0 } text) BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, text, null);
    }

    void OnFirstTeachTipsGetAllData(Message message)
    {
        foreach (pb_attr told in message.GetParam<get_newplayer_guild_list_toc>(0)!.newplayer_guild_list) teachRecordDic[told.key] = told.value;
    }

    void OnFirstTeachTips(FirstTeachType type, int tip)
    {
        // The events are about the followed hero, but a hint is only for the hero's own player. Others would use up their hints without having seen them.
        if (Engine.Type == LevelType.Watching || Engine.MyPlayerIndex != Engine.Info.MyPlayerIndex) return;
        if (Lockstep.Instance.IsOffline || TableDeathTeachTriggerTeachScriptable.Get()?.GetData((int)type) is not { } row) return;
        ref int inMatch = ref CollectionsMarshal.GetValueRefOrAddDefault(currentRecordNum, (int)type, out _);
        ref int inLife = ref CollectionsMarshal.GetValueRefOrAddDefault(teachRecordDic, (int)type, out _);
        if (inMatch >= row.TimesPerBattle || inLife >= row.TotalTimes) return;
        inMatch++;
        // Nothing is shown while the client catches up. Players who come back into a match have read its hints already, and the server has counted them.
        if (Lockstep.IsFarBehind) return;
        inLife++;
        if (inMatch <= 1) SendTeachFinishMsg((int)type);
        TryShowKownledgeInfo(tip);
    }
}
