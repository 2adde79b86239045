namespace DravGame;

/// <summary>Shows the entrance screen, and first the logo of the channel through which the client came.</summary>
public sealed class ProcStart() : Proc(E_ProcType.PROC_START)
{
    public override void Begin()
    {
        MDebug.Log("ProcStart:" + Clock.RealTime);
        CommonPoolManager.Instance.Init();
        LoginController.OpenLoginUI(true);
    }

    public override void Process()
    {
        if (SplashAnimation.IsOver) MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_UPDATE);
    }
}

/// <summary>In the place of an update, for clients that have none.</summary>
public sealed class ProcNoUpdate() : Proc(E_ProcType.PROC_NOUPDATE)
{
    public override void Begin()
    {
        LoginController.Screen?.RefreshTxtVersion();
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_INITIALIZE);
        MessageManager.DispatchMessage(MessageLocal.ServerListUpdate);
    }
}
