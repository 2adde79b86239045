namespace DravGame;

// Pools for the frames of the match and the operations in them.
public sealed partial class Lockstep
{
    public const int InitialFramePoolSize = 200;

    const int PlayerOperPoolSize = 600;

    CommonPool<FrameOpers>? pool;

    /// <summary>Pool of the operations in frames; a recycled frame returns its operations to it.</summary>
    CommonPool<PlayerOper>? operPool;

    public FrameOpers CreateFrame()
    {
        if (pool is not null) return pool.Spawn();
        MDebug.LogError("pool == null!!!");
        return new FrameOpers();
    }

    /// <summary>Returns a pooled copy of an operation for a frame of this match. Recycling the frame recycles the copy.</summary>
    public PlayerOper CopyOper(PlayerOper oper)
    {
        PlayerOper copy = operPool?.Spawn() ?? new PlayerOper();
        copy.CopyFrom(oper);
        copy.RoundAsSent();
        return copy;
    }

    public void RecycleFrame(FrameOpers? frame) => pool?.Recycle(frame);

    void CreatePools()
    {
        CommonPool<PlayerOper> opers = operPool = CommonPool.Create(static () => new PlayerOper(), PlayerOperPoolSize);
        pool = CommonPool.Create(() => new FrameOpers(opers), InitialFramePoolSize);
    }
}
