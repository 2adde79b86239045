using System;
using System.Collections;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>
/// The event handlers of a panel or another component, registered and removed together.
/// <code>
/// EventHandlers Heard => field ??= new(this)
/// {
///     { BattleEvents.BattleStarted, Show },
///     { BattleEvents.CharacterTakeDamage, (victim, damage) => Shake(victim) },
/// };
///
/// public override void OnEnabled() => Heard.Register();
/// public override void OnDisabled() => Heard.Unregister();
/// </code>
/// </summary>
public sealed class EventHandlers(SceneComponent owner) : IEnumerable
{
    readonly List<(EventLine Event, Delegate Handler)> handlers = [];

    public void Add<THandler, TContent>(EventLine<THandler, TContent> line, THandler handler)
        where THandler : Delegate where TContent : struct, ITuple => handlers.Add((line, handler));

    public void Register()
    {
        foreach (var (line, handler) in handlers) line.Register(handler, owner);
    }

    public void Unregister()
    {
        foreach (var (line, handler) in handlers) line.Unregister(handler);
    }

    IEnumerator IEnumerable.GetEnumerator() => handlers.GetEnumerator();
}
