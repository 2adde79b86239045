using System.Linq;
using DravGame;
using DravNet;
using Game.Tests.Shell;
using Xunit;

namespace Game.Tests.Net;

public class LateViewerTests
{
    /// <summary>Before its scene is there, and before the match knows its players.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void WhoeverStillLoadsAMatchThatEndsSeesItsResult(bool hasScene)
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        var match = new enter_watch_toc
        {
            watch_server_info = new pb_battle { ip = "127.0.0.1", port = 9, sessionid = 1 },
            @params = new pb_battle_params { map_id = 1, mode = (int)LevelMode.Team, frame_interval = 66 },
        };
        match.@params.player_list.AddRange(Enumerable.Range(0, 6).Select(static i =>
            new pb_battle_player { id = 10 + i, index = i, name = "P" + i, camp = i / 3 + 1, character_id = i + 1, level = 1 }));
        byte[] body = ProtoUtil.SerializeProto(match);
        LiveModule.Instance.OnEnterLive(MsgObject.Create(OpCode.REP_ENTER_WATCH_TOC, body, 0, body.Length));
        if (hasScene) client.Until(static () => BattleEngine.Current is not null, "the match");
        LiveModule.Instance.OnExitLive(new leave_watch_toc { map_id = 1, camp_rank = { 1, 2 }, resources = "1&0" });
        client.Until("GuiCamera/FinishPanel/Canvas");
    }
}
