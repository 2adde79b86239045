using System;
using Engine.Sounds;
using Engine.Ui;
using Wendar;

namespace DravGame;

/// <summary>
/// A panel of the HUD. It reads the match, hears of it while it exists, and changes it only by the commands that
/// <see cref="MainUI.SendOutboundFrame(OutboundCommand)"/> sends.
/// </summary>
public abstract class BattlePanel : SceneComponent
{
    protected static MainUI? Hud => DravUIManager.Instance.m_BattleMainUI.Live();
    protected static BattleEngine? Match => BattleEngine.Current;

    /// <summary>By somebody who does not play, now or from a recording: lists and keys of his own lie over the field.</summary>
    protected static bool IsWatched => Match is { Type: LevelType.Replay or LevelType.Watching };

    /// <summary>The hero whom the player plays or watches.</summary>
    protected static Character? Hero => Match?.GetFocusedCharacter();

    /// <summary>Somebody of another camp, for rehearsals.</summary>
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

    /// <summary>Whole seconds until a fallen hero comes back; below 0 for one who does not.</summary>
    public static int SecondsUntilBack(int playerIndex) => (int)(Match?.GetReviveCount(playerIndex).ToInt ?? -1);

    /// <summary>What it listens to, from its creation until it is destroyed.</summary>
    protected virtual EventHandlers? Heard => null;

    /// <summary>False: it listens only while it is switched on.</summary>
    protected virtual bool HearsWhileHidden => true;

    /// <summary>What may happen to it, one after another, for whoever looks at it alone. Its tests play the same.</summary>
    public virtual Action[] Rehearsal => [];

    public override void OnCreated()
    {
        foreach (var key in Object.AllBelow<KeyButton>()) key.OnClick.Add(static () => SoundPlayer.Once(SoundAdaptor.ClickSoundPath));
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
