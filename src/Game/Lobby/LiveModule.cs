using DravGame.Framework;

namespace DravGame;

/// <summary>Watching the matches of others.</summary>
public sealed partial class LiveModule : Singleton<LiveModule>
{
    /// <summary>0 while nobody is watched.</summary>
    public long CurrentLivePlayerId { get; private set; }

    public SocketPlayer? LivePlayer { get; private set; }
}
