using DravGame.Framework;

namespace Kessbar;

/// <summary>The services that scripts reach by name.</summary>
public static partial class LuaHelper
{
    public static MusicManager? GetMusicManager() => MusicManager.Instance.Live();
}
