using System.Collections.Generic;
using Assets.Scripts;
using DravNet;

namespace DravGame;

// Handles the notice of the server that the clients of this match have computed different results.
public sealed partial class Lockstep
{
    // Overload for callers that have not decoded the message.
    public void OnReceiveBattleCrashNotify(MsgObject msg) => OnReceiveBattleCrashNotify(ProtoUtil.DeserializeProto<battle_crash_toc>(msg));

    internal void OnReceiveBattleCrashNotify(battle_crash_toc notice)
    {
        if (LockstepManager.GetLogger() is not { } logger) return;
        Queue<string> logs = logger.DumpLogs(notice.frame_number);
        int totalPages = (logs.Count + GameConst.LogReportSize - 1) / GameConst.LogReportSize;
        LockStepCrashReport.LogsReportTask(logs, totalPages, GameConst.LogReportSize, notice.frame_number, BattleId, notice);
    }
}
