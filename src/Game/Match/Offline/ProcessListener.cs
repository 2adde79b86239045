using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// What a process hears while it lives. A log-out ends processes without asking them to leave: such a one lets go with the
/// next message, and does nothing about it.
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
