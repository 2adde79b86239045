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

    public static IBackEnd BackEnd => backEnd;
    public static FramePicture Picture => picture;

    /// <summary>Tests step as far as they ask.</summary>
    internal static bool StepsAreWhole { get; set; }

    /// <summary>Forgets all earlier state: of the scene, its content and every service.</summary>
    public static void Begin(IBackEnd backEnd, string contentFolder)
    {
        Loop.backEnd = backEnd;
        Focused = null;
        Paused = null;
        StepsAreWhole = false;
        Destroyable.Reset();
        Dormancy.Reset();
        Clock.Reset();
        World.Reset();
        FrameHooks.Reset();
        Routines.Reset();
        DelayedCalls.Reset();
        Rays.Reset();
        Particles.ForgetParticles();
        Drawable.ForgetAll();
        CameraView.ForgetAll();
        ImageWork.Reset();
        HandOver.Reset();
        ShaderValues.Global.Clear();
        Daylight.Clear();
        Quality.Reset();
        Material.MoreShaders = backEnd.Shaders;
        Screen.Reset(backEnd.Facts.ScreenWidth, backEnd.Facts.ScreenHeight);
        Store.Reset(contentFolder);
        SceneChange.Reset();
        SoundPlayer.Reset(backEnd.IsHeard);
        Controls.Reset();
        Layouts.Reset();
        Pointers.Reset();
        WebRequest.Reset();
        VisualKinds.Register();
        UiElements.Register();
        MotionKinds.Register();
        Tween.Reset();
        Mover.ForgetAll();
        NativeClasses.Reset();
        Preferences.Reset(backEnd.Facts.SavedFolder);
    }

    public static void Frame(float realSeconds)
    {
        Clock.Step(realSeconds, StepsAreWhole ? float.MaxValue : LongestStep);
        SceneChange.LoadAsked();
        WebRequest.TakeEnded();
        bool hadFocus = input.HasFocus;
        input.Clear();
        backEnd.Read(input);
        Screen.Take(input.Width, input.Height);
        Controls.Take(input);
        if (input.IsClosing || hadFocus && !input.HasFocus) Preferences.Flush();
        if (hadFocus != input.HasFocus)
        {
            Focused.Tell(input.HasFocus);
            Paused.Tell(!input.HasFocus);
        }
        Canvases.Fit();
        Pointers.Step();
        FrameHooks.RunFirst();
        FrameHooks.RunFrame();
        DelayedCalls.RunDue();
        Routines.RunDue();
        Tween.StepAll();
        Mover.StepAll();
        Particles.StepAll();
        FrameHooks.RunFirst();
        FrameHooks.RunLate();
        Destroyable.EndMarked();
        Canvases.Fit();
        HandOver.Fill(picture);
        backEnd.Draw(picture);
        SoundPlayer.Fill(sounds);
        backEnd.Play(sounds);
        Routines.RunFrameEnd();
    }
}
