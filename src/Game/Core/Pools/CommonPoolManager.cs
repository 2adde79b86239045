using DravGame.Framework;

namespace DravGame;

/// <summary>Pools of objects that are needed in every frame.</summary>
public sealed class CommonPoolManager : Singleton<CommonPoolManager>
{
    public CommonPool<PlayerOper> PlayerOperPool { get; private set; } = null!;
    public CommonPool<MovingSmoothInfo> MovingSmoothInfoPool { get; private set; } = null!;

    public CommonPoolManager() => Init();

    /// <summary>Creates the pools of objects that are needed in every frame, in place of any earlier ones.</summary>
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
