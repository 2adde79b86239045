using System;
using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>Opens, finds and closes the client's panels.</summary>
public sealed partial class DravUIManager : Singleton<DravUIManager>
{
    /// <summary>The HUD of the match, while there is one.</summary>
    public MainUI? m_BattleMainUI;

    /// <summary>Below it stands everything that panels show.</summary>
    public Placement? UIRoot;

    public void OpenPopupPanelBase(string strName, string strContent, Action? callback = null, int type = 1)
    {
        Util.CallMethod("PopupCtrl", "Awake", []);
        Util.CallMethod("PopupCtrl", "Refresh", [strName, strContent, type]);
    }

    public void SetLoadingPanelActive(bool active) { }
    public void DestroyModelOnLoadUI() { }
}
