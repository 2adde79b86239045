using System;

namespace DravGame;

/// <summary>Limits how often a behaviour tree gets costly information, even when the tree asks in every frame.</summary>
public sealed class AIWaitUnit(AIAgent owner, Character puppet) : AILogicUnit(owner, puppet, UnitType.Wait)
{
    public enum WaitEvent { SelfInfo, AttackInfo, CircleInfo, ItemInfo, ReGetTransfer }

    const int Never = -1;

    /// <summary>Frames that the behaviour tree must still wait for each kind of information; -1 for kinds that it has not requested yet.</summary>
    readonly int[] left = new int[Enum.GetValues<WaitEvent>().Length];

    public override void Init() => Array.Fill(left, Never);
    public override void Destroy() => Init();

    public override void Update(VFixedPoint dt)
    {
        for (int i = 0; i < left.Length; i++)
        {
            if (left[i] > 0) left[i]--;
        }
    }

    /// <summary>Returns running until the given number of frames has passed since the first request or the last success, then success.</summary>
    public TreeStatus Wait(WaitEvent index, int frameCount)
    {
        ref int frames = ref left[(int)index];
        bool isFirst = frames == Never;
        if (frames > 0) return TreeStatus.Running;
        frames = Math.Max(frameCount, 0);
        return isFirst ? TreeStatus.Running : TreeStatus.Success;
    }
}
