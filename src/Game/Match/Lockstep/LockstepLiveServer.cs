using System;

namespace DravGame;

/// <summary>Source of frames for a match that the player watches, one second behind the match.</summary>
public sealed class LockstepLiveServer(LockstepLooper looper) : LockstepNetServer(looper)
{
    public const int BufferSize = 15;

    protected override int CaughtUpAt(int delay) => Math.Max(0, looper.GetMaxFrameNoEstimated() - BufferSize);
}
