using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Walks, drops and pushes a character through the scene, once a logic frame. The stick's direction counts from the
/// next frame on; without news from the stick the character goes on for a while.
/// </summary>
public partial class MovingComponent(Character owner) : CharComponent(owner, ComponentType.Movement)
{
    static readonly VInt3 GravitySpeed = new(VFixedPoint.Zero, -Character.g, VFixedPoint.Zero);

    /// <summary>In seconds.</summary>
    static readonly VFixedPoint WalkStickTime = VFixedPoint.Create(5);

    readonly List<MoveOper> _moveOperList = new();
    bool _isWalking;
    VInt3 _moveDir;
    VInt3 _realVelocity;
    bool _isAffectByOther;

    /// <summary>Frames walked since the last operation.</summary>
    int _walkHoldCount;

    public bool IsWalking => _isWalking;

    /// <summary>What came since the last update.</summary>
    public List<MoveOper> MoveOpers => _moveOperList;

    /// <summary>Of length one and level; zero while the character does not walk.</summary>
    public VInt3 MoveDir
    {
        get => Owner.IsStatsActive(CharacterStateType.Crippled) ? VInt3.zero : _moveDir;
        set => _moveDir = value;
    }

    public static void PreLoad() { }

    public override void HandleOper(List<PlayerOper> operList)
    {
        if (!Owner.Alive || !IsActive)
        {
            ClearState();
            return;
        }
        if (Owner.IsStatsActive(CharacterStateType.WildMove) || Owner.IsOccupyingTrigger) return;
        for (int i = 0; i < operList.Count; i++)
        {
            if (operList[i].MovementOper is { } oper) EnqueueMoveOperation(oper.MoveDir, oper.IsValidDrag);
        }
    }

    /// <summary>For whoever steers the character in the player's place.</summary>
    public void EnqueueMoveOperation(VInt3 moveDir, bool isValidDrag) => _moveOperList.Add(new MoveOper(moveDir, isValidDrag));

    public override void Update(VFixedPoint dt)
    {
        BattleLogger? logger = LockstepManager.GetLogger();
        logger?.LogMoveStart(Owner);
        if (!IsActive || Owner.IsStatsActive(CharacterStateType.DepositMove))
        {
            _moveOperList.Clear();
            return;
        }
        UpdateGravity(dt);
        MovementInput input = GetInput();
        MovementOutput output = UpdateMove(input, Owner.Engine, dt);
        if (_moveOperList.Count == 0)
        {
            KeepWalking(dt);
            ApplyOutput(output);
        }
        else
        {
            for (int i = 0; i < _moveOperList.Count; i++)
            {
                Steer(_moveOperList[i]);
                ApplyOutput(output);
            }
            _walkHoldCount = 0;
        }
        _realVelocity = output.RealVelocity;
        _isAffectByOther = output.IsAffectByOther;
        if (_isAffectByOther && Owner.Engine.NeedPlayPresentation) EnqueueSmoothInfo(output.Position);
        if (input.IsPush && output.IsOnGround) EndThrow();

        _moveOperList.Clear();
        Owner.IsForceStopWalking = false;
        logger?.LogMoveEnd();
    }

    /// <summary>Whoever falls, or moves up or down for another reason, moves down faster.</summary>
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
        IsWalking = _isWalking,
        IsFalling = Owner.IsFalling,
        IsOnGround = Owner.IsOnGround,
        IsForceStopWalking = Owner.IsForceStopWalking,
        IsPush = Owner.IsStatsActive(CharacterStateType.Push),
        IsMoonWalking = Owner.IsStatsActive(CharacterStateType.MoonWalking),
    };

    void KeepWalking(VFixedPoint dt)
    {
        if (_isWalking) _walkHoldCount++;
        if (dt * _walkHoldCount < WalkStickTime) return;
        _isWalking = false;
        _moveDir = VInt3.zero;
        _walkHoldCount = 0;
    }

    void Steer(MoveOper oper)
    {
        _isWalking = oper.IsValidDrag;
        _moveDir = oper.IsValidDrag ? oper.MoveDir.NormalizeXZ() : VInt3.zero;
    }

    void ApplyOutput(in MovementOutput output)
    {
        Owner.Position = output.Position;
        Owner.Velocity = output.Velocity;
        Owner.IsFalling = output.IsFalling;
        Owner.IsOnGround = output.IsOnGround;
        Owner.HeightToGround = output.HeightToGround;
        _logicHandleCount++;
    }

    /// <summary>A push that threw the character up ends where it lands.</summary>
    void EndThrow()
    {
        if (Owner.GetBuffState<PushState>(CharacterStateType.Push) is not { } push || push.PushVelocity.y <= VFixedPoint.Zero) return;
        Owner.Velocity = VInt3.zero;
        Owner.TurnOffState(CharacterStateType.Push);
    }

    void ClearState()
    {
        _isWalking = false;
        _moveDir = VInt3.zero;
        _moveOperList.Clear();
        _realVelocity = VInt3.zero;
        _isAffectByOther = false;
        if (Owner.Actor.Live() is { } actor) _actorPosition = actor.Placement.Position;
        _walkHoldCount = 0;
    }
}
