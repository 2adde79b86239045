namespace DravGame;

/// <summary>Signs the player in with the account service. The entrance screen starts the next procedure.</summary>
public sealed class ProcSDK() : Proc(E_ProcType.PROC_SDK)
{
    const int Cancelled = -10;

    /// <summary>True when the account service reports a log-in while the player is in the lobby, which means a change of account.</summary>
    static bool IsSwitching => SDK.Instance.GetPlatformId() != "zolv" && SDK.Instance.IsLogin() && MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME;

    static bool SignsInByItself => SDK.Instance.CheckChannel(Deployment.Current.ChannelThatSignsIn);

    public override void Begin()
    {
        // The handlers stay registered, since the account service also reports a change of account in the lobby. Removing them first prevents duplicates.
        SDK.Instance.onLoginFinishEvent -= OnFinish;
        SDK.Instance.onLoginFinishEvent += OnFinish;
        SDK.Instance.onLoginFailedEvent -= OnLoginFail;
        SDK.Instance.onLoginFailedEvent += OnLoginFail;
        if (SignsInByItself)
        {
            SDK.Instance.QueryInfo(out string token, out _, out _);
            if (token != "")
            {
                MDebug.Log("The channel has signed the player in");
                SDK.Instance.FireOnLogin();
                SDK.Instance.SdkLoginType = SDK.LoginType.TYPE_ORBIXSDK_LOGIN;
                return;
            }
        }
        SDK.Instance.StartLogin();
        SDK.Instance.CanLogin = true;
    }

    public void OnFinish() => MessageManager.DispatchMessage(IsSwitching ? MessageLocal.SwitchAccount : MessageLocal.LoginSuccesss);

    public void OnLoginFail(int errCode)
    {
        if (errCode == Cancelled && SignsInByItself) MessageManager.DispatchMessage(MessageLocal.UserCancelAccount);
        else if (IsSwitching) MessageManager.DispatchMessage(MessageLocal.SwitchAccount);
    }
}
