using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>The lobby and the matches: the player is signed in.</summary>
public sealed partial class ProcGame() : Proc(E_ProcType.PROC_GAME)
{
    public override void Begin()
    {
        LoginController.CloseLoginUI();
        foreach (var (id, answer) in SettlementSystem.Instance.Replies) NetManager.RegistTcpMsg(id, answer);
        Util.CallMethod("ProcGame", "onBegin", []);
    }

    public override void Process()
    {
        ABCacheTimer.Instance.Process();
        Util.CallMethod("ProcGame", "process", []);
    }

    public override void End()
    {
        Util.CallMethod("ProcGame", "onEnd", []);
        foreach (var (id, answer) in SettlementSystem.Instance.Replies) NetManager.UnregistTcpMsg(id, answer);
    }
}
