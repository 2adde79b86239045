/*
 * Keeps what is being shared and where, and drives the share panel, whose logic is in scripts
 * reached through Util.CallMethod. ShowShareTips stores the type, and InitParams the ID that
 * belongs to it. OnClickShareButton then stores the platform, shows the card, and sets two timers:
 * one for the screenshot by ShareInsFunc, one for the return to the platform choice.
 */
using DravGame.Framework;
using Kessbar;
using Ombe;

namespace DravGame;

/// <summary>
/// Callers and scripts exchange these values as plain numbers, so changing the order changes their
/// meaning; add new ones at the end.
/// </summary>
public enum ShareType { TeamBattle, SurvivalBattle, IOBattle, ShareHero, Newskin, MVP, NewHero, Achievement, ThreeBattle, ShareSkin }

/// <summary>
/// A new platform also needs a case in ShareInsFunc.OnShootEnd.
/// </summary>
public enum PlatformType { WeChat, QQ, WeChatZone, QQZone }

/// <summary>Shares results, heroes and skins: shows a card, takes a screenshot and passes it to the account service.</summary>
public sealed class ShareSystem : Singleton<ShareSystem>
{
    internal const string Panel = "ShareCtrl";
    const string Template = "Prefabs/UI/ShareSDKManager";

    /// <summary>Seconds from the click on the share button to the screenshot.</summary>
    const float PictureDelay = 1.5f;

    /// <summary>Seconds from the click on the share button until the choice of platforms is shown again.</summary>
    const float EndDelay = 3;

    public int currentShareType;
    public PlatformType currentSharePlatform;
    /// <summary>
    /// InitParams sets just the one that fits the type; the others keep the values of earlier
    /// shares.
    /// </summary>
    public int heroID, skinID, achievementID;
    public SceneObject? sdk;

    public void ShowShareTips(int shareType)
    {
        currentShareType = shareType;
        // Sharing a match closes the open panels first; for the other types, ThreeBattle included,
        // they stay open.
        if ((ShareType)shareType is ShareType.TeamBattle or ShareType.SurvivalBattle or ShareType.IOBattle or ShareType.MVP)
            DravUIManager.Instance.CloseAllPanel();
        ShowShareTips();
    }

    public void ShowShareTips() => Util.CallMethod(Panel, "ShowShareTips", []);

    public void ShowShareTips(int shareType, int param)
    {
        InitParams(shareType, param);
        ShowShareTips(shareType);
    }

    public void InitParams(int shareType, int param)
    {
        switch ((ShareType)shareType)
        {
            case ShareType.Newskin or ShareType.ShareSkin: skinID = param; break;
            case ShareType.NewHero: heroID = param; break;
            case ShareType.Achievement: achievementID = param; break;
        }
    }

    public void ShareToPlatfrom(PlatformType platformType) => Util.CallMethod(Panel, "Awake", [currentShareType]);
    public void InitSharePanel() => Util.CallMethod(Panel, "Awake", []);

    public void OnClickShareButton(PlatformType platform)
    {
        currentSharePlatform = platform;
        Util.CallMethod(Panel, "ShowPanelByBattleModel", [currentShareType]);
        // Both delays count from the click, so the platform choice returns 1.5 seconds after the
        // screenshot starts, whether or not sharing worked. If PictureDelay reached EndDelay, that
        // choice could appear in the picture.
        After(PictureDelay, ShareSDK);
        After(EndDelay, OpenPlatfromPanel);
    }

    public void OpenPlatfromPanel()
    {
        Util.CallMethod(Panel, "ShowPlatformPanel", []);
        Util.CallMethod(Panel, "FinishShare", []);
    }

    public void ShareSDK() => Sharer?.ShareSDKON();
    public void OnSaveScreenShoot() => ShareInsFunc.SaveScreen();
    public void ScreenShot() => ScreenShotHandler.GetShareScreenShotPath();

    /// <summary>Component that takes the screenshots; created for the first share.</summary>
    ShareInsFunc? Sharer
    {
        get
        {
            // Creates the object again if the earlier copy is no longer live. If the template
            // cannot be loaded, the result is null and ShareSDK does nothing.
            if (sdk.Live() is null && Engine.Content.Store.Load<SceneObject>(Template) is { } template) sdk = SceneObject.Copy(template);
            return sdk.Live()?.Get<ShareInsFunc>();
        }
    }

    static void After(float seconds, _D_Void act) => Ombe.TimerMgr.Instance?.RegistTimer(new TimerEvent(act, 0, 1, seconds));
}
