namespace DravGame;

/// <summary>Frames that have arrived before their turn. The slot of a frame never changes while the window moves.</summary>
public sealed class FrameRingBuffer
{
    readonly FrameOpers?[] buffer = new FrameOpers?[Lockstep.WindowSize];

    /// <summary>The frame of the first slot: 1, 901, 1801 and so on.</summary>
    int windowAddressFrameNO = Lockstep.FirstFrameNo;

    /// <summary>The next frame of the sequence.</summary>
    public int DesireFrameNo { get; private set; } = Lockstep.FirstFrameNo;

    public int MaxReceivedFrameNO { get; private set; }

    public int GetPosition(int frameNO) => (frameNO - windowAddressFrameNO) % Lockstep.WindowSize;

    /// <summary>Whatever lies in the frame's slot.</summary>
    public FrameOpers? Peek(int frameNO) => buffer[GetPosition(frameNO)];

    public bool Holds(int frameNO) => Peek(frameNO)?.FrameNum == frameNO;

    public void Insert(FrameOpers frame)
    {
        ref FrameOpers? slot = ref buffer[GetPosition(frame.FrameNum)];
        Lockstep.Instance.RecycleFrame(slot);
        slot = frame;
        if (frame.FrameNum > MaxReceivedFrameNO) MaxReceivedFrameNO = frame.FrameNum;
    }

    /// <summary>Takes the frame out, if it is there.</summary>
    public FrameOpers? Get(int frameNO)
    {
        if (!Holds(frameNO)) return null;
        ref FrameOpers? slot = ref buffer[GetPosition(frameNO)];
        FrameOpers? frame = slot;
        slot = null;
        return frame;
    }

    /// <summary>Takes out the next frame of the sequence.</summary>
    public FrameOpers? Pop()
    {
        if (Get(DesireFrameNo) is not { } frame) return null;
        if (++DesireFrameNo >= windowAddressFrameNO + Lockstep.WindowSize) Rebase();
        return frame;
    }

    /// <summary>Moves the window to where the next frame lies.</summary>
    public void Rebase()
    {
        int address = (DesireFrameNo - 1) / Lockstep.WindowSize * Lockstep.WindowSize + 1;
        if (address == windowAddressFrameNO) return;
        windowAddressFrameNO = address;
        DropBefore(address);
    }

    /// <summary>Goes on from another frame. What was skipped would be taken for later frames one day.</summary>
    public void RebaseTo(int index)
    {
        DesireFrameNo = index;
        Rebase();
        DropBefore(index);
    }

    public void Clear() => DropBefore(int.MaxValue);

    void DropBefore(int frameNO)
    {
        for (int i = 0; i < buffer.Length; i++)
        {
            if (buffer[i] is not { } frame || frame.FrameNum >= frameNO) continue;
            Lockstep.Instance.RecycleFrame(frame);
            buffer[i] = null;
        }
    }
}
