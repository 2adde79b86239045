using System.Collections.Generic;

namespace DravGame;

/// <summary>Movement task that walks straight from point to point, and rests at the points for which a time of rest is given.</summary>
public sealed class AIMoveTaskFollowNode(AIMoveUnit owner, Character puppet) : AIMoveTask(owner, puppet)
{
    public enum FollowStatus { Move, Rest, Num }

    readonly List<VInt3> nodePointList = [];

    /// <summary>Seconds for which the character rests at each point of its walk; the list may be shorter than that of the points.</summary>
    readonly List<VFixedPoint> nodeRestTimeList = [];

    FollowNodeMode followNodeMode = FollowNodeMode.Num;
    FollowStatus curStatus = FollowStatus.Num;
    VFixedPoint followTime, curTime, curRestTime;

    /// <summary>Number of points that the character has passed since the movement task started.</summary>
    int curNodeIndex;

    /// <param name="followTime">Seconds until the movement task ends; 0 or less for never.</param>
    /// <param name="followCount">Not used.</param>
    public void InitFollowNode(List<VInt3>? nodePointList, List<VFixedPoint>? nodeRestTimeList, FollowNodeMode followNodeMode,
        VFixedPoint followTime, int followCount)
    {
        this.nodePointList.Clear();
        this.nodePointList.AddRange(nodePointList ?? []);
        this.nodeRestTimeList.Clear();
        this.nodeRestTimeList.AddRange(nodeRestTimeList ?? []);
        (this.followNodeMode, this.followTime) = (followNodeMode, followTime);
    }

    public override void StartTask(MovePurpose purpose)
    {
        base.StartTask(purpose);
        (curStatus, curTime, curNodeIndex) = (FollowStatus.Move, VFixedPoint.Zero, 0);
    }

    public override void EndTask()
    {
        base.EndTask();
        (curStatus, curTime, curNodeIndex) = (FollowStatus.Num, VFixedPoint.Zero, 0);
        Owner.Stop();
    }

    public override bool IsTaskFinish() =>
        nodePointList.Count == 0 || curStatus == FollowStatus.Num || followTime > VFixedPoint.Zero && curTime >= followTime;

    public override TaskType GetTaskType() => TaskType.FollowNode;

    public override void Update(VFixedPoint dt)
    {
        curTime += dt;
        int node = GetNodeIndex(curNodeIndex);
        if (node < 0) curStatus = FollowStatus.Num;
        else if (curStatus == FollowStatus.Rest) Rest(node, dt);
        else if (curStatus == FollowStatus.Move) Move(node, dt);
    }

    /// <summary>Returns the list index of the point to walk to next, in the order that the <see cref="FollowNodeMode"/> sets; -1 for none.</summary>
    /// <param name="nodeIndex">Number of points that the character has passed.</param>
    public int GetNodeIndex(int nodeIndex)
    {
        int count = nodePointList.Count;
        if (count == 0) return -1;
        switch (followNodeMode)
        {
            case FollowNodeMode.Once: return nodeIndex;
            case FollowNodeMode.Loop: return nodeIndex % count;
            case FollowNodeMode.Pingpong:
                int place = nodeIndex % (2 * count - 1);
                return place < count ? place : 2 * count - 2 - place;
            default: return -1;
        }
    }

    void Move(int node, VFixedPoint dt)
    {
        VFixedPoint step = Puppet.MoveSpeed * dt;
        if (step * step < nodePointList[node].XZSqrDistance(Puppet.Position)) Owner.MoveTo(nodePointList[node]);
        else if (RestTime(node) > VFixedPoint.Zero)
        {
            (curRestTime, curStatus) = (VFixedPoint.Zero, FollowStatus.Rest);
            Owner.Stop();
        }
        else GoOn(node);
    }

    void Rest(int node, VFixedPoint dt)
    {
        curRestTime += dt;
        if (curRestTime > RestTime(node)) GoOn(node);
    }

    void GoOn(int node)
    {
        bool isLast = followNodeMode == FollowNodeMode.Once && node + 1 == nodePointList.Count;
        curStatus = isLast ? FollowStatus.Num : FollowStatus.Move;
        curNodeIndex++;
    }

    VFixedPoint RestTime(int node) => node < nodeRestTimeList.Count ? nodeRestTimeList[node] : VFixedPoint.Zero;
}
