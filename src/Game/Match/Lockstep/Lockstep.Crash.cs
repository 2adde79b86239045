using System.Collections.Generic;
using Assets.Scripts;
using DravNet;

namespace DravGame;

/// <summary>The servers have found that the clients of this match disagree.</summary>
public sealed partial class Lockstep
{
    public void OnReceiveBattleCrashNotify(MsgObject msg)
    {
        if (LockstepManager.GetLogger() is not { } logger) return;
        var notice = ProtoUtil.DeserializeProto<battle_crash_toc>(msg);
        Queue<string> logs = logger.DumpLogs(notice.frame_number);
        int totalPages = (logs.Count + GameConst.LogReportSize - 1) / GameConst.LogReportSize;
        LockStepCrashReport.LogsReportTask(logs, totalPages, GameConst.LogReportSize, notice.frame_number, BattleId, notice);
    }
}
