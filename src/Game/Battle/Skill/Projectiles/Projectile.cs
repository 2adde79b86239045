namespace DravGame.Skill;

/// <summary>
/// A projectile: flies straight, in an arc or after a target, until it hits, lands or has reached its life time. Objects are reused, so
/// code that keeps one must let go of it when <see cref="IProjectileStateCallback"/> reports the end.
/// </summary>
public sealed partial class Projectile : Entity
{
    public static readonly VFixedPoint DefaultGravity = VFixedPoint.Create(10);

    /// <summary>Share of the remaining turn that a homing projectile makes per second when it is far from its target.</summary>
    static readonly VFixedPoint SteerVelocityMin = VFixedPoint.Create(0.2f);
    /// <summary>Share of the remaining turn that a homing projectile makes per second when it is close to its target.</summary>
    static readonly VFixedPoint SteerVelocityMax = VFixedPoint.Create(15);

    /// <summary>Squared distance to the target within which a homing projectile turns faster.</summary>
    static readonly VFixedPoint SqrHomingDistance = VFixedPoint.Create(100);

    /// <summary>Last logic frame of the projectile's life.</summary>
    int expireTick;

    VFixedPoint flightDistance, iniialVelocityMagnitude;
    bool isStopped, isLifeTimeIgnored, isTeminate, firstCollisionCheck;

    /// <summary>Moving object to which the projectile sticks; null for none.</summary>
    MovingObject? stuckObject;

    IProjectileStateCallback? stateCallback;

    /// <summary>
    /// Number of the projectile's current flight. Objects are reused, so a different number tells code that the flight it knows has ended and a new one has
    /// begun.
    /// </summary>
    public int Flight { get; private set; }

    /// <summary>The data with which the projectile was launched.</summary>
    public ProjectileInfo Info { get; private set; }

    public TableSkillProjectile Config { get; private set; } = null!;
    public int BounceTimes { get; private set; }

    /// <summary>Velocity of the projectile in units per second.</summary>
    public VInt3 Velocity { get; set; }

    public VFixedPoint Gravity => DefaultGravity * Info.GravityScale;

    public struct ProjectileInfo
    {
        /// <summary>Index of the character that fires the projectile; 0 for none.</summary>
        public int CasterIndex;
        /// <summary>Index of the character that the projectile follows; 0 for none.</summary>
        public int LockTargetIndex;

        public int SkillId;

        /// <summary>Id of the projectile's table row.</summary>
        public int Id;

        public VInt3 Position, Velocity;
        public VFixedPoint GravityScale;

        /// <summary>Life time of the projectile in seconds; 0 or less for unlimited.</summary>
        public VFixedPoint LifeTime;
    }

    public static void Preload(TableSkillProjectile table, int skinId, int poolCount)
    {
        if (table.ProjectileCMT != 0) CmtMgr.Preload(table.ProjectileCMT, skinId, poolCount, 0);
    }

    public void Init(BattleEngine engine, in ProjectileInfo info, TableSkillProjectile define, IProjectileStateCallback? callback)
    {
        Flight++;
        Info = info;
        Engine = engine;
        stateCallback = callback;
        Config = define;
        isStopped = isLifeTimeIgnored = isTeminate = false;
        firstCollisionCheck = true;
        flightDistance = VFixedPoint.Zero;
        BounceTimes = 0;
        Position = info.Position;
        Velocity = info.Velocity;
        iniialVelocityMagnitude = Velocity.magnitude;
        expireTick = info.LifeTime > VFixedPoint.Zero ? engine.Ticks + (int)(info.LifeTime / engine.Dt).ToInt : int.MaxValue;
        this.CallSafely(static shot => shot.CreateFx());
    }

    /// <summary>Moves the projectile by one logic frame.</summary>
    public void Update(VFixedPoint dt)
    {
        if (isTeminate) return;
        int thisFlight = Flight;
        if (!isStopped)
        {
            VInt3 advance = UpdateAdvanceDistance(dt);
            flightDistance += advance.magnitude;
            CollisionCheck(ref advance);
            if (HasEnded(thisFlight)) return;
            Position += advance;
        }
        if (isLifeTimeIgnored ? HasLostTarget : !UpdateLifetime())
        {
            if (!HasEnded(thisFlight)) Terminate();
            return;
        }
        ShowWay(dt, Config.ActorRotateType == 1);
    }

    /// <summary>Moves the projectile along with the object to which it sticks. Called after all projectiles have moved.</summary>
    public void LateUpdateMoveByStuckOnTerrain(VFixedPoint dt)
    {
        if (stuckObject.Live() is not { } carrier) return;
        Position += carrier.CalcLastVelocityOnWorldPoint(Position) * dt;
        ShowWay(dt, false);
    }

    /// <summary>Stops the projectile where it is. Its life time runs on.</summary>
    public void Stop()
    {
        isStopped = true;
        ShowWay(VFixedPoint.Zero, Config.ActorRotateType == 1);
    }

    /// <summary>Lets the projectile end only by a hit, or when its target is gone.</summary>
    public void IgnoreLifeTime() => isLifeTimeIgnored = true;

    /// <summary>Ends the projectile's flight. A second call does nothing.</summary>
    public void Terminate()
    {
        if (isTeminate) return;
        isTeminate = true;
        this.CallSafely(static shot => shot.EndFx());
        stateCallback?.OnProjectileTerminate(this);
        stateCallback = null;
        flightDistance = VFixedPoint.Zero;
        Velocity = VInt3.zero;
        stuckObject = null;
        expireTick = 0;
        Engine.SkillMgr.RemoveProjectile(this);
    }

    /// <summary>Returns the skill that fired the projectile; null when the caster has left the match or lost the skill.</summary>
    public SkillCondition? GetRelatedSkill() =>
        Info.CasterIndex > 0 ? Engine.GetCharacter(Info.CasterIndex)?.GetSkillByID(Info.SkillId) : null;

    public int GetRelatedSkinId() => GetRelatedSkill()?.Owner.Info.SkinInfo?.ID ?? 0;

    void ShowWay(VFixedPoint dt, bool looksAhead) =>
        this.CallSafely(static (shot, dt, looksAhead) => shot.SyncFx(dt, looksAhead), dt, looksAhead);

    /// <summary>
    /// True when the target is gone, or when the projectile has flown past it and is too far away to turn quickly: it would circle around the target without end.
    /// </summary>
    bool HasLostTarget
    {
        get
        {
            if (Info.LockTargetIndex <= 0) return false;
            if (Engine.GetCharacter(Info.LockTargetIndex) is not { Alive: true } target) return true;
            VInt3 way = target.EyePos - Position;
            return way.sqrMagnitude > SqrHomingDistance && VInt3.Dot(way, Velocity) < VFixedPoint.Zero;
        }
    }

    /// <summary>True when a callback has ended the flight, and perhaps has started a new one of the same object.</summary>
    bool HasEnded(int thisFlight) => isTeminate || Flight != thisFlight;

    VInt3 UpdateAdvanceDistance(VFixedPoint dt)
    {
        if (Info.LockTargetIndex > 0) return UpdateHoming(dt);
        Velocity += new VInt3(VFixedPoint.Zero, -Gravity, VFixedPoint.Zero) * dt;
        return Velocity * dt;
    }

    /// <summary>
    /// Turns a homing projectile towards its target, more quickly when it is near, without changing its speed. Flies straight on when the target is gone.
    /// </summary>
    VInt3 UpdateHoming(VFixedPoint dt)
    {
        if (Engine.GetCharacter(Info.LockTargetIndex) is { Alive: true } target && !target.IsStatsActive(CharacterStateType.Transparent))
        {
            VInt3 way = target.EyePos + target.Velocity * dt - Position;
            VFixedPoint square = way.sqrMagnitude, steer = SteerVelocityMax;
            if (square > VFixedPoint.Zero)
            {
                VFixedPoint near = square > SqrHomingDistance ? VFixedPoint.Zero : VFixedPoint.One - square / SqrHomingDistance;
                steer = FMath.Lerp(SteerVelocityMin, SteerVelocityMax, near);
            }
            Velocity = VInt3.Slerp(Velocity.Normalize(), way.Normalize(), steer * dt).Normalize() * iniialVelocityMagnitude;
        }
        return Velocity * dt;
    }

    /// <summary>Checks the projectile's life time and range. At the end of either, reports an impact without a target and returns false.</summary>
    bool UpdateLifetime()
    {
        if (expireTick < Engine.Ticks)
        {
            OnImpact(Position, false, null);
            return false;
        }
        if (Config.MaxDistance <= VFixedPoint.Zero || flightDistance < Config.MaxDistance) return true;
        OnImpact(Position - Velocity.Normalize() * (flightDistance - Config.MaxDistance), false, null);
        return false;
    }
}
