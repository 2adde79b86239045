using DravGame.Framework;
using DravNet;

namespace DravGame.GM;

/// <summary>Commands for developers in a running client. Members with a <see cref="DebugCommandMeta"/> appear in the developers' menu.</summary>
public sealed class DebugCommandSheet : Singleton<DebugCommandSheet>
{
    public const string CategoryCommon = "通用", CategoryGM = "ＧＭ", CategoryRecords = "录像", CategoryProfiler = "性能", CategoryBattle = "战斗", CategoryDebug = "调试";

    /// <summary>Sends a command to the game server, which checks whether the player may use it.</summary>
    public void SendGMCommond(string text) => NetManager.TcpSend(OpCode.REQ_GM_COMMAND_TOS, ProtoUtil.SerializeProto(new gm_command_tos { command = text }));
}
