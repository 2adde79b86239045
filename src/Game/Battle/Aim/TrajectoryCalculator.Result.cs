using Engine.Physics;

namespace DravGame;

// The result of an aim.
public abstract partial class TrajectoryCalculator
{
    /// <summary>Somebody at whom a shot may go.</summary>
    /// <param name="SinSqrt">
    /// How far off the aim, as the square of a sine: to the right of it above 0, to the left below. From 1 on behind the back.
    /// </param>
    /// <param name="Distance">On the ground.</param>
    /// <param name="IsCanSeeAndAim">False for the hidden, whom only a shot straight at them hits.</param>
    public readonly record struct AimingTarget(Character Chara, VFixedPoint SinSqrt = default, VFixedPoint Distance = default,
        bool IsCanSeeAndAim = true)
    {
        public VFixedPoint AimValue => FMath.Sqrt(SinSqrt.Abs());
    }

    /// <summary>Belongs to whoever asks, who uses it again and again. What a calculator does not work out stays as it was.</summary>
    public sealed class Result
    {
        const int MaxTrajectoryPoints = 64;

        /// <summary>
        /// What the skill goes by: for shots the way from the eye to where they end, for throws the speed at the start,
        /// else the way to the target.
        /// </summary>
        public VInt3 MainVector;

        /// <summary>Set by whoever asks: the aim counts as it is, and locks on nobody.</summary>
        public bool AimsAtSpot;

        /// <summary>Whom the aim locks on, and the hidden one in its way.</summary>
        public AimingTarget? LockedTarget, HiddenTarget;

        /// <summary>The target at whose height the shot flies.</summary>
        public AimingTarget? HeightReferenceTarget;

        /// <summary>How far the shot misses, in percent; 0 and below hits the head.</summary>
        public VFixedPoint Error;

        /// <summary>In radians, to the left below 0.</summary>
        public float ErrorAngle;

        /// <summary>Where the stick points: as a direction, as one on the ground, and how far it is out.</summary>
        public VInt3 VectorNormalize, VectorXzNormalize;

        public VFixedPoint VectorLength;

        /// <summary>The way of a throw, as many points as <see cref="TrajectoryPointCount"/> says.</summary>
        public VInt3[] TrajectoryPoints => field ??= new VInt3[MaxTrajectoryPoints];

        public int TrajectoryPointCount;

        public VInt3 GroundArrowPosition, GroundArrowOffsetUI, AimedPosition;

        /// <summary>What of the scene the shot hits.</summary>
        public RayHit? HitPhysicsCollider;

        /// <summary>The skill may be cast there.</summary>
        public bool ValidOperation;

        public Character? LockedChar => Living(LockedTarget);
        public Character? HiddenChar => Living(HiddenTarget);

        public void ResetError() => (Error, ErrorAngle) = (VFixedPoint.Create(100), 0);
        public void ResetLockChar() => LockedTarget = HiddenTarget = null;

        static Character? Living(AimingTarget? target) => target?.Chara is { Alive: true } character ? character : null;
    }
}
