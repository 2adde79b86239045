using Engine.Physics;

namespace DravGame;

// Collision of a moving character with the scene. The character counts as a vertical line: it sweeps forward at knee height, so that lower obstacles do not
// stop it, and then looks for the ground below. Rays return floats, which are rounded to thousandths before they enter the simulation.
public partial class MovingComponent
{
    const float downwardRaycastMaxDistance = 10;

    /// <summary>
    /// Cosine of 45 degrees, the greatest angle between a move and the direction straight into a wall at which the character slides along the wall. At greater
    /// angles the character only brushes the wall, and is kept at a distance from it.
    /// </summary>
    static readonly VFixedPoint CosAngleMax = VFixedPoint.Create(0.707f);

    /// <summary>Length, in units of the world, below which a character's move is ignored.</summary>
    static readonly VFixedPoint ShortestMove = VFixedPoint.Create(0.01f);

    /// <summary>
    /// Twice the cosine of the angle between a move and a wall, up to which the character has run straight into the wall and stops instead of sliding along it.
    /// </summary>
    static readonly VFixedPoint SlideThreshold = VFixedPoint.Create(0.03f);

    /// <summary>Share of its horizontal speed that a character keeps when it runs off an edge.</summary>
    static readonly VFixedPoint EdgeMomentum = VFixedPoint.Create(0.8f);

    static readonly Vec3 Down = -Vec3.Up;
    static readonly RayHit[] RaycastHitBuffer = new RayHit[32];

    public static MovementOutput UpdateMove(in MovementInput input, BattleEngine engine, VFixedPoint dt)
    {
        Log("Input", input.Position);
        MovementOutput output = MovementOutput.Dummy;
        if (input == MovementInput.Dummy) return output;

        output.Init(input);
        if (Walks(input)) output.Velocity += input.MoveDir * input.MoveSpeed;
        output.RealVelocity = output.Velocity;
        VInt3 start = input.Position + Character.HInt3;
        VInt3 knee = MoveTest(input.Camp, start, output.Velocity * dt, Character.E0, out bool isBlocked);
        output.IsAffectByOther |= isBlocked;
        Log("MoveTest", knee);
        if (isBlocked && knee == start && output.Velocity.y < VFixedPoint.Zero)
        {
            // Caught between two walls and unable to fall: the character counts as landed, so that it can walk again.
            output.IsFalling = false;
            Land(input, ref output);
        }
        else knee = FindFooting(input, engine, dt, knee, ref output);
        output.Position = knee - Character.HInt3;
        Log("output", output.Position);
        return output;
    }

    /// <summary>Decides by the ground below whether the character stands, steps down or falls. Returns the new position of its knees.</summary>
    static VInt3 FindFooting(in MovementInput input, BattleEngine engine, VFixedPoint dt, VInt3 knee, ref MovementOutput output)
    {
        bool hasGround = Raycast(input.Camp, knee.vec3, Down, downwardRaycastMaxDistance, out RayHit ground);
        if (!hasGround && input.FloatHeight > VFixedPoint.Zero)
        {
            output.IsFalling = output.IsAffectByOther = false;
            Land(input, ref output);
            return knee;
        }
        if (hasGround) output.HeightToGround = input.Position.y - VFixedPoint.Create(ground.Point.Y);
        bool isWalkable = hasGround && new VInt3(ground.Normal, 3).y > Character.CosTheta0;
        bool isNear = hasGround && ground.Distance <= input.FloatHeight.ToFloat + Character.H0.ToFloat;
        if (!isNear && !(isWalkable && StepsDown(input, output, ground.Distance)))
        {
            Fall(input, ref output);
            return knee;
        }
        // On ground that is too steep to stand on, the character does not fall. It stays where its move has ended.
        if (isWalkable)
        {
            output.IsFalling = false;
            knee = StandOn(ground.Point, input, isNear);
        }
        Land(input, ref output);
        if (engine.Scene.GetMoveObject(ground.Collider.Object) is { } platform)
        {
            knee += platform.MoveVelocity * dt;
            output.RealVelocity += platform.MoveVelocity;
            output.IsAffectByOther |= platform.MoveVelocity != VInt3.zero;
            Log("MoveObject", knee);
        }
        return knee;
    }

    static bool Walks(in MovementInput input) =>
        input.Alive && input.CanWalk && input.IsWalking && !input.IsForceStopWalking && (!input.IsFalling || input.IsMoonWalking);

    /// <summary>True when the character follows stairs or a slope down instead of flying off the edge.</summary>
    static bool StepsDown(in MovementInput input, in MovementOutput output, float toGround) =>
        toGround <= input.FloatHeight.ToFloat + 2 * Character.H0.ToFloat && !input.IsFalling && output.Velocity.y <= VFixedPoint.Zero;

    /// <summary>Ends a step on the ground. A push goes on at its own speed: steps during it count for their frame only, or the character would go faster and faster.</summary>
    static void Land(in MovementInput input, ref MovementOutput output)
    {
        output.Velocity = input.IsPush ? input.Velocity.SetV3Y(VFixedPoint.Zero) : VInt3.zero;
        output.IsOnGround = true;
    }

    static void Fall(in MovementInput input, ref MovementOutput output)
    {
        output.IsFalling = true;
        output.IsAffectByOther = true;
        if (input.IsMoonWalking) output.Velocity *= VInt3.up;
        else if (input.IsOnGround && input.IsWalking && !input.IsForceStopWalking)
            output.Velocity = new VInt3(output.Velocity.x * EdgeMomentum, output.Velocity.y, output.Velocity.z * EdgeMomentum);
        output.IsOnGround = false;
    }

    /// <summary>Returns the knee position of a character that stands on a point of the ground. A floating character is kept below the ceiling.</summary>
    static VInt3 StandOn(Vec3 ground, in MovementInput input, bool isNear)
    {
        VInt3 knee;
        bool isFloating = input.FloatHeight > VFixedPoint.Zero;
        if (isFloating && Raycast(input.Camp, ground, Vec3.Up, input.FloatHeight.ToFloat + 2 * Character.H0.ToFloat, out RayHit ceiling))
        {
            knee = new VInt3(ceiling.Point, 3).AddV3Y(-(Character.H0 + Character.H0));
            Log(isNear ? "FloatUpCol1" : "FloatUpCol2", knee);
            return knee;
        }
        knee = new VInt3(ground, 3).AddV3Y(input.FloatHeight + Character.H0 - Character.Epsilon);
        if (isFloating) Log(isNear ? "FloatUpNo1" : "FloatUpNo2", knee);
        else if (!isNear) Log("NoFloat2", knee);
        else
        {
            Log("NF1_HitPoint", new VInt3(ground));
            Log("NF1_KneePos", knee);
        }
        return knee;
    }

    /// <summary>Returns the end of a move, which the scene may stop, deflect or lift. A move slides along one wall at most.</summary>
    /// <param name="isAffectByOther">True when something was in the way.</param>
    static VInt3 MoveTest(int camp, VInt3 start, VInt3 move, VFixedPoint radius, out bool isAffectByOther, bool maySlide = true)
    {
        isAffectByOther = false;
        VFixedPoint length = move.magnitude;
        if (length < ShortestMove) return start;

        VInt3 end = start + move, direction = move.Normalize();
        if (!Raycast(camp, start.vec3, direction.vec3, length.ToFloat + radius.ToFloat, out RayHit hit)) return end;

        isAffectByOther = true;
        VInt3 point = new(hit.Point, 3), normal = new(hit.Normal, 3);
        if (normal.y > Character.CosTheta0)
        {
            bool isBeyond = hit.Distance > length.ToFloat && direction.y >= VFixedPoint.Zero;
            return isBeyond ? end : point + VInt3.up * (Character.H0 - Character.Epsilon) * normal.y;
        }

        VInt3 ahead = direction.NormalizeXZ(), wall = normal.NormalizeXZ();
        if (VInt3.Dot(wall, -ahead) <= CosAngleMax)
        {
            VInt3 beside = Graze(start, length, new VInt3(hit.Point) + wall * Character.E0);
            // A ceiling does not push the character sideways, so there is no other wall to check.
            return wall == VInt3.zero ? beside : Reach(camp, start, beside);
        }

        VInt3 stop = Reach(camp, start, point - ahead * radius);
        if (!maySlide) return stop;
        VInt3 slide = AlongWall(ahead, wall) * (end - stop).SetV3Y(VFixedPoint.Zero).magnitude;
        return MoveTest(camp, stop, slide, radius, out _, maySlide: false);
    }

    /// <summary>Returns the end of a move to a point beside a wall. A move that is too short ends on the way there.</summary>
    static VInt3 Graze(VInt3 start, VFixedPoint length, VInt3 stop)
    {
        VInt3 way = stop - start;
        VFixedPoint distance = way.magnitude;
        return distance > length ? start + way * (length / distance) : stop;
    }

    /// <summary>Returns the point beside a wall to which the character moves, or the start when another wall is in the way.</summary>
    static VInt3 Reach(int camp, VInt3 start, VInt3 stop)
    {
        Vec3 way = (stop - start).vec3;
        return Raycast(camp, start.vec3, way, way.Length + Character.Epsilon.ToFloat, out _) ? start : stop;
    }

    /// <summary>Returns the direction in which a character slides on along a wall; zero when it has run straight into the wall.</summary>
    static VInt3 AlongWall(VInt3 ahead, VInt3 wall)
    {
        VInt3 left = new(-wall.z, VFixedPoint.Zero, wall.x), right = -left;
        VFixedPoint toLeft = VInt3.Dot(ahead, left), toRight = VInt3.Dot(ahead, right);
        if ((toLeft - toRight).Abs() <= SlideThreshold) return VInt3.zero;
        return toLeft > toRight ? left : right;
    }

    /// <summary>Finds the nearest obstacle that stops characters of the camp.</summary>
    static bool Raycast(int camp, Vec3 from, Vec3 along, float length, out RayHit hitInfo)
    {
        hitInfo = default;
        int count = Rays.All(from, along, length, LayerManager.Mask.AllBlockMove, RaycastHitBuffer);
        float nearest = float.MaxValue;
        for (int i = 0; i < count; i++)
        {
            ref readonly RayHit hit = ref RaycastHitBuffer[i];
            if (hit.Distance >= nearest || !CheckHitByColliderFilter(camp, hit.Collider)) continue;
            hitInfo = hit;
            nearest = hit.Distance;
        }
        return nearest < float.MaxValue;
    }

    /// <summary>True when a collider stops characters of the camp. Some walls let one camp pass.</summary>
    static bool CheckHitByColliderFilter(int camp, Collider collider) =>
        collider.Object.Tag != "ColliderFilter" || collider.Object.Get<ColliderCampFilter>() is not { } filter || filter.ShouldAffectCamp(camp);

    static void Log(string tag, VInt3 value) => LockstepManager.GetLogger()?.LogMoveInfo(tag, value);
}
