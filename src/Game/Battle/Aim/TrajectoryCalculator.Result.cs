using Engine.Physics;

namespace DravGame;

// The result of aiming a skill.
public abstract partial class TrajectoryCalculator
{
    /// <summary>A character at whom a skill may be aimed.</summary>
    /// <param name="SinSqrt">Squared sine of the angle between aim and target; negative for a target to the left. More than 1 or less than -1 for a target
    /// behind the aiming character.</param>
    /// <param name="Distance">Distance on the ground between the aiming character and the target, in units of the world.</param>
    /// <param name="IsCanSeeAndAim">False for a hidden character, whom only a shot straight at the body hits.</param>
    public readonly record struct AimingTarget(Character Chara, VFixedPoint SinSqrt = default, VFixedPoint Distance = default,
        bool IsCanSeeAndAim = true)
    {
        public VFixedPoint AimValue => FMath.Sqrt(SinSqrt.Abs());
    }

    /// <summary>Result of aiming a skill. It belongs to the caller, who reuses it: values that a calculator does not set stay as they were.</summary>
    public sealed class Result
    {
        const int MaxTrajectoryPoints = 64;

        /// <summary>
        /// Vector by which the skill acts: for shots from the eye to the point of impact, for throws the initial velocity, else the way to the target.
        /// </summary>
        public VInt3 MainVector;

        /// <summary>Set by the caller: true to aim exactly where the stick points, without locking on a target.</summary>
        public bool AimsAtSpot;

        /// <summary>Set by the caller: true for the preview on the screen, which must not give away whom the player cannot see.</summary>
        public bool IsPreview;

        /// <summary>Target on which the aim has locked; null for none.</summary>
        public AimingTarget? LockedTarget;

        /// <summary>Hidden target in the line of the aim; null for none.</summary>
        public AimingTarget? HiddenTarget;

        /// <summary>Target to whose height a throw is adjusted, even if the aim has not locked on it; null for none.</summary>
        public AimingTarget? HeightReferenceTarget;

        /// <summary>How far the aim is from the target's head, in percent: 0 hits the head, 100 is at the edge of the body or beyond it.</summary>
        public VFixedPoint Error;

        /// <summary>Angle between the aim and the target, in radians; negative for a target to the left of the aim.</summary>
        public float ErrorAngle;

        /// <summary>Direction in which the stick points.</summary>
        public VInt3 VectorNormalize;

        /// <summary>Direction on the ground in which the stick points.</summary>
        public VInt3 VectorXzNormalize;

        /// <summary>Distance to which the stick points, in units of the world, up to the skill's aiming range.</summary>
        public VFixedPoint VectorLength;

        /// <summary>Trajectory of a throw. Only the first <see cref="TrajectoryPointCount"/> points are valid.</summary>
        public VInt3[] TrajectoryPoints => field ??= new VInt3[MaxTrajectoryPoints];

        public int TrajectoryPointCount;

        public VInt3 GroundArrowPosition, GroundArrowOffsetUI, AimedPosition;

        /// <summary>What the shot hits in the scene; null for nothing.</summary>
        public RayHit? HitPhysicsCollider;

        /// <summary>True when the skill can be cast with this aim.</summary>
        public bool ValidOperation;

        public Character? LockedChar => Living(LockedTarget);
        public Character? HiddenChar => Living(HiddenTarget);

        public void ResetError() => (Error, ErrorAngle) = (VFixedPoint.Create(100), 0);
        public void ResetLockChar() => LockedTarget = HiddenTarget = null;

        /// <summary>Drops hidden targets, so that the aim looks as if nobody stood there.</summary>
        public void ForgetHidden()
        {
            HiddenTarget = null;
            if (HeightReferenceTarget is { IsCanSeeAndAim: false }) HeightReferenceTarget = null;
        }

        static Character? Living(AimingTarget? target) => target?.Chara is { Alive: true } character ? character : null;
    }
}
