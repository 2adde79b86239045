using System.Collections.Generic;
using Engine.Motion;
using Engine.Sounds;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

// Steps of lessons that change what is seen and heard of the scene.

static class LessonSound
{
    public static void Play(string path)
    {
        if (path != "") SoundPlayer.Once(path);
    }
}

/// <summary>Shows or hides objects of the scene.</summary>
public class PerfabShowActionNode : ConditionActionNode
{
    public List<SceneObject?> Prefabs = [];
    public bool IsShow;

    /// <summary>Seconds before the objects of the scene are shown or hidden.</summary>
    public float DelaySec;

    /// <summary>Whether to hide the objects from the start of the match until the lesson reaches this step.</summary>
    public bool HideInAwake;

    public override void OnCreated()
    {
        if (HideInAwake) Switch(false);
    }

    public override bool Tick(VFixedPoint dt)
    {
        if (IsWaiting(ref DelaySec, dt)) return false;
        Switch(IsShow);
        return true;
    }

    void Switch(bool isOn)
    {
        foreach (SceneObject? thing in Prefabs)
            if (thing.Live() is { } part) TeachingEffectHideLogic.Switch(part, isOn);
    }
}

public sealed class PerfabShowWithImageInitActionNode : PerfabShowActionNode
{
    public List<Image?> UIimages = [];

    /// <summary>Pictures that the lesson sets on <see cref="UIimages"/>, one for each.</summary>
    public List<Sprite?> Images = [];

    public override bool Tick(VFixedPoint dt)
    {
        if (!base.Tick(dt)) return false;
        for (int i = 0; i < UIimages.Count && i < Images.Count; i++)
            if (UIimages[i].Live() is { } image) image.Sprite = Images[i];
        return true;
    }
}

/// <summary>Shows or hides objects of the scene and sets texts on them, as on a sign.</summary>
public sealed class PerfabShowWithTextInitActionNode : PerfabShowActionNode
{
    public List<LText?> Texts = [];

    /// <summary>Ids of the texts that the lesson sets on <see cref="Texts"/>, one for each.</summary>
    public List<string> StringIDs = [];

    /// <summary>What the texts on the objects say, as a note for authors of lessons. Not shown in the game.</summary>
    public List<string> Content = [];

    public string SoundEvent = "";

    public override bool Tick(VFixedPoint dt)
    {
        if (!base.Tick(dt)) return false;
        LessonSound.Play(SoundEvent);
        for (int i = 0; i < Texts.Count && i < StringIDs.Count; i++) Texts[i].Live()?.TryParse(StringIDs[i]);
        return true;
    }
}

public sealed class PlaySoundActionNode : InstantActionNode
{
    public string[] sndPaths = [];

    public override void OnEnter()
    {
        foreach (string path in sndPaths) LessonSound.Play(path);
    }
}

/// <summary>Shakes the camera, and may make the device vibrate.</summary>
public sealed class CameraShake : ConditionActionNode
{
    /// <summary>Seconds for which the camera shakes.</summary>
    public float duration = 2;

    /// <summary>Amplitude of the camera's shake, in units.</summary>
    public float amplitude = 5;

    /// <summary>Oscillations of the camera per second.</summary>
    public float frequency = 20;

    public Vec3 direction = new(-1, 0, 0);
    public bool turnOnPhoneVibrate;

    /// <summary>Seconds between two vibrations of the device.</summary>
    public float perSecond = 0.4f;

    public CmtFunction.eTapticType power;

    Timer? timer;
    float nextVibrateTime;

    public override void OnEnter()
    {
        Vec3 along = direction.Normalized;
        timer = new ShakeTimer(0, duration, amplitude, frequency, 0, offset => CameraController.Instance?.SetPosOffset(along * offset));
        CameraController.Instance?.AddTimer(CameraController.TaskType.Shake, 0, timer);
    }

    public override bool Tick(VFixedPoint dt)
    {
        if (turnOnPhoneVibrate && Clock.RealTime > nextVibrateTime)
        {
            if (GameSetting.Instance is { ITapicSupport: > 0 }) CmtFunction.Taptic(power);
            else CmtFunction.Pulse();
            nextVibrateTime = Clock.RealTime + perSecond;
        }
        return timer?.IsFinish() != false || CameraController.Instance is null;
    }
}

/// <summary>Shows or hides the fog of war, at this step or at the start of the match.</summary>
public sealed class FogOfWarVisibleActionNode : ConditionActionNode
{
    const float LookInterval = 0.1f;

    public bool show = true, setInGameStart;

    DelayedCall? atStart;

    /// <summary>Shows or hides the fog of war at the start of the match. Tries again until the fog exists, since it is created after the scene.</summary>
    public override void OnCreated()
    {
        if (setInGameStart) atStart = Later(0, Switch, LookInterval);
    }

    /// <summary>Begins at once: a trigger on the object is for the other steps there.</summary>
    public override bool CheckCondition() => true;

    public override bool Tick(VFixedPoint dt)
    {
        if (!setInGameStart) Switch();
        return true;
    }

    void Switch()
    {
        if (FOWSystem.instance.Live()?.DisplayQuad.Live() is not { } fog) return;
        fog.Active = show;
        atStart?.Cancel();
    }
}

/// <summary>Shows the scene through another camera for a while.</summary>
public sealed class SwitchCameraActionNode : ConditionActionNode
{
    public string targetCameraName = "", returnCameraName = "Main Camera";

    /// <summary>Seconds for which the lesson shows the scene through the other camera.</summary>
    public float duration = 1;

    /// <summary>Whether the lesson waits until the usual camera is back.</summary>
    public bool blockOtherActions;

    SceneObject? targetCamera, returnCamera;

    bool IsOther => targetCameraName != "" && targetCamera.Live() is not null && targetCamera != returnCamera;

    public override void OnCreated()
    {
        if (targetCameraName != "") targetCamera = World.Find(targetCameraName);
    }

    public override bool Tick(VFixedPoint dt)
    {
        if (returnCamera is null)
        {
            returnCamera = World.Find(returnCameraName);
            return returnCamera is null;
        }
        if (!IsOther) return true;
        targetCamera!.Active = true;
        returnCamera.Active = false;
        if (blockOtherActions)
        {
            if (IsWaiting(ref duration, dt)) return false;
            SwitchBack();
        }
        else Later(duration, SwitchBack);
        return true;
    }

    public void SwitchBack()
    {
        if (!IsOther) return;
        targetCamera!.Active = false;
        if (returnCamera.Live() is not { Active: false } camera) return;
        camera.Active = true;
        CameraController.UpdateMainCamera();
    }
}

/// <summary>Starts animations of objects in the scene, each after its own delay.</summary>
public sealed class SetAnimatorTriggerActionNode : ConditionActionNode
{
    [Saved]
    public sealed class AnimatorTriggerObject
    {
        public string objectName = "", triggerName = "";

        /// <summary>Seconds before the animation of the object starts.</summary>
        public float delay;

        internal bool played;
    }

    public AnimatorTriggerObject[] objects = [];
    public string sndPath = "";

    public override void OnEnter() => LessonSound.Play(sndPath);

    public override bool Tick(VFixedPoint dt)
    {
        bool isDone = true;
        foreach (AnimatorTriggerObject thing in objects)
        {
            if (thing.played || thing.objectName == "" || thing.triggerName == "") continue;
            thing.delay -= dt.ToFloat;
            if (thing.delay > 0)
            {
                isDone = false;
                continue;
            }
            thing.played = true;
            World.Find(thing.objectName)?.Get<StateAnimator>()?.SetTrigger(StateAnimator.Hash(thing.triggerName));
        }
        return isDone;
    }
}

/// <summary>Moves an object of the scene to the position of another one.</summary>
public sealed class SetGOPositionActionNode : InstantActionNode
{
    public SceneObject? theObject;
    public Placement? targetPosition;

    public override void OnEnter()
    {
        if (theObject.Live() is { } thing && targetPosition.Live() is { } target) thing.Placement.Position = target.Position;
    }
}

/// <summary>Shows or hides the figures of all characters.</summary>
public sealed class SetPlayerVisibleActionNode : ConditionActionNode
{
    public bool visible = true;

    /// <summary>Seconds before the figures of the characters are shown or hidden.</summary>
    public float delay;

    public override bool Tick(VFixedPoint dt)
    {
        if (IsWaiting(ref delay, dt)) return false;
        foreach (FigureView figure in World.Find(GameConst.RootNodeActor)?.AllBelow<FigureView>() ?? []) figure.IsEnabled = visible;
        return true;
    }
}
