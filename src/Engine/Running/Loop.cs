using System;
using Engine.Content;
using Engine.Input;
using Engine.Motion;
using Engine.Physics;
using Engine.Platform;
using Engine.Sounds;
using Engine.Ui;
using Engine.Visuals;

namespace Engine.Running;

/// <summary>The frame, step by step. Everything but the log belongs to its thread.</summary>
public static class Loop
{
    /// <summary>What a frame counts at most, so that a stall makes nothing leap.</summary>
    const float LongestStep = 1f / 3;

    static IBackEnd backEnd = null!;
    static readonly InputFrame input = new();
    static readonly FramePicture picture = new();
    static readonly SoundFrame sounds = new();

    public static event Action<bool>? Focused;
    public static event Action<bool>? Paused;

    /// <summary>The program ends: the last moment to keep something in <see cref="Preferences"/>.</summary>
    public static event Action? Ending;

    public static IBackEnd BackEnd => backEnd;
    public static FramePicture Picture => picture;

    /// <summary>For tests: a step is never cut short, however long it is.</summary>
    internal static bool StepsAreWhole { get; set; }

    /// <summary>Starts with an empty scene: everything of an earlier run is forgotten.</summary>
    public static void Begin(IBackEnd backEnd, string contentFolder)
    {
        Loop.backEnd = backEnd;
        Focused = null;
        Paused = null;
        Ending = null;
        StepsAreWhole = false;
        ForgetScene();
        ForgetPicture(backEnd);
        Store.Reset(contentFolder);
        VisualKinds.Register();
        UiElements.Register();
        MotionKinds.Register();
        SoundPlayer.Reset(backEnd.IsHeard);
        WebRequest.Reset();
        NativeClasses.Reset();
        Preferences.Reset(backEnd.Facts.SavedFolder);
    }

    /// <summary>Everything that happens in a frame, in order.</summary>
    public static void Frame(float realSeconds)
    {
        // What has come about since the last one: time, scenes that were asked for, answers from the net, hands.
        Clock.Step(realSeconds, StepsAreWhole ? float.MaxValue : LongestStep);
        SceneChange.LoadAsked();
        WebRequest.TakeEnded();
        ReadInput();
        Canvases.Fit();
        Pointers.Step();

        // First all objects act.
        FrameHooks.RunFirst();
        FrameHooks.RunFrame();
        DelayedCalls.RunDue();
        Routines.RunDue();

        // Everything moves, and then those have their turn who follow what has moved, such as cameras.
        Tween.StepAll();
        Mover.StepAll();
        Particles.StepAll();
        FrameHooks.RunFirst();
        FrameHooks.RunLate();
        Destroyable.EndMarked();

        // Then the result is laid out, drawn and played.
        Canvases.Fit();
        Draw();
        SoundPlayer.Fill(sounds);
        backEnd.Play(sounds);
        Routines.RunFrameEnd();
        Preferences.Step();
    }

    public static void End()
    {
        Ending.CallSafely();
        Preferences.Flush();
    }

    /// <summary>What stands in the scene now. Each frame does it; besides, whoever needs a picture at once.</summary>
    public static void Draw()
    {
        HandOver.Fill(picture);
        backEnd.Draw(picture);
    }

    static void ReadInput()
    {
        bool hadFocus = input.HasFocus;
        input.Clear();
        backEnd.Read(input);
        Screen.Take(input.Width, input.Height);
        Controls.Take(input);
        if (hadFocus && !input.HasFocus) Preferences.Flush();
        if (hadFocus == input.HasFocus) return;
        Focused.CallSafely(input.HasFocus);
        Paused.CallSafely(!input.HasFocus);
    }

    static void ForgetScene()
    {
        Destroyable.Reset();
        Dormancy.Reset();
        Clock.Reset();
        World.Reset();
        FrameHooks.Reset();
        Routines.Reset();
        DelayedCalls.Reset();
        SceneChange.Reset();
        Rays.Reset();
        Tween.Reset();
        Mover.ForgetAll();
        Controls.Reset();
        Pointers.Reset();
        Layouts.Reset();
    }

    static void ForgetPicture(IBackEnd backEnd)
    {
        Particles.ForgetParticles();
        Drawable.ForgetAll();
        CameraView.ForgetAll();
        ImageWork.Reset();
        HandOver.Reset();
        ShaderValues.Global.Clear();
        Daylight.Clear();
        Quality.Reset();
        Material.MoreShaders = backEnd.Shaders;
        Screen.Take(backEnd.Facts.ScreenWidth, backEnd.Facts.ScreenHeight);
    }
}
