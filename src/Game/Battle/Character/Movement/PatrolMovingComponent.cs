namespace DravGame;

/// <summary>Movement of a patrolling monster, which does not walk while it turns.</summary>
public sealed class PatrolMovingComponent(Character owner) : MovingComponent(owner)
{
    public override void Update(VFixedPoint dt)
    {
        if (Owner.FaceDirComp is PatrolFaceDirectionComponent turning && !turning.IsRotateFinish())
        {
            MoveOpers.RemoveAll(static oper => oper.IsValidDrag);
            // A push, a belt or a fall moves the monster also while it turns.
            if (Owner.Velocity != VInt3.zero || Owner.IsFalling) Owner.IsForceStopWalking = true;
            else if (MoveOpers.Count == 0)
            {
                // Without an update, the model would walk on at the last velocity.
                realVelocity = VInt3.zero;
                return;
            }
        }
        base.Update(dt);
    }
}
