using System;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Asks the server for the places around the visible part of a leaderboard, at a limited rate.</summary>
public sealed class RankProtoConst : SceneComponent
{
    /// <summary>Number of places before and after the last visible one that are requested from the server.</summary>
    const int Around = 5;

    public LongList vscroll = null!;

    /// <summary>Seconds between two requests for places on the leaderboard.</summary>
    public float timeInterval = 0.5f;

    float timeStamp;

    public override void OnFrame() => timeStamp = Math.Min(timeInterval, timeStamp + Clock.FrameTime);

    public void SendRankProto()
    {
        if (timeStamp < timeInterval) return;
        SendRankProtoImmediatly();
        timeStamp = 0;
    }

    public void SendRankProtoImmediatly()
    {
        int last = GetScrollRectCount();
        Util.CallMethod("RankCtrl", "SendBatchProto", [last - Around, last + Around]);
    }

    /// <summary>Returns the number, from 1, of the last visible place on the leaderboard.</summary>
    public int GetScrollRectCount() => Math.Max(0, vscroll.LastSeen) + 1;

    public void ScrollRectTop()
    {
        vscroll.View.Position = new Vec2(0, 1);
        SetScrollCount(vscroll.Count);
    }

    /// <summary>
    /// Sets the number of rows in the list, and fills all of them again. Called after each reply of the server, which may have brought other players for the
    /// same number of rows.
    /// </summary>
    public void SetScrollCount(int count) => vscroll.Count = count;

    /// <summary>Does nothing, since the rows of the leaderboard are always up to date. Scripts call it.</summary>
    public void RefreshTopList() { }
}
