namespace DravGame;

/// <summary>Movement of a patrolling monster, which does not walk while it turns.</summary>
public sealed class PatrolMovingComponent(Character owner) : MovingComponent(owner)
{
    public override void Update(VFixedPoint dt)
    {
        if (Owner.FaceDirComp is PatrolFaceDirectionComponent turning && !turning.IsRotateFinish())
        {
            MoveOpers.RemoveAll(static oper => oper.IsValidDrag);
            if (MoveOpers.Count == 0) return;
        }
        base.Update(dt);
    }
}
