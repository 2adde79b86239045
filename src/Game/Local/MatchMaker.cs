using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Brings players together who look for a match on the same map. Computer heroes take the seats that stay empty.</summary>
sealed class MatchMaker(RUDPListener lines, LocalLobby lobby)
{
    readonly List<LocalMatch> matches = [];

    /// <summary>Seconds that the first one waits for others.</summary>
    public double Patience { get; set; } = 15;

    /// <summary>Frames from one comparison of the clients to the next.</summary>
    public int VerifyInterval { get; set; } = 150;

    public IReadOnlyList<LocalMatch> Matches => matches;

    public LocalLobby Lobby => lobby;

    public void Handle(LocalPlayer player, MsgObject message)
    {
        if (message.msgID == OpCode.REQ_START_MATCH_TOS) Seat(player, ProtoUtil.DeserializeProto<start_match_tos>(message));
        else if (message.msgID == OpCode.REQ_CANCEL_MATCH_TOS)
        {
            player.Match?.Leave(player);
            player.Client?.Send(OpCode.REP_CANCEL_MATCH_TOC, new cancel_match_toc { type = 1, player_id = player.Id, player_name = player.Name });
        }
        else if (message.msgID is OpCode.REQ_LEAVE_BATTLE_TOS or OpCode.REQ_QUIT_BATTLE_TOS)
        {
            // Whoever has seen the result is out already, and waits for the answer all the same.
            player.Match?.Leave(player);
            player.Client?.Send(OpCode.REP_LEAVE_BATTLE_TOC, new leave_battle_toc());
        }
        else player.Match?.Handle(player, message);
    }

    public void Update(double seconds)
    {
        for (int i = matches.Count - 1; i >= 0; i--)
        {
            matches[i].Update(seconds);
            if (matches[i].IsOver) matches.RemoveAt(i);
        }
    }

    void Seat(LocalPlayer player, start_match_tos wish)
    {
        if (player.Match is { IsOver: false }) return;
        player.Client?.Send(OpCode.REP_START_MATCH_TOC, new start_match_toc { type = wish.type, match_state = wish.type });
        LocalMatch? match = matches.Find(open => open.Map == wish.flag && open.HasRoom);
        if (match is null)
        {
            if (TableMapScriptable.Get()?.GetData(wish.flag) is not { } map) return;
            matches.Add(match = new LocalMatch(lines, map, this));
        }
        match.Join(player);
    }
}
