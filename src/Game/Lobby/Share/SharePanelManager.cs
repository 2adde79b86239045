using System;
using System.Collections.Generic;
using Engine.Ui;
using Engine.Visuals;
using Kessbar;
using Wendar;

namespace DravGame;

/// <summary>The kinds of cards that players can share.</summary>
public enum SharePanelType
{
    Common, Chicken, IO, TeamWork, GodOfWar, MVP, Killer, GotNewHero, GotNewSkin, UnlockAchievement, Others, ArtBG, ResultData, LeaderBoard, FinishedSharing,
}

[Saved]
public sealed class SharePanel
{
    public SharePanelType type;
    public SceneObject panel = null!;
}

/// <summary>A player as shown on a card that can be shared.</summary>
public sealed record SharePlayerInfo(string ID, Sprite? icon, int killedNumber);

/// <summary>Holds the cards that players share, and fills them in. Created once and kept across scenes.</summary>
public sealed partial class SharePanelManager : SceneComponent
{
    const string Row = "PlayerInfo_";

    public static SharePanelManager? instance { get; private set; }

    public SharePanel[] allPanels = [];

    /// <summary>Cards to share on which the list of players is shown.</summary>
    public SceneObject[] needShowPlayerInfoPanels = [];

    /// <summary>Kinds of cards to share that have a picture in the background.</summary>
    public SharePanelType[] needShowArtImageBGPanels = [];

    public SceneObject sharePlatformPanel = null!, shareFinishedPanel = null!, playerInfosPanel = null!;

    static SharePanelManager() => Framework.StaticState.OnReset(static () => instance = null);

    public bool sharePlatform_Visible
    {
        get => sharePlatformPanel.Active;
        set => sharePlatformPanel.Active = value;
    }

    public bool shareFinished_Visible
    {
        get => shareFinishedPanel.Active;
        set => shareFinishedPanel.Active = value;
    }

    public override void OnCreated()
    {
        if (instance.Live() is not null)
        {
            Object.Destroy();
            return;
        }
        instance = this;
        Object.KeptAcrossScenes = true;
        SoundAdaptor.LetKeysClick(Object);
        CloseAllPanels(true);
    }

    /// <summary>Shows a card that the player can share, in the frame that is the same for all such cards.</summary>
    public void SwitchToPanel(SharePanelType type)
    {
        CloseAllPanels(true);
        SceneObject? card = GetPanel(type)?.panel;
        Show(type);
        Show(SharePanelType.Common);
        playerInfosPanel.Active = card is not null && needShowPlayerInfoPanels.Contains(card);
        if (needShowArtImageBGPanels.Contains(type)) Show(SharePanelType.ArtBG);
    }

    public void CloseAllPanels(bool includeSharePlatformAndShareFinished)
    {
        foreach (SharePanel card in allPanels)
            if (includeSharePlatformAndShareFinished || card.panel != shareFinishedPanel && card.panel != sharePlatformPanel) card.panel.Active = false;
        if (!includeSharePlatformAndShareFinished) return;
        (sharePlatform_Visible, shareFinished_Visible) = (false, false);
        playerInfosPanel.Active = false;
    }

    public void OnClickClosePlatform() => Util.CallMethod(ShareSystem.Panel, "Close", []);
    public void OnClickSharePlatform(int platform) => ShareSystem.Instance.OnClickShareButton((PlatformType)platform);

    /// <summary>Shows each player in the row of the card with the same index and hides the other rows.</summary>
    public void SetPlayerInfos(SharePlayerInfo[] infos)
    {
        if (infos.Length == 0) return;
        for (int i = 0; i < playerInfosPanel.Placement.Children.Count; i++)
        {
            if (playerInfosPanel.Placement.Find(Row + i)?.Object is not { } row) continue;
            row.Active = i < infos.Length;
            if (row.Active) Write(row, ("Icon", infos[i].icon), ("ID", infos[i].ID), ("KilledNumber", infos[i].killedNumber));
        }
    }

    /// <summary>Does nothing. Scripts call it.</summary>
    public void testFucntion(List<SharePlayerInfo> playerList) { }

    SharePanel? GetPanel(SharePanelType type) => Array.Find(allPanels, card => card.type == type);

    void Show(SharePanelType type)
    {
        if (GetPanel(type) is { } card) card.panel.Active = true;
    }

    /// <summary>
    /// Fills in parts of a card. Each part is given by its path below the card, with its new value: a text, a number, a picture (null for none), or whether the
    /// part is visible.
    /// </summary>
    void Write(SharePanelType type, params ReadOnlySpan<(string Path, object? Value)> parts)
    {
        if (GetPanel(type) is { } card) Write(card.panel, parts);
    }

    static void Write(SceneObject card, params ReadOnlySpan<(string Path, object? Value)> parts)
    {
        foreach (var (path, value) in parts)
        {
            if (card.Placement.Find(path)?.Object is not { } part) continue;
            if (value is bool isSeen) part.Active = isSeen;
            else if (value is null or Sprite && part.Get<Image>() is { } image) (image.Override, image.Draws) = ((Sprite?)value, value is not null);
            else if (part.Get<Text>() is { } text) text.Content = FormattableString.Invariant($"{value}");
        }
    }
}
