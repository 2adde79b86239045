using System;

namespace DravGame;

/// <summary>The frames of a match that the player watches, always a second behind it.</summary>
public sealed class LockstepLiveServer : LockstepNetServer
{
    public const int BufferSize = 15;

    protected override int CaughtUpAt(int delay) => Math.Max(0, looper.GetMaxFrameNoEstimated() - BufferSize);
}
