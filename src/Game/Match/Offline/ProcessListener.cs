using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Message handlers of a <see cref="GameProcess"/>. A log-out aborts processes without calling their exit callbacks; the handlers of an aborted process
/// are removed at the next message, which is ignored.
/// </summary>
public sealed class ProcessListener(GameProcess owner)
{
    readonly List<(MessageLocal Id, MessageFunc Handler)> heard = [];

    public void Hear(MessageLocal id, MessageFunc answer)
    {
        void Handler(Message message)
        {
            if (owner.IsDead) LetGo();
            else answer(message);
        }
        heard.Add((id, Handler));
        MessageManager.RegistMessage(id, Handler);
    }

    public void LetGo()
    {
        foreach (var (id, handler) in heard) MessageManager.UnRegistMessage(id, handler);
        heard.Clear();
    }
}
