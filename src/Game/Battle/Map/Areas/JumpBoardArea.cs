namespace DravGame;

/// <summary>Throws whoever stands on it into the air, and charges anew.</summary>
public sealed class JumpBoardArea : BaseArea
{
    /// <summary>As seen from the board, in units a second.</summary>
    public Vec3 JumpVelocity;

    /// <summary>Seconds.</summary>
    public float ChargeTime, DelayAffectTime;

    public Colour color = new(0, 0.5f, 1);

    public override AreaType GetAreaType() => AreaType.JumpBoard;
}
