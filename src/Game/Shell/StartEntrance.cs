using System;
using System.Globalization;
using DravGame.Framework;
using DravGame.UI;
using DravNet;
using Engine.Content;
using Engine.Platform;

namespace DravGame;

/// <summary>Stands in the first scene and makes what lives for the whole run. After a log-out it finds that in place.</summary>
public sealed partial class StartEntrance : SceneComponent
{
    const string FirstStart = "FirstStartGameTime";

    /// <summary>Goes away at the start; for measuring by hand.</summary>
    public SceneObject? ProfilerObject;

    static bool m_bCrashReporterInit;

    static StartEntrance() => StaticState.OnReset(static () => (FirstProcedure, m_bCrashReporterInit) = (E_ProcType.PROC_START, false));

    /// <summary>Whoever wants to go straight into a match leaves the entrance out.</summary>
    public static E_ProcType FirstProcedure { get; set; }

    /// <summary>Opens the client as if somebody had signed in, without entrance and lobby: for single matches, tests and measurements.</summary>
    /// <param name="frame">Runs a frame, in which the first scene is loaded.</param>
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

    /// <summary>Once a run: a log-out leads here again.</summary>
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
