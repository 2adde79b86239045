using Engine.Physics;
using DravGame.Skill;

namespace DravGame;

/// <summary>Works out where a skill's stick aims.</summary>
public abstract partial class TrajectoryCalculator
{
    /// <summary>Who asks: the preview on the screen, or the match.</summary>
    public enum EUseType { UI, Firing }

    /// <summary>Somebody at whom a shot may go.</summary>
    public sealed partial class AimingTarget
    {
        public Character? Chara;
    }

    /// <summary>What an aim came to. Its owner uses it again and again.</summary>
    public sealed partial class Result
    {
        /// <summary>From the eye to where the shot ends.</summary>
        public VInt3 MainVector;

        /// <summary>Whom the aim locks on, and the hidden one in its way.</summary>
        public AimingTarget? LockedTarget, ShitTarget;

        /// <summary>How far the shot misses, in percent; 0 and below hits the head.</summary>
        public VFixedPoint Error;

        public float ErrorAngle;

        /// <summary>What of the scene the shot hits.</summary>
        public RayHit? HitPhysicsCollider;

        /// <summary>The skill may be cast there.</summary>
        public bool ValidOperation;

        public Character? LockedChar => Living(LockedTarget);
        public Character? ShitChar => Living(ShitTarget);

        public void ResetError() => (Error, ErrorAngle) = (VFixedPoint.Create(100), 0);

        static Character? Living(AimingTarget? target) => target?.Chara is { Alive: true } character ? character : null;
    }

    /// <summary>Aiming does not ask whether the target can be seen.</summary>
    public static bool IsBlindShot = true;

    /// <param name="inputType">An <see cref="InputType"/>.</param>
    public void CalculateResult(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.ResetError();
        result.MainVector = joystickVector;
        result.ValidOperation = true;
    }

    public virtual void ClearCach(EUseType useType) { }
}
