using System;

namespace DravGame;

/// <summary>Lets a tree ask for something costly in every frame and get it now and then.</summary>
public sealed class AIWaitUnit(AIAgent owner, Character puppet) : AILogicUnit(owner, puppet, UnitType.Wait)
{
    public enum WaitEvent { SelfInfo, AttackInfo, CircleInfo, ItemInfo, ReGetTransfer }

    const int Never = -1;

    /// <summary>Frames left, by event; below 0 for those that nobody has asked for yet.</summary>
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

    /// <summary>Running until so many frames have passed since the first question or the last success.</summary>
    public TreeStatus Wait(WaitEvent index, int frameCount)
    {
        ref int frames = ref left[(int)index];
        bool isFirst = frames == Never;
        if (frames > 0) return TreeStatus.Running;
        frames = Math.Max(frameCount, 0);
        return isFirst ? TreeStatus.Running : TreeStatus.Success;
    }
}
