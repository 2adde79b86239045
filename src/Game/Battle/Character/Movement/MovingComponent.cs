using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Moves a character through the scene once a logic frame: walking, falling and pushes. A new direction of the stick counts from
/// the next frame on. Without new operations the character keeps walking for some seconds.
/// </summary>
public partial class MovingComponent(Character owner) : CharComponent(owner, ComponentType.Movement)
{
    static readonly VInt3 GravitySpeed = new(VFixedPoint.Zero, -Character.g, VFixedPoint.Zero);

    /// <summary>Seconds for which a character keeps walking without new operations.</summary>
    static readonly VFixedPoint WalkStickTime = VFixedPoint.Create(5);

    readonly List<MoveOper> moveOperList = new();
    bool isWalking;
    VInt3 moveDir;

    /// <summary>Velocity at which the character has moved in the last logic frame, belts included. Its model moves at the same speed.</summary>
    VInt3 realVelocity;

    /// <summary>The part of <see cref="realVelocity"/> that is not walking, such as that of a belt.</summary>
    VInt3 drift;

    bool isAffectByOther;

    /// <summary>Frames for which the character has walked since its last move operation.</summary>
    int walkHoldCount;

    /// <summary>True in a logic frame in which something else has moved the character on its way, so that the model must follow on the same way.</summary>
    public bool IsCarried { get; set; }

    public bool IsWalking => isWalking;

    /// <summary>True when the player's operations move the character. While false, the operations are dropped.</summary>
    public bool IsSteered => Owner.Alive && IsActive && !Owner.IsStatsActive(CharacterStateType.WildMove) && !Owner.IsOccupyingTrigger;

    /// <summary>Move operations that the character has received since its last update.</summary>
    public List<MoveOper> MoveOpers => moveOperList;

    /// <summary>Horizontal walking direction of length 1; zero while the character does not walk.</summary>
    public VInt3 MoveDir
    {
        get => Owner.IsStatsActive(CharacterStateType.Crippled) ? VInt3.zero : moveDir;
        set => moveDir = value;
    }

    public static void PreLoad() { }

    public override void HandleOper(List<PlayerOper> operList)
    {
        if (!Owner.Alive || !IsActive)
        {
            ClearState();
            return;
        }
        if (!IsSteered) return;
        for (int i = 0; i < operList.Count; i++)
        {
            if (operList[i].MovementOper is { } oper) EnqueueMoveOperation(oper.MoveDir, oper.IsValidDrag);
        }
    }

    /// <summary>Queues a move for the next update. Called for the player's input, and by code that steers the character instead.</summary>
    public void EnqueueMoveOperation(VInt3 moveDir, bool isValidDrag) => moveOperList.Add(new MoveOper(moveDir, isValidDrag));

    public override void Update(VFixedPoint dt)
    {
        BattleLogger? logger = LockstepManager.GetLogger();
        logger?.LogMoveStart(Owner);
        if (!IsActive || Owner.IsStatsActive(CharacterStateType.DepositMove))
        {
            moveOperList.Clear();
            return;
        }
        UpdateGravity(dt);
        MovementInput input = GetInput();
        MovementOutput output = UpdateMove(input, Owner.Engine, dt);
        if (moveOperList.Count == 0)
        {
            KeepWalking(dt);
            ApplyOutput(output);
        }
        else
        {
            for (int i = 0; i < moveOperList.Count; i++)
            {
                Steer(moveOperList[i]);
                ApplyOutput(output);
            }
            walkHoldCount = 0;
        }
        (realVelocity, drift) = (output.RealVelocity, input.Velocity);
        isAffectByOther = output.IsAffectByOther || IsCarried;
        IsCarried = false;
        if (isAffectByOther && Owner.Engine.NeedPlayPresentation) this.CallSafely(static (mover, place) => mover.EnqueueSmoothInfo(place), output.Position);
        if (input.IsPush && output.IsOnGround) EndThrow();

        moveOperList.Clear();
        Owner.IsForceStopWalking = false;
        logger?.LogMoveEnd();
    }

    /// <summary>Applies gravity to the character while it falls or has a vertical speed.</summary>
    void UpdateGravity(VFixedPoint dt)
    {
        if (Owner.IsFalling || Owner.Velocity.y != VFixedPoint.Zero) Owner.Velocity += GravitySpeed * dt;
    }

    MovementInput GetInput() => new()
    {
        Alive = Owner.Alive,
        Camp = Owner.Camp,
        CanWalk = !Owner.IsStatsActive(CharacterStateType.Crippled),
        Position = Owner.Position,
        Velocity = Owner.Velocity,
        MoveDir = MoveDir,
        MoveSpeed = Owner.MoveSpeed,
        FloatHeight = Owner.Info[CharacterPropertyType.FloatHeight],
        IsWalking = isWalking,
        IsFalling = Owner.IsFalling,
        IsOnGround = Owner.IsOnGround,
        IsForceStopWalking = Owner.IsForceStopWalking,
        IsPush = Owner.IsStatsActive(CharacterStateType.Push),
        IsMoonWalking = Owner.IsStatsActive(CharacterStateType.MoonWalking),
    };

    void KeepWalking(VFixedPoint dt)
    {
        if (isWalking) walkHoldCount++;
        if (dt * walkHoldCount < WalkStickTime) return;
        isWalking = false;
        moveDir = VInt3.zero;
        walkHoldCount = 0;
    }

    void Steer(MoveOper oper)
    {
        isWalking = oper.IsValidDrag;
        moveDir = oper.IsValidDrag ? oper.MoveDir.NormalizeXZ() : VInt3.zero;
    }

    void ApplyOutput(in MovementOutput output)
    {
        Owner.Position = output.Position;
        Owner.Velocity = output.Velocity;
        Owner.IsFalling = output.IsFalling;
        Owner.IsOnGround = output.IsOnGround;
        Owner.HeightToGround = output.HeightToGround;
        logicHandleCount++;
    }

    /// <summary>Called on landing: ends a push that had thrown the character up.</summary>
    void EndThrow()
    {
        if (Owner.GetBuffState<PushState>(CharacterStateType.Push) is not { } push || push.PushVelocity.y <= VFixedPoint.Zero) return;
        Owner.Velocity = VInt3.zero;
        Owner.TurnOffState(CharacterStateType.Push);
    }

    void ClearState()
    {
        isWalking = false;
        moveDir = VInt3.zero;
        moveOperList.Clear();
        realVelocity = VInt3.zero;
        isAffectByOther = false;
        if (Owner.Actor.Live() is { } actor) actorPosition = actor.Placement.Position;
        walkHoldCount = 0;
    }
}
