using System;
using System.Globalization;
using DravGame.Framework;
using DravGame.UI;
using DravNet;
using Engine.Content;
using Engine.Platform;

namespace DravGame;

/// <summary>Component of the first scene: creates the objects that live for the whole run, unless they exist from before a log-out.</summary>
public sealed partial class StartEntrance : SceneComponent
{
    const string FirstStart = "FirstStartGameTime";

    /// <summary>Object for manual profiling, deactivated at the start.</summary>
    public SceneObject? ProfilerObject;

    static bool m_bCrashReporterInit;

    static StartEntrance() => StaticState.OnReset(static () => (FirstProcedure, m_bCrashReporterInit) = (E_ProcType.PROC_START, false));

    /// <summary>Procedure with which the client starts. Set another one to skip the entrance screen.</summary>
    public static E_ProcType FirstProcedure { get; set; }

    /// <summary>Starts the client without sign-in, entrance screen and lobby: for single matches, tests and benchmarks.</summary>
    /// <param name="frame">Runs one frame, in which the first scene is loaded.</param>
    public static void OpenWithoutSignIn(Action frame)
    {
        FirstProcedure = E_ProcType.PROC_INITIALIZE;
        SceneChange.Request("Update");
        frame();
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_GAME);
    }

    public override void OnFirstFrame()
    {
        CrashReporterInit();
        if (ProfilerObject.Live() is { } profiler) profiler.Active = false;
        if (!Preferences.Has(FirstStart))
        {
            Preferences.SetText(FirstStart, DateTime.Now.ToString("yyyy-MM-dd hh:mm:ss", CultureInfo.InvariantCulture));
            SDK.Instance.Report("new_startup", Deployment.Current.TokenOf("new_startup"), [SDK.Instance.GetAndroidID()]);
        }
        if (World.Find("MainLoop") is null) Begin();
        else MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_START);
        GameStateRoot.Instance.GotoState(GameStateRoot.LoginState);
    }

    /// <summary>Starts the crash reporter once per run, since this scene is loaded again after a log-out.</summary>
    public static void CrashReporterInit()
    {
        if (m_bCrashReporterInit) return;
        m_bCrashReporterInit = true;
        CrashReporter.Start();
    }

    static void Begin()
    {
        ProtoUtil.Prepare();
        var loop = new SceneObject("MainLoop") { KeptAcrossScenes = true };
        loop.Add<MainLoop>().FirstProcedure = FirstProcedure;
        loop.Add<UIDragCorrector>();
    }
}
