namespace DravGame.CharacterScript;

/// <summary>A tower whose turret turns gradually.</summary>
public sealed class BTower : Character
{
    static readonly VInt3 top = new(0, 6, 0);
    static readonly VFixedPoint turn = VFixedPoint.Create(0.1f);

    public VInt3 TurretDirection { get; private set; } = VInt3.forward;

    public override VInt3 EyePos => Position + top;
    public VInt3 AxisPosition => EyePos;

    /// <summary>Turns the turret by a tenth of the way towards a direction; a zero vector stands for the direction of the z axis.</summary>
    public void TurnTurret(VInt3 targetDirection)
    {
        VInt3 target = targetDirection == VInt3.zero ? VInt3.forward : targetDirection;
        TurretDirection = VInt3.Lerp(TurretDirection, target, turn).Normalize();
        MDebug.Log($"Turn {targetDirection},{TurretDirection}");
    }
}
