using DravGame.Framework;

namespace DravGame;

/// <summary>The pools of what every frame makes and drops.</summary>
public sealed class CommonPoolManager : Singleton<CommonPoolManager>
{
    public CommonPool<PlayerOper> PlayerOperPool { get; private set; } = null!;
    public CommonPool<MovingSmoothInfo> MovingSmoothInfoPool { get; private set; } = null!;

    public CommonPoolManager() => Init();

    /// <summary>Starts with new pools.</summary>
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
