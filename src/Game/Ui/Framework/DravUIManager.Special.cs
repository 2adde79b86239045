using System;
using System.Collections.Generic;
using DravGame.UI;
using Kessbar;
using Pellmar;

namespace DravGame;

// Shows panels that need special handling: dialogs, tips, the loading screen, and the sign that the client waits for a server.
public sealed partial class DravUIManager
{
    const string Dialog = "DialogPanel", Tips = "SmallPopupPanel", Help = "HelpPanel", Loading = "LoadingPanel",
        NetLoading = "NetLoadingPanel";

    /// <summary>The loading screen between two scenes; null when there is none. Its script sets it through <see cref="DonotDestroyLoadingPanel"/>.</summary>
    public SceneObject? LoadingPanel;

    public bool IsLoading { get; set; }

    /// <summary>Shows a dialog in which a character speaks. A dialog that is already open changes to the new text.</summary>
    /// <param name="createChar">Has no effect.</param>
    public void OpenDialogPanelBase(string title, string text, Action? callback, bool createChar, int characterID)
    {
        if (!IExistPanel(Dialog)) Util.CallMethod("DialogCtrl", "Awake", []);
        LuaHelper.GetPanelManager()?.onAction.Add(callback);
        Util.CallMethod("DialogCtrl", "OnRefreshData", [title, text, characterID]);
        ProcessPanelList();
    }

    public void CloseDialogPanel()
    {
        ClosePanel(Dialog);
        ProcessPanelList();
    }

    public void OpenTips()
    {
        if (!IExistPanel(Tips)) Util.CallMethod("SmallPopupCtrl", "Awake", []);
        Util.CallMethod("SmallPopupCtrl", "Refresh", []);
    }

    public void CloseTips() => GetPanel(Tips)?.Destroy();
    public void CloseHelpPanel() => GetPanel(Help)?.Destroy();
    public void OpenFinishPanel() => Util.CallMethod("FinishCtrl", "Awake", []);
    public void OpenMVPPanel() => Util.CallMethod("ShowMVPCtrl", "Awake", []);

    public void SetLoadingPanelActive(bool active)
    {
        if (LoadingPanel.Live() is not { } panel)
        {
            if (active) Util.CallMethod("LoadingCtrl", "Awake", []);
        }
        else if (!active)
        {
            Util.CallMethod("LoadingCtrl", "Close", []);
            panel.Destroy();
        }
        IsLoading = active;
        MessageManager.DispatchMessage(MessageLocal.LoadingStatusChange, active);
    }

    /// <summary>Keeps the loading screen open across a change of scene.</summary>
    public void DonotDestroyLoadingPanel()
    {
        if (LoadingPanel.Live() is not null || GetPanel(Loading) is not { } panel) return;
        LoadingPanel = panel;
        panel.Placement.SetParent(null);
        panel.KeptAcrossScenes = true;
    }

    /// <summary>Shows the sign that the client waits for a server. It closes by itself.</summary>
    public void OpenNetLoadingPanel()
    {
        if (UIRoot?.Find(NetLoading) is not null) return;
        if (TemplateHelper.RMResourcesLoad<SceneObject>($"{Folder}{NetLoading}.prefab") is { } template) Place(template, NetLoading);
    }

    public void CloseNetLoadingPanel() => GetPanel(NetLoading)?.Destroy();

    /// <summary>Shows the object <paramref name="self"/> only while none of <paramref name="objects"/> is visible.</summary>
    public void CreateDynamicVisibleManagement(SceneObject? self, IReadOnlyList<SceneObject?> objects)
    {
        if (self.Live() is null)
        {
            MDebug.LogError("create dynamic visible management, self is null");
            return;
        }
        var shown = new bool[objects.Count];
        for (int i = 0; i < shown.Length; i++)
        {
            int place = i;
            if (objects[i].Live()?.Below<IVisibleChangedEvent>() is not { } watched) continue;
            watched.OnVisibleChanged.Add(isVisible =>
            {
                shown[place] = isVisible;
                self!.Active = !shown.Contains(true);
            });
        }
    }

    /// <summary>Sets the canvas order of open panels. The match HUD takes no input while a panel is open.</summary>
    void ProcessPanelList()
    {
        foreach (LuaBehaviour panel in m_panels)
            if (panel.Live()?.m_canvas is { } canvas) canvas.Order = OrderOf(panel);
        LuaHelper.GetPanelManager()?.SetMainUIShow(m_panels.Count == 0);
    }

    internal static int OrderOf(LuaBehaviour panel) => panel.m_group + LowestOrder;
}
