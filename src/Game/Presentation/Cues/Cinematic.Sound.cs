using Engine.Sounds;
using Wendar;

namespace DravGame;

// A cue has one sound, which begins with the cue.
public partial class Cinematic
{
    /// <summary>Event of the cue's sound; empty for none.</summary>
    public string SoundEventPath = "";

    /// <summary>Name of a parameter for the cue's sound. Some cues set it, but it is never applied.</summary>
    [NotSaved] public string SoundUserParamName = "";
    [NotSaved] public float SoundUserParamValue;

    /// <summary>Whether the cue's sound depends on the material that the shot has hit.</summary>
    public bool useWallTags;

    /// <summary>Whether the cue's sound depends on how fast the cue's owner turns the aim.</summary>
    public bool useMouseSpeed;

    /// <summary>Whether to play the footstep of the owner's skin instead of <see cref="SoundEventPath"/>.</summary>
    public bool useCharIdxSwitch;

    public bool isLoop, isFollowActor;

    SoundInstance? instance;

    /// <summary>The object on which the cue's sound began; null for a sound at a fixed position.</summary>
    public SceneObject? SoundTarget { get; private set; }

    protected bool IsSounding => instance is { IsPlaying: true };

    void OnStartSoundPlayback()
    {
        if (Lockstep.Instance.State == LockstepState.Reconnect) return;
        if (useCharIdxSwitch)
        {
            if (Info.Owner?.Info?.SkinInfo is { } skin) SoundEventPath = skin.FootStep;
            else MDebug.LogError($"Cue {Name} plays footsteps, but its owner has no skin");
        }
        if (string.IsNullOrEmpty(SoundEventPath)) return;
        SoundTarget = Func.SoundTarget.Live() ?? Info.Owner?.Actor.Live()?.Object;
        SoundInstance sound = SoundTarget is not null
            ? Func.PlaySound(SoundEventPath, SoundTarget, !isLoop)
            : Func.PlaySoundAtPos(SoundEventPath, Info.TargetPos, !isLoop);
        instance = sound;
        if (useWallTags && Info.Result?.HitPhysicsCollider is { } hit && ZolvEnums.WallTagsStr.TryGetValue(hit.Collider.Object.Tag, out var wall))
            sound.SetParameter("WallTags", (float)wall);
        if (Info.Owner is not { } owner) return;
        sound.SetParameter("chargeLevel", owner.SkilAimTimeRatio);
        sound.SetParameter("P1_P3", owner.IsMainChar ? 0 : 1);
    }

    void UpdateSound()
    {
        if (instance is not { IsValid: true } sound || Info.Owner is not { } owner) return;
        if (isFollowActor && owner.Actor.Live() is { } actor) sound.Position = actor.Placement.Position;
        if (useMouseSpeed && owner.IsMainChar) sound.SetParameter("mouseSpeed", owner.Blackboard.GetData<float>(Character.JoystickSpeed) / 100);
    }

    void OnEndSoundStop()
    {
        instance?.Stop(fades: true);
        instance?.Release();
        instance = null;
    }
}
