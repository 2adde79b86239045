using DravNet;

namespace DravGame;

/// <summary>Sends an empty list in reply to requests for lists that these servers do not have.</summary>
sealed class EmptyDesk : Desk
{
    public EmptyDesk(LocalLobby lobby) : base(lobby)
    {
        None<get_free_character_toc>(OpCode.REQ_GET_FREE_CHARACTER_TOS, OpCode.REP_GET_FREE_CHARACTER_TOC);
    }

    void None<T>(OpCode request, OpCode reply) where T : new() => Lobby.Answer(request, (player, _) => player.Send(reply, new T()));
}
