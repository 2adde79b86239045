using System.Collections.Generic;

namespace DravGame;

/// <summary>Turns a monster at a limited rate within the simulation. The monster fires and walks only when it has finished turning.</summary>
public abstract partial class TurningFaceDirectionComponent : FaceDirectionComponent
{
    /// <summary>Cosine of the angle to the target direction at which a turn counts as finished.</summary>
    static readonly VFixedPoint Done = VFixedPoint.Create(0.95f);

    protected VInt3 targetFaceDir, currentFaceDir;

    protected TurningFaceDirectionComponent(Character owner) : base(owner) => SetValue(owner.FaceDirection);

    /// <summary>Makes the monster face a direction at once.</summary>
    public void SetValue(VInt3 faceDir) => targetFaceDir = currentFaceDir = faceDir.Normalize();

    public bool IsRotateFinish() => VInt3.Dot(currentFaceDir, targetFaceDir) > Done;

    public override void HandleOper(List<PlayerOper> operList)
    {
        for (int i = 0; i < operList.Count; i++)
        {
            if (operList[i].WeaponOper is { IsValidDrag: true } weapon) targetFaceDir = weapon.AimWorldDisplacement.Normalize();
            else if (operList[i].MovementOper is { IsValidDrag: true } movement) FaceMovement(movement.MoveDir);
        }
    }

    protected virtual void FaceMovement(VInt3 moveDir) { }

    public override void Update(VFixedPoint dt)
    {
        VFixedPoint step = Owner.Engine.Dt * Owner.RotateSpeed, cosine = VInt3.Dot(currentFaceDir, targetFaceDir);
        if (cosine >= FMath.Trig.Cos(step))
        {
            currentFaceDir = targetFaceDir;
            return;
        }
        VFixedPoint share = FMath.Clamp(step / FMath.Trig.acos(cosine), VFixedPoint.Zero, VFixedPoint.One);
        currentFaceDir = VInt3.Slerp(currentFaceDir, targetFaceDir, share).Normalize();
    }
}

public sealed partial class PatrolFaceDirectionComponent(Character owner) : TurningFaceDirectionComponent(owner)
{
    static readonly VFixedPoint ShortestDrag = VFixedPoint.Create(0.05f);

    protected override void FaceMovement(VInt3 moveDir)
    {
        VInt3 flat = moveDir.SetV3Y(VFixedPoint.Zero);
        if (flat.magnitude > ShortestDrag) targetFaceDir = flat.Normalize();
    }
}

public sealed partial class TurretFaceDirectionComponent(Character owner) : TurningFaceDirectionComponent(owner);
