using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Turns a character to where it aims, else to where it walks. The simulated character turns at once, its visible actor smoothly.
/// </summary>
public partial class FaceDirectionComponent(Character owner) : CharComponent(owner, ComponentType.FaceDirection)
{
    public override void HandleOper(List<PlayerOper> operList) { }

    public override void Update(VFixedPoint dt)
    {
        if (Owner.IsAiming) Owner.SetFaceDirection(Owner.SkillComp.SkillAimDir);
        else if (Owner.MoveComp.IsWalking) Owner.SetFaceDirection(Owner.MoveComp.MoveDir);
    }
}
