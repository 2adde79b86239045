/*
 * Carries out the whole log-out in one pass of Begin. The connection goes first and listeners are
 * told, then the match, the routines, the player and the data of the modules are cleared, followed
 * by the loaded resources. The switch to the login state comes last, when the old account's data
 * is gone.
 */
using DravGame.Framework;
using DravNet;
using Engine.Content;
using Kessbar;

namespace DravGame;

/// <summary>Releases everything that belongs to the account, and returns to the first scene.</summary>
public sealed class ProcLogout() : Proc(E_ProcType.PROC_LOGOUT)
{
    const string FirstScene = "Update";

    public override void Begin()
    {
        NetManager.EnsureNetManagerDestroyed();
        MessageManager.ExecuteMessage(MessageLocal.GameLogout);
        // A match that is still being loaded does not hear of the log-out.
        Lockstep.Instance.Close();
        MainLoop.Instance?.StopRoutines();
        DravNetworkManager.Instance.SetMainSocketPlayer(null);
        DravNetworkManager.Instance.ReleasePlayerInfo();
        // The modules are singletons that outlive the account. A module that stores data of a
        // player needs a line here, or the next player would find it.
        FriendModule.Instance.Reset();
        MailModule.Instance.Clear();
        TaskModule.Instance.Clear();
        AchievementModule.Instance.Clear();
        BagModule.Instance.m_ContainerAll.Clear();
        ChestModule.Instance.Clear();
        RecruitModule.Instance.Clear();
        RankModule.Instance.ClearOwnPlaces();
        HistoryBattleLogModule.Instance.HistoryLogList.Clear();
        LiveModule.Instance.Reset();
        SettlementSystem.Instance.Reset();
        GuideModule.Instance.TeachingRecord.Clear();
        MiscValues.ClearAll();
        if (LuaHelper.GetPanelManager() is null) MDebug.LogError("LuaHelper.GetPanelManager() == null");
        DravUIManager.Instance.ForgetQuestions();
        DravUIManager.Instance.ReleaseSelf("LoadingPanel");
        SceneLoader.Instance.Live()?.LoadSceneTransitLoading(static () => SceneChange.Request(FirstScene), "");
        if (MainLoop.Instance is null) MDebug.LogError("MainLoop.Instance == null");
        RM.Instance.Clear();
        // From here on GetAssetData returns null until records are added again.
        AssetDataManager.Instance.Clear();
        ABCacheTimer.Instance.Clear();
        SDK.Instance.OnLogout();
        Clock.Scale = 1;
        GameStateRoot.Instance.GotoState(GameStateRoot.LoginState);
    }
}
