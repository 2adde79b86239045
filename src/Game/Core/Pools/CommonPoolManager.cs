using DravGame.Framework;

namespace DravGame;

/// <summary>Pools for two kinds of objects that come and go all the time in a match: operations of players, and positions that models have to pass.</summary>
public sealed class CommonPoolManager : Singleton<CommonPoolManager>
{
    public CommonPool<PlayerOper> PlayerOperPool { get; private set; } = null!;
    public CommonPool<MovingSmoothInfo> MovingSmoothInfoPool { get; private set; } = null!;

    public CommonPoolManager() => Init();

    /// <summary>Creates new pools for <see cref="PlayerOper"/> and <see cref="MovingSmoothInfo"/> in place of any earlier ones.</summary>
    public void Init()
    {
        PlayerOperPool = CommonPool.CreatePool<PlayerOper>();
        MovingSmoothInfoPool = CommonPool.CreatePool<MovingSmoothInfo>();
    }

    public void Clear()
    {
        PlayerOperPool.Clear();
        MovingSmoothInfoPool.Clear();
    }
}
