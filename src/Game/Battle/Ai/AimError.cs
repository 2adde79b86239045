namespace DravGame;

/// <summary>Draws at random by how much a computer player aims past its target.</summary>
static class AimError
{
    /// <summary>Returns an angle in degrees, to the left or to the right.</summary>
    /// <param name="most">Largest error in degrees.</param>
    /// <param name="accuracy">0 always misses by the largest error, 1 or more can hit exactly.</param>
    public static VFixedPoint Draw(Random random, VFixedPoint most, VFixedPoint accuracy)
    {
        VFixedPoint least = FMath.Clamp(VFixedPoint.One - accuracy, VFixedPoint.Zero, VFixedPoint.One) * most;
        VFixedPoint error = random.Range(least, most);
        return random.Range(VFixedPoint.Zero, VFixedPoint.One) > VFixedPoint.Half ? -error : error;
    }
}
