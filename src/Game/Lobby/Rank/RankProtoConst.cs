using System;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>On the page of the boards: asks for the places around those that are seen, not more often than needed.</summary>
public sealed class RankProtoConst : SceneComponent
{
    /// <summary>Places above and below the last one in sight that are asked for too.</summary>
    const int Around = 5;

    public LongList vscroll = null!;

    /// <summary>Seconds between two requests.</summary>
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

    /// <summary>The place after the last one in sight.</summary>
    public int GetScrollRectCount() => Math.Max(0, vscroll.LastSeen) + 1;

    public void ScrollRectTop()
    {
        vscroll.View.Position = new Vec2(0, 1);
        SetScrollCount(vscroll.Count);
    }

    /// <summary>Called for each reply: places that were empty so far may have come, also without a new one.</summary>
    public void SetScrollCount(int count) => vscroll.Count = count;

    /// <summary>For scripts that call it: the rows are always up to date.</summary>
    public void RefreshTopList() { }
}
