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

/// <summary>Runs the frames of the program. Everything in the engine but the log may only be used on the thread of this loop.</summary>
public static class Loop
{
    /// <summary>Longest step of game time in a frame, in seconds, so that nothing leaps after a stall.</summary>
    const float LongestStep = 1f / 3;

    static IBackEnd backEnd = null!;
    static readonly InputFrame input = new();
    static readonly FramePicture picture = new();
    static readonly SoundFrame sounds = new();

    public static event Action<bool>? Focused;
    public static event Action<bool>? Paused;

    /// <summary>Raised when the program ends: the last moment to store something in <see cref="Preferences"/>.</summary>
    public static event Action? Ending;

    public static IBackEnd BackEnd => backEnd;
    public static FramePicture Picture => picture;

    /// <summary>True in tests: the steps of game time are then never shortened.</summary>
    internal static bool StepsAreWhole { get; set; }

    /// <summary>Starts the engine with an empty scene. Everything of an earlier run is forgotten.</summary>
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

    /// <summary>Runs one frame. <paramref name="realSeconds"/> have passed since the last one.</summary>
    public static void Frame(float realSeconds)
    {
        // Changes since the last frame come first: time, requested scenes, answers from the network, input.
        Clock.Step(realSeconds, StepsAreWhole ? float.MaxValue : LongestStep);
        SceneChange.LoadAsked();
        WebRequest.TakeEnded();
        ReadInput();
        Canvases.Fit();
        Pointers.Step();

        // All objects act before any of them is animated.
        FrameHooks.RunFirst();
        FrameHooks.RunFrame();
        DelayedCalls.RunDue();
        Routines.RunDue();

        // Animations move the objects, and late hooks follow the movement, such as those of cameras.
        Tween.StepAll();
        Mover.StepAll();
        Particles.StepAll();
        FrameHooks.RunFirst();
        FrameHooks.RunLate();
        Destroyable.EndMarked();

        // At the end of the frame its widgets are laid out, its picture is drawn and its sounds are played.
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
        Preferences.Save();
    }

    /// <summary>Draws the scene as it is now. Each frame does so, and also code that needs a picture at once.</summary>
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
