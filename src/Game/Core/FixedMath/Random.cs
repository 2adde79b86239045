namespace DravGame;

/// <summary>
/// Random generator of a match. All clients start from the same seed and draw in the same order: one draw more or less makes
/// them diverge, so nothing outside the tick may draw here.
/// </summary>
public sealed class Random
{
    const ulong multiplier = 3125;
    const ulong moder = 34359738337;
    const int DROP_SAMPLE_NUM = 5;

    ulong randomSeed = 1;

    public Random(int seed) => SetRandomSeed(seed);

    /// <summary>State of the random generator after the last draw.</summary>
    public ulong Seed => randomSeed;

    public void SetRandomSeed(int seed)
    {
        if (seed == 0)
        {
            Log.Information("seed should not be zero");
            return;
        }
        Log.Information($"Init Random Seed: {seed}");
        randomSeed = (ulong)seed;
        for (int i = 0; i < DROP_SAMPLE_NUM; i++) GetNextRandom();
    }

    /// <summary>Returns a random multiple of 0.001, from 0 to 0.999.</summary>
    public VFixedPoint GetNextRandom()
    {
        randomSeed = multiplier * randomSeed % moder;
        return VFixedPoint.Create((long)(randomSeed * 1000 / moder)) / VFixedPoint.Create(1000);
    }

    /// <summary>Returns a random whole number from <paramref name="min"/> up to, but not including, <paramref name="max"/>.</summary>
    public int Range(int min, int max)
    {
        VFixedPoint share = GetNextRandom() * (VFixedPoint.Create(max) - VFixedPoint.Create(min));
        return min + (int)share.ToInt;
    }

    public VFixedPoint Range(VFixedPoint min, VFixedPoint max) => min + GetNextRandom() * (max - min);
}
