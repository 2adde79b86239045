namespace DravGame;

/// <summary>Movement of a patrolling monster, which does not walk while it turns.</summary>
public sealed class PatrolMovingComponent(Character owner) : MovingComponent(owner)
{
    public override void Update(VFixedPoint dt)
    {
        if (Owner.FaceDirComp is PatrolFaceDirectionComponent turning && !turning.IsRotateFinish())
        {
            // The monster only stops walking: pushes, falls, belts and platforms move it on.
            MoveOpers.RemoveAll(static oper => oper.IsValidDrag);
            Owner.IsForceStopWalking = true;
        }
        base.Update(dt);
    }
}
