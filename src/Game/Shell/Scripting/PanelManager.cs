using System;
using System.Collections.Generic;
using DravGame;
using Engine.Ui;
using Engine.Visuals;
using Pellmar;

namespace Kessbar;

/// <summary>
/// What panels made by scripts need beside the client's own panel manager: questions with answers, the room, and heroes on
/// dialogs. It knows panels by their short names ("RoomMatch").
/// </summary>
public sealed partial class PanelManager : Manager
{
    const string RoomMatch = "RoomMatch", Popup = "Prefabs/UI/PopupPanel";

    /// <summary>What the answers to open questions do, in the order in which these were asked.</summary>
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

    /// <summary>An answer counts once. It may ask the next question.</summary>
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
            panel.Object.Destroy();
            panelList.Remove(name);
        }
        MDebug.Log("ClosePanel::>> " + name);
        SetMainUIShow(true);
    }

    public void CloseRoomPanel() => panelList.Clear();
    public bool IExistPanel(string name) => panelList.Contains(name);

    /// <summary>The HUD is there while nobody hides it, unless it is forced.</summary>
    public void SetMainUIVisible(bool isVisible, bool isForced)
    {
        if (isForced) SetMainUIShow(isVisible);
        else if (!isVisible && hidCount++ == 0) SetMainUIShow(false);
        else if (isVisible && hidCount-- == 1) SetMainUIShow(true);
    }

    public void ResetHideCount() => hidCount = 0;

    /// <summary>Whether the HUD takes hits; it is seen all the same.</summary>
    public void SetMainUIShow(bool isShown)
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is not { } hud) return;
        if (hud.Object.Get<Canvas>() is { } canvas) canvas.TakesHits = isShown;
        hud.Placement.SetLayer(isShown ? LayerManager.ID.UI : LayerManager.ID.Default);
    }

    /// <summary>The players' room, in the place of all other screens. Its own component fills it.</summary>
    public void CreateRoomMatchPanel()
    {
        DravUIManager.Instance.CloseScreens();
        if (Create(AppConst.UIPerfabName + RoomMatch + "Panel", RoomMatch + "Panel") is not { } room) return;
        if (!panelList.Contains(RoomMatch)) panelList.Add(RoomMatch);
        room.Below<UIRoomMatchPanel>()?.OnEnterRoom();
    }

    /// <summary>A text with a key to put it away.</summary>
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
