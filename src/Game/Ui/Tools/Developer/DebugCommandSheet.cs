using DravGame.Framework;
using DravNet;

namespace DravGame.GM;

/// <summary>What developers can do to a running client. Members that carry a <see cref="DebugCommandMeta"/> stand in the menu.</summary>
public sealed class DebugCommandSheet : Singleton<DebugCommandSheet>
{
    public const string CategoryCommon = "通用", CategoryGM = "ＧＭ", CategoryRecords = "录像", CategoryProfiler = "性能", CategoryBattle = "战斗", CategoryDebug = "调试";

    /// <summary>The server decides whether the player may.</summary>
    public void SendGMCommond(string text) => NetManager.TcpSend(OpCode.REQ_GM_COMMAND_TOS, ProtoUtil.SerializeProto(new gm_command_tos { command = text }));
}
