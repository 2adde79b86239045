namespace DravGame;

/// <summary>
/// Buffer for the frames of a match that have arrived out of order: a window of consecutive frame numbers, in which a frame keeps its slot while the window
/// moves.
/// </summary>
public sealed class FrameRingBuffer
{
    readonly FrameOpers?[] buffer = new FrameOpers?[Lockstep.WindowSize];

    /// <summary>Number of the frame that belongs in the first slot of the buffer: 1, 901, 1801 and so on.</summary>
    int windowAddressFrameNO = Lockstep.FirstFrameNo;

    /// <summary>Number of the next frame that the match needs.</summary>
    public int DesireFrameNo { get; private set; } = Lockstep.FirstFrameNo;

    public int MaxReceivedFrameNO { get; private set; }

    public int GetPosition(int frameNO) => (frameNO - windowAddressFrameNO) % Lockstep.WindowSize;

    /// <summary>Returns the content of the slot for this frame number, which may be another frame or null.</summary>
    public FrameOpers? Peek(int frameNO) => buffer[GetPosition(frameNO)];

    public bool Holds(int frameNO) => Peek(frameNO)?.FrameNum == frameNO;

    public void Insert(FrameOpers frame)
    {
        ref FrameOpers? slot = ref buffer[GetPosition(frame.FrameNum)];
        Lockstep.Instance.RecycleFrame(slot);
        slot = frame;
        if (frame.FrameNum > MaxReceivedFrameNO) MaxReceivedFrameNO = frame.FrameNum;
    }

    /// <summary>Removes a frame from the buffer and returns it; null when it has not arrived.</summary>
    public FrameOpers? Get(int frameNO)
    {
        if (!Holds(frameNO)) return null;
        ref FrameOpers? slot = ref buffer[GetPosition(frameNO)];
        FrameOpers? frame = slot;
        slot = null;
        return frame;
    }

    /// <summary>Removes the next frame that the match needs and returns it; null when it has not arrived.</summary>
    public FrameOpers? Pop()
    {
        if (Get(DesireFrameNo) is not { } frame) return null;
        if (++DesireFrameNo >= windowAddressFrameNO + Lockstep.WindowSize) Rebase();
        return frame;
    }

    /// <summary>Moves the window of buffered frame numbers so that it contains the next frame that the match needs.</summary>
    public void Rebase()
    {
        int address = (DesireFrameNo - 1) / Lockstep.WindowSize * Lockstep.WindowSize + 1;
        if (address == windowAddressFrameNO) return;
        windowAddressFrameNO = address;
        DropBefore(address);
    }

    /// <summary>
    /// Makes another frame the next one that the match needs. Skipped frames are dropped: they would later be taken for newer ones in the same slots.
    /// </summary>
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
