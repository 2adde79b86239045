using System;
using Wendar;

namespace DravGame;

/// <summary>
/// Base class of the panels of the HUD. A panel reads the match and listens to its events, but changes the match only through commands that <see
/// cref="MainUI.SendOutboundFrame(OutboundCommand)"/> sends.
/// </summary>
public abstract class BattlePanel : SceneComponent
{
    protected static MainUI? Hud => DravUIManager.Instance.m_BattleMainUI.Live();
    protected static BattleEngine? Match => BattleEngine.Current;

    /// <summary>Whether this client only watches the match, live or from a recording. Viewers have lists and buttons of their own over the field.</summary>
    internal static bool IsWatched => Match is { Type: LevelType.Replay or LevelType.Watching };

    /// <summary>The hero whom the player plays or watches; null if there is none.</summary>
    protected static Character? Hero => Match?.GetFocusedCharacter();

    /// <summary>A hero of another camp, for the example events in <see cref="Rehearsal"/>; null if there is none.</summary>
    protected static Character? Enemy
    {
        get
        {
            if (Hero is not { } hero) return null;
            foreach (Character other in hero.Engine.GetCharacters(CharacterType.Player))
                if (other.Camp != hero.Camp) return other;
            return null;
        }
    }

    /// <summary>Whole seconds until a player's fallen hero is revived; below 0 if the hero will not be.</summary>
    public static int SecondsUntilBack(int playerIndex) => (int)(Match?.GetReviveCount(playerIndex).ToInt ?? -1);

    /// <summary>Event handlers of the panel. They are registered from its creation until it is destroyed.</summary>
    protected virtual EventHandlers? Heard => null;

    /// <summary>Whether the panel also handles events while it is switched off.</summary>
    protected virtual bool HearsWhileHidden => true;

    /// <summary>
    /// Examples of events for the panel. They are played one after another in the panel's tests, and when a developer looks at the panel alone.
    /// </summary>
    public virtual Action[] Rehearsal => [];

    public override void OnCreated()
    {
        SoundAdaptor.LetKeysClick(Object);
        if (HearsWhileHidden) Heard?.Register();
    }

    public override void OnDestroyed()
    {
        if (HearsWhileHidden) Heard?.Unregister();
    }

    public override void OnEnabled()
    {
        if (!HearsWhileHidden) Heard?.Register();
    }

    public override void OnDisabled()
    {
        if (!HearsWhileHidden) Heard?.Unregister();
    }
}
