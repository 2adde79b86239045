using System;
using System.Collections.Generic;
using DravGame;
using Engine.Ui;
using Engine.Visuals;
using Pellmar;

namespace Kessbar;

/// <summary>
/// Panel services for scripts that the client's own panel manager lacks: popups with callbacks, the panel of the room in which players prepare a match, and
/// hero models on dialogs. Panels are identified by short names such as "RoomMatch".
/// </summary>
public sealed partial class PanelManager : Manager
{
    const string RoomMatch = "RoomMatch", Popup = "Prefabs/UI/PopupPanel";

    /// <summary>Callbacks for the answers to open popups, in the order in which these were opened.</summary>
    [NotSaved] public List<Action?> onAction = [];

    [NotSaved] public Action? onCallBack;

    readonly List<string> panelList = [];
    int hidCount;

    public int actionCount => onAction.Count;
    public Placement? Parent => DravUIManager.Instance.UIRoot;

    public void ExeCuteCallBack()
    {
        onCallBack?.Invoke();
        onAction.Clear();
    }

    /// <summary>Runs the callback for an answer to a popup, once. It is removed first, since it may open the next popup.</summary>
    public void ExeCuteCallBack(int index)
    {
        if (index < 0 || index >= onAction.Count) return;
        Action? answer = onAction[index];
        onAction.RemoveAt(index);
        answer?.Invoke();
    }

    public void ClearCallBack() => onAction.Clear();

    public void ClosePanel(string name)
    {
        if (panelList.Contains(name) && Parent?.Find(name + "Panel") is { } panel)
        {
            // The panel is destroyed at the end of the frame. It must not handle messages that arrive until then.
            panel.Object.Active = false;
            panel.Object.Destroy();
            panelList.Remove(name);
        }
        MDebug.Log("ClosePanel::>> " + name);
        SetMainUIShow(true);
    }

    public void CloseRoomPanel() => panelList.Clear();
    public bool IExistPanel(string name) => panelList.Contains(name);

    /// <summary>Shows or hides the HUD. Calls are counted, so it reappears only after as many calls to show; forced calls are not counted.</summary>
    public void SetMainUIVisible(bool isVisible, bool isForced)
    {
        if (isForced) SetMainUIShow(isVisible);
        else if (!isVisible && hidCount++ == 0) SetMainUIShow(false);
        else if (isVisible && hidCount-- == 1) SetMainUIShow(true);
    }

    public void ResetHideCount() => hidCount = 0;

    /// <summary>Sets whether the HUD reacts to the pointer. It stays visible.</summary>
    public void SetMainUIShow(bool isShown)
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is not { } hud) return;
        if (hud.Object.Get<Canvas>() is { } canvas) canvas.TakesHits = isShown;
        hud.Placement.SetLayer(isShown ? LayerManager.ID.UI : LayerManager.ID.Default);
    }

    /// <summary>Opens the panel of the room in which players prepare a match, and closes all other screens.</summary>
    public void CreateRoomMatchPanel()
    {
        DravUIManager.Instance.CloseScreens();
        UIRoomMatchPanel.KeepMap();
        if (Create(AppConst.UIPerfabName + RoomMatch + "Panel", RoomMatch + "Panel") is not { } room) return;
        if (!panelList.Contains(RoomMatch)) panelList.Add(RoomMatch);
        room.Below<UIRoomMatchPanel>()?.OnEnterRoom();
    }

    /// <summary>Opens a popup with a text and a button that closes it.</summary>
    public void CreatePopupPanel(string content)
    {
        if (Create(Popup, Popup) is not { } popup)
        {
            MDebug.LogError("kPrefab == null" + Popup);
            return;
        }
        if (popup.Placement.Find("Canvas")?.Object.Get<Canvas>() is { } canvas) canvas.Camera = Parent?.Object.Get<CameraView>();
        DravUIUtility.SetText(popup.Placement.Find("Canvas/Text_Content")?.Object, content);
        if (popup.Placement.Find("Canvas/Button_OK") is not { } key || key.Object.Get<Button>() is not { } button) return;
        button.OnClick.Add(() => DestroyPopupPanel(popup));
        key.LocalPosition = key.LocalPosition with { X = 0 };
        if (popup.Placement.Find("Canvas/Button_Cancel") is { } cancel) cancel.Object.Active = false;
    }

    public void DestroyPopupPanel(SceneObject obj) => obj.Destroy();

    SceneObject? Create(string template, string name)
    {
        if (AppFacade.Instance.GetManager<ResourceManager>("ResourceManager")?.LoadAsset(template) is not SceneObject found) return null;
        SceneObject panel = SceneObject.Copy(found, Parent);
        panel.Name = name;
        panel.Layer = LayerManager.ID.Default;
        panel.Placement.LocalScale = Vec3.One;
        panel.Placement.LocalPosition = Vec3.Zero;
        return panel;
    }
}
