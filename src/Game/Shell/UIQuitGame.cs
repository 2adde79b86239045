using Engine.Input;
using Engine.Platform;
using Engine.Running;
using Kessbar;

namespace DravGame;

/// <summary>Handles the back key in the lobby: closes the topmost panel, or else opens and closes the quit dialog.</summary>
public sealed class UIQuitGame : SceneComponent
{
    const string Controller = "QuitGameCtrl";

    /// <summary>True during a match and while the HUD shows its result. The HUD then handles the back key.</summary>
    static bool IsInBattle => GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState
        || DravUIManager.Instance.m_BattleMainUI.Live() is { Object.ActiveInScene: true };

    public static void QuitGame()
    {
        MDebug.Log("QuitGame");
        Loop.BackEnd.Ask(new HostRequest(HostWish.Quit));
    }

    /// <summary>True when the distribution channel has a quit dialog of its own.</summary>
    public static bool UseChannelQuitDialog() =>
        !SDK.Instance.IsAnyChannelOf(Deployment.Current.ChannelsWithOurQuitDialog)
            && !SDK.Instance.CheckChannel("zendra") && !SDK.Instance.CheckChannel("zolv");

    public override void OnFrame()
    {
        if (!Controls.WasPressed(Key.Back) || IsInBattle) return;
        if (IsStartQuit())
        {
            if (!UseChannelQuitDialog()) Util.CallMethod(Controller, "Close", []);
        }
        else if (!BackKey.Press() && !DravUIManager.Instance.IsLoading) TryQuit();
    }

    public static bool IsStartQuit() => UseChannelQuitDialog()
        ? SDK.Instance.IsShowQuitDialog && !SDK.Instance.IsAnyChannelOf(Deployment.Current.ChannelsWithSilentQuitDialog)
        : Ask("IsStartQuit");

    public static bool IsQuitGame() => Ask("IsQuitGame");

    public static void TryQuit()
    {
        if (UseChannelQuitDialog()) SDK.Instance.ExitGame();
        else Util.CallMethod(Controller, "Awake", []);
    }

    static bool Ask(string question) => Util.CallMethod(Controller, question, []) is [true, ..];
}
