namespace DravGame;

/// <summary>Opens the entrance screen, and waits until the logo of the distribution channel has been shown.</summary>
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

/// <summary>Takes the place of <see cref="ProcUpdate"/> in clients that do not update their content.</summary>
public sealed class ProcNoUpdate() : Proc(E_ProcType.PROC_NOUPDATE)
{
    public override void Begin()
    {
        LoginController.Screen?.RefreshTxtVersion();
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_INITIALIZE);
        MessageManager.DispatchMessage(MessageLocal.ServerListUpdate);
    }
}
