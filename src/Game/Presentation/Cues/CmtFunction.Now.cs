using Engine.Sounds;
using Engine.Visuals;

namespace DravGame;

// Actions of a cue that take effect at once, and questions about the cue's owner.
public sealed partial class CmtFunction
{
    SoundInstance? instance;

    public void SetEnable(SceneObject? target, bool isEnabled)
    {
        if (target.Live() is not { } piece)
        {
            MDebug.LogError("SetEnable _kTarget == null!" + cmt?.Name);
            return;
        }
        if (!isEnabled) setEnables.Add(piece);
        piece.Active = isEnabled;
    }

    public void Show(SceneObject? piece, Vec3 position, Vec3 direction)
    {
        if (piece.Live() is not { } shown)
        {
            MDebug.LogError("Show _kObject == null " + cmt?.Name);
            return;
        }
        shown.Placement.Position = position;
        shown.Placement.Forward = direction;
        if (shown.Active) return;
        shown.Active = true;
        PlayAll(shown);
    }

    /// <summary>Restarts all particles of an object and its children.</summary>
    public void PlayAll(SceneObject parent)
    {
        if (parent.Get<Particles>() is { } particles)
        {
            particles.Stop(below: false);
            particles.Rewind(below: false);
            particles.Clear(below: false);
            particles.Play(below: false);
        }
        for (int i = 0; i < parent.Placement.Children.Count; i++) PlayAll(parent.Placement.Children[i].Object);
    }

    public SoundInstance PlaySound(string eventPath, SceneObject? pos, bool isReleaseImmediately)
    {
        SoundInstance sound = SoundPlayer.Make(eventPath);
        sound.On = pos.Live()?.Placement;
        return Begin(sound, isReleaseImmediately);
    }

    public SoundInstance PlaySoundAtPos(string eventPath, Vec3 pos, bool isReleaseImmediately)
    {
        SoundInstance sound = SoundPlayer.Make(eventPath);
        sound.Position = pos;
        return Begin(sound, isReleaseImmediately);
    }

    public void SetData(string key, object? value) => Board?.SetData(key, value);
    public T? GetData<T>(string key) => Board is { } board ? board.GetData<T>(key) : default;

    public void SetCharactorData(string key, object? value)
    {
        if (Owner is { } owner) owner.Blackboard.SetData(key, value);
        else MDebug.LogError("SetCharactorData null!");
    }

    public T? GetCharactorData<T>(string key)
    {
        if (Owner is { } owner) return owner.Blackboard.GetData<T>(key);
        MDebug.LogError("SetCharactorData null!");
        return default;
    }

    /// <summary>Returns whether the cue's owner is on the viewer's side.</summary>
    public bool IsFocuesedCharCamp()
    {
        if (Owner is { } owner) return owner.IsFocuesedCharCamp();
        MDebug.LogError("IsFocuesedCharCamp failed!");
        return false;
    }

    /// <summary>Returns whether the cue's owner is the player's own character.</summary>
    public bool IsFocuesedChar()
    {
        if (Owner is { } owner) return owner.IsMainChar;
        MDebug.LogError("IsFocuesedChar failed!");
        return false;
    }

    /// <summary>Returns the level of detail of models; 0 is the finest. At 1, the cues of shots leave out their less important parts.</summary>
    public int GetLODLvevel() => Quality.FinestModel;

    SoundInstance Begin(SoundInstance sound, bool isReleased)
    {
        sound.Start();
        if (isReleased) sound.Release();
        return instance = sound;
    }

    void StopSound()
    {
        instance?.Stop(fades: true);
        instance?.Release();
        instance = null;
    }
}
