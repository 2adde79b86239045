using System.Collections.Generic;

namespace DravGame;

/// <summary>Movement of a flying character: straight through all obstacles in the direction of its operations, or along with its summoner.</summary>
public sealed class FloatMovingComponent(Character owner) : MovingComponent(owner)
{
    /// <summary>True while the flying character circles its summoner instead of following operations. Its actor then stays near the summoner's actor.</summary>
    public bool IsFollowState = true;

    /// <summary>Offset from its summoner at which the character flies in the simulation, and the one that its actor has reached on the way there.</summary>
    Vec3 goal, reached;

    /// <summary>Speed, in units a second, at which the actor's offset reaches the character's within a logic frame.</summary>
    float glide;

    public override void HandleOper(List<PlayerOper> operList)
    {
        if (!IsFollowState) base.HandleOper(operList);
    }

    public override void Update(VFixedPoint dt)
    {
        MoveDir = VInt3.zero;
        if (!IsFollowState && MoveOpers.Count > 0 && MoveOpers[^1] is { IsValidDrag: true } oper)
        {
            MoveDir = oper.MoveDir.Normalize();
            Owner.Position += MoveDir * Owner.MoveSpeed * dt;
        }
        MoveOpers.Clear();
        if (!Owner.Engine.NeedPlayPresentation) this.CallSafely(static (mover, place) => mover.SetPosition(place.vec3), Owner.Position);
        else if (IsCarried) this.CallSafely(static (mover, place) => mover.EnqueueSmoothInfo(place), Owner.Position);
        IsCarried = false;
    }

    public override void AffectActor(CharacterActor actor, float dt)
    {
        if (!Owner.Info.Define.IsCanMove) return;
        float speed = Owner.MoveSpeed.ToFloat;
        if (!IsFollowState)
            actor.Placement.Position = NormalLerp(actor.Placement.Position, Owner.Position.vec3, speed, dt);
        else if (Owner.SummonOwner is { } summoner && summoner.Actor.Live() is { } host)
        {
            Vec3 wanted = Glide((Owner.Position - summoner.Position).vec3, dt), around = host.Placement.Position;
            actor.Placement.Position = around + Follow(actor.Placement.Position - around, wanted, speed * dt, dt);
        }
        else FollowCarrier(actor, dt);
    }

    /// <summary>Lets the offset from the summoner change evenly, since the character circles by ten degrees at once in each logic frame.</summary>
    Vec3 Glide(Vec3 offset, float dt)
    {
        if (goal == Vec3.Zero) reached = offset;
        if (offset != goal) glide = (offset - reached).Length / Owner.Engine.Dt.ToFloat;
        goal = offset;
        return reached = NormalLerp(reached, goal, glide, dt);
    }

    /// <summary>Returns where the flying character's actor is drawn next, as an offset from its summoner's actor.</summary>
    static Vec3 Follow(Vec3 offset, Vec3 wanted, float step, float dt)
    {
        Vec3 way = wanted - offset;
        float distance = way.Length;
        if (step <= 0 || distance < step) return wanted;
        return dt < 0.01f ? offset + way / distance * step : Vec3.Lerp(offset, wanted, CalculateLerpValue(distance / step));
    }

    /// <summary>
    /// Returns the share of the remaining way that a following actor covers in this frame. Near its goal the actor moves at the speed of its character, farther
    /// away at twice that speed, and from far away it covers half of the way.
    /// </summary>
    /// <param name="v">The remaining way divided by the distance that the character moves in a frame.</param>
    public static float CalculateLerpValue(float v) => v < 2 ? 1 / v : v < 4 ? 2 / v : 0.5f;
}
