using System;
using DravGame;

namespace Kessbar;

/// <summary>Action that scripts start by its name. A new object is created for each call.</summary>
public abstract class Command
{
    public abstract void Execute(object? body);
}

/// <summary>Sends a message to the whole client, by its number in <see cref="MessageLocal"/>.</summary>
public sealed class DispatchMessageCommand : Command
{
    public override void Execute(object? body) => MessageManager.ExecuteMessageLua((MessageLocal)Convert.ToInt32(body));
}
