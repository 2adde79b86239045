using Engine.Platform;
using Engine.Running;

namespace DravGame;

// Shakes of the camera and of models, and vibrations of the player's device.
public sealed partial class CmtFunction
{
    public enum eTapticType { ETT_LIGHT = 0, ETT_MEDIUM = 1, ETT_HEAVY = 2, ETT_SUCCESS = 3, ETT_WARING = 4, ETT_ERROR = 5, ETT_SELECTION = 6 }

    /// <param name="caster">Only this character's player sees the shake. Null: all players who see the cue.</param>
    public void CameraShake(float triggerTime, float shakeTime, Vec3 direction, float amplitude, float frequency, float acceleration,
        Character? caster)
    {
        Vec3 along = direction.Normalized;
        AddCameraTask(new ShakeTimer(triggerTime, shakeTime, amplitude, frequency, acceleration,
            offset => CameraController.Instance?.SetPosOffset(IsShake(caster) ? along * offset : Vec3.Zero)));
    }

    public void ActorShake(float triggerTime, float shakeTime, Vec3 direction, float amplitude, float frequency, float acceleration,
        CharacterActor? shaken, Character? caster)
    {
        if (shaken.Live() is not { } actor)
        {
            MDebug.LogError("Error!");
            return;
        }
        Vec3 along = direction.Normalized;
        actor.AddTimer(new ShakeTimer(triggerTime, shakeTime, amplitude, frequency, acceleration, offset =>
        {
            if (actor.GetCharacter()?.MoveComp is { } moving) moving.PosOffset = IsShake(caster) ? along * offset : Vec3.Zero;
        }));
    }

    public bool IsShake(Character? caster) => caster is null || caster.IsVisible && caster.IsMainChar;

    public void AddCameraTask(Timer task)
    {
        if (cmt is null) MDebug.LogError("A camera shake was requested by a timeline without a cue");
        else CameraController.Instance?.AddTimer(CameraController.TaskType.Shake, 0, task);
    }

    public void Vibrate(float triggerTime) => Wait(triggerTime, static () => Pulse());

    /// <summary>Makes the device vibrate, if it can. Not in a match that is only watched or being caught up with.</summary>
    public void Tapic(float triggerTime, eTapticType type)
    {
        if (GameSetting.Instance is not { ITapic: > 0, ITapicSupport: > 0 }) return;
        if (Lockstep.Instance.State == LockstepState.Reconnect || BattleEngine.Current?.Type == LevelType.Watching) return;
        Wait(triggerTime, () => Taptic(type));
    }

    public static void Taptic(eTapticType type)
    {
        string? kind = type switch
        {
            eTapticType.ETT_LIGHT => "light impact",
            eTapticType.ETT_MEDIUM => "medium impact",
            eTapticType.ETT_HEAVY => "heavy impact",
            eTapticType.ETT_SUCCESS => "success",
            eTapticType.ETT_WARING => "warning",
            eTapticType.ETT_ERROR => "error",
            eTapticType.ETT_SELECTION => "selection",
            _ => null,
        };
        if (kind is null) MDebug.LogError("不支持的震动类型");
        else Pulse(kind);
    }

    internal static void Pulse(string kind = "vibration") => Loop.BackEnd.Ask(new HostRequest(HostWish.Pulse, kind));
}
