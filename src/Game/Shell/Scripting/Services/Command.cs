using System;
using DravGame;

namespace Kessbar;

/// <summary>What happens when a script sends a name. It is made anew each time.</summary>
public abstract class Command
{
    public abstract void Execute(object? body);
}

/// <summary>Tells the whole client that something happened, by the number of its message.</summary>
public sealed class DispatchMessageCommand : Command
{
    public override void Execute(object? body) => MessageManager.ExecuteMessageLua((MessageLocal)Convert.ToInt32(body));
}
