using System;
using System.Collections.Generic;
using DravGame.Framework;
using Engine.Sounds;

namespace DravGame;

/// <summary>
/// Shows notices about events of the match, one after another. Each notice stays for a minimum time. After that, the most important notice in the queue
/// replaces it.
/// </summary>
public sealed partial class NoticeManager : SingletonBehaviour<NoticeManager>
{
    /// <summary>Seconds for which a notice of plain text stays at least.</summary>
    const float PlainMin = 0.5f;
    /// <summary>Seconds for which a notice of plain text stays if no other notice waits.</summary>
    const float PlainDefault = 1;

    /// <summary>Waiting notices by priority, the lowest first.</summary>
    readonly List<NoticetInfo> queuedNotices = [];

    /// <summary>Banners for notices that have been created, by template.</summary>
    readonly Dictionary<string, UIBattleNotice?> banners = [];

    /// <summary>Game time at which the current notice disappears, in seconds.</summary>
    float timeExit;
    /// <summary>Game time from which on another notice may replace the current one, in seconds.</summary>
    float timeDequeueValid;

    UIBattleNotice? objectNotice;

    /// <summary>The hero whom the screen follows. Words and colours of the notices are chosen for that hero's side.</summary>
    Character? viewer;

    /// <param name="senderIndex">The player whom the notice is about.</param>
    /// <param name="args">Values for the notice's text. For a kill, the killer and the victim.</param>
    public void AddNotice(int noticeID, int senderIndex, NoticeType type, params object?[] args) =>
        AddNotice(noticeID, senderIndex, type, null, args);

    /// <summary>Adds a notice that is dropped if <paramref name="isCurrent"/> returns false before the notice is shown.</summary>
    public void AddNotice(int noticeID, int senderIndex, Func<bool> isCurrent, params object?[] args) =>
        AddNotice(noticeID, senderIndex, NoticeType.Common, isCurrent, args);

    void AddNotice(int noticeID, int senderIndex, NoticeType type, Func<bool>? isCurrent, object?[] args)
    {
        if (TableBattleInfomationScriptable.Get()?.GetData(noticeID) is not { } row)
        {
            MDebug.LogError("Error noticeID : " + noticeID);
            return;
        }
        if (GetInfoCfg(row) is not { } look) return;
        bool isSeen = CheckNoticeVisualScope(senderIndex, look.EffectRec), isHeard = CheckNoticeVisualScope(senderIndex, look.EffectSound);
        if (!isSeen && !isHeard) return;
        if (look.IsMutex) TryRemoveRecentDelayNotice(row.InfoType);
        Enqueue(new NoticetInfo
        {
            ID = row.ID, Priority = look.Priority, SenderIndex = senderIndex, ShowFx = isSeen, ShowSx = isHeard,
            Args = args, type = type, IsCurrent = isCurrent, BirthTime = Clock.GameTime,
        });
    }

    /// <summary>Adds a notice of plain text for the player of this client only.</summary>
    public void AddNotice(eStringTypeEnum type, int id) =>
        Enqueue(new NoticetInfo { ShowFx = true, StringType = type, StringId = id, BirthTime = Clock.GameTime });

    public override void OnFrame()
    {
        if (BattleEngine.Current?.GetFocusedCharacter() is { } now && now != viewer) SeeAs(now);
        if (Clock.GameTime <= timeDequeueValid) return;
        queuedNotices.RemoveAll(static notice => notice.IsCurrent?.Invoke() == false);
        if (queuedNotices.Count > 0)
        {
            HideCurrentNotice();
            if (DequeueNext() is { } next) ShowNotice(next);
        }
        else if (Clock.GameTime > timeExit) HideCurrentNotice();
    }

    /// <summary>Drops all notices when a viewer changes to a hero of another side, who would read that "we" have done what the enemy has done.</summary>
    void SeeAs(Character hero)
    {
        if (viewer?.SameCamp(hero) == false)
        {
            queuedNotices.Clear();
            HideCurrentNotice();
        }
        viewer = hero;
    }

    /// <summary>
    /// Inserts a notice into the queue, which is sorted by priority. Notices of the same priority are not always in the order in which they were added, because
    /// the binary search stops at any of them.
    /// </summary>
    void Enqueue(NoticetInfo notice)
    {
        int low = 0, high = queuedNotices.Count;
        while (low < high)
        {
            int middle = low + (high - 1 - low) / 2, order = queuedNotices[middle].Priority.CompareTo(notice.Priority);
            if (order == 0)
            {
                low = middle;
                break;
            }
            if (order < 0) low = middle + 1;
            else high = middle;
        }
        queuedNotices.Insert(low, notice);
    }

    /// <summary>Removes the most important notice whose delay is over from the queue, and returns it; null if there is none.</summary>
    NoticetInfo? DequeueNext()
    {
        for (int i = queuedNotices.Count - 1; i >= 0; i--)
        {
            NoticetInfo notice = queuedNotices[i];
            if (Clock.GameTime - notice.BirthTime < (GetInfoCfg(notice.ID)?.DelayTime ?? 0)) continue;
            queuedNotices.RemoveAt(i);
            return notice;
        }
        return null;
    }

    /// <summary>Removes a delayed notice of a kind from the queue, because a new notice of that kind replaces it.</summary>
    void TryRemoveRecentDelayNotice(int infoType)
    {
        int found = queuedNotices.FindIndex(notice => TableBattleInfomationScriptable.Get()?.GetData(notice.ID) is { } row && row.InfoType == infoType
            && Clock.GameTime - notice.BirthTime <= GetInfoCfg(row)?.DelayTime);
        if (found >= 0) queuedNotices.RemoveAt(found);
    }

    static bool CheckNoticeVisualScope(int senderIndex, int scope)
    {
        if (BattleEngine.Current is not { RunWithScene: true } engine) return false;
        Character? sender = engine.GetPlayerCharacter(senderIndex), focus = engine.GetFocusedCharacter();
        if (sender is null || focus is null)
        {
            MDebug.LogError($"something error => sender : {sender}, focus : {focus}");
            return false;
        }
        return (NoticeBroadcastType)scope switch
        {
            NoticeBroadcastType.ToAll => true,
            NoticeBroadcastType.ToSameCamp => sender.SameCamp(focus),
            // The view may follow the hero of another player. Notices that are only for that player are not shown here.
            NoticeBroadcastType.ToSelf => sender == focus && engine.Type != LevelType.Watching && focus.PlayerIndex == engine.Info.MyPlayerIndex,
            _ => false,
        };
    }

    void HideCurrentNotice()
    {
        if (objectNotice.Live() is { } shown) shown.Object.Active = false;
    }

    void ShowNotice(NoticetInfo notice)
    {
        TableBattleInfomationInfoConfig? look = GetInfoCfg(notice.ID);
        if (notice.ShowFx)
        {
            if (Banner(look is null ? GameConst.UICommonNotice : GameConst.UIBattleNotice) is { } banner)
            {
                objectNotice = banner;
                banner.Object.Active = true;
                banner.ShowNotice(notice);
            }
            timeExit = Clock.GameTime + (look?.DefTime ?? PlainDefault);
            timeDequeueValid = Clock.GameTime + (look?.MinTime ?? PlainMin);
        }
        if (look is not null && notice.ShowSx) PlaySound(look.SoundCMT, notice.SenderIndex);
    }

    /// <summary>Plays the sound of a notice, which depends on whose side the notice is about.</summary>
    static void PlaySound(string path, int senderIndex)
    {
        SoundInstance sound = SoundPlayer.Start(path);
        bool isOurs = BattleEngine.Current is { } engine && engine.GetPlayerCharacter(senderIndex)?.SameCamp(engine.GetFocusedCharacter()) == true;
        sound.SetParameter("belonging", isOurs ? 0 : 1);
        sound.Release();
    }

    UIBattleNotice? Banner(string template)
    {
        if (banners.GetValueOrDefault(template).Live() is { } known) return known;
        return banners[template] = DravUIManager.Instance.m_BattleMainUI.Live() is { } hud
            ? hud.LoadPrefabPanel<UIBattleNotice>(template, hud.RootBattleNotice, true) : null;
    }
}
