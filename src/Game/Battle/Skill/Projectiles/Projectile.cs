namespace DravGame.Skill;

/// <summary>
/// Flies until it hits, lands or grows old: straight, in an arc, or after somebody. The match uses each object again and
/// again, so whoever keeps one hears from <see cref="IProjectileStateCallback"/> when to let go.
/// </summary>
public sealed partial class Projectile : Entity
{
    public static readonly VFixedPoint DefaultGravity = VFixedPoint.Create(10);

    /// <summary>Turns toward the target, per second: far away, and close up.</summary>
    static readonly VFixedPoint SteerVelocityMin = VFixedPoint.Create(0.2f), SteerVelocityMax = VFixedPoint.Create(15);

    /// <summary>From here on it turns faster.</summary>
    static readonly VFixedPoint SqrHomingDistance = VFixedPoint.Create(100);

    /// <summary>The last logic frame that it may see.</summary>
    int expireTick;

    VFixedPoint flightDistance, iniialVelocityMagnitude;
    bool isStopped, isLifeTimeIgnored, isTeminate, firstCollisionCheck;

    /// <summary>What it sticks to, and moves along with.</summary>
    MovingObject? stuckObject;

    IProjectileStateCallback? stateCallback;

    /// <summary>Which flight of this object this is. Another may begin while a callback of the last still runs.</summary>
    public int Flight { get; private set; }

    /// <summary>As it was launched.</summary>
    public ProjectileInfo Info { get; private set; }

    public TableSkillProjectile Config { get; private set; } = null!;
    public int BounceTimes { get; private set; }

    /// <summary>Units a second.</summary>
    public VInt3 Velocity { get; set; }

    public VFixedPoint Gravity => DefaultGravity * Info.GravityScale;

    public struct ProjectileInfo
    {
        /// <summary>Both are 0 when there is nobody.</summary>
        public int CasterIndex, LockTargetIndex;

        public int SkillId;

        /// <summary>The projectile's row.</summary>
        public int Id;

        public VInt3 Position, Velocity;
        public VFixedPoint GravityScale;

        /// <summary>Seconds; 0 or less for no limit.</summary>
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

    /// <summary>One logic frame.</summary>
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

    /// <summary>Called after all projectiles have moved.</summary>
    public void LateUpdateMoveByStuckOnTerrain(VFixedPoint dt)
    {
        if (stuckObject.Live() is not { } carrier) return;
        Position += carrier.CalcLastVelocityOnWorldPoint(Position) * dt;
        ShowWay(dt, false);
    }

    /// <summary>Stays where it is, and grows old there.</summary>
    public void Stop()
    {
        isStopped = true;
        ShowWay(VFixedPoint.Zero, Config.ActorRotateType == 1);
    }

    /// <summary>From now on it ends only by what it hits, or when whom it follows is gone.</summary>
    public void IgnoreLifeTime() => isLifeTimeIgnored = true;

    /// <summary>A second call does nothing.</summary>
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

    /// <summary>The skill that fired it, while its caster is in the match and has it.</summary>
    public SkillCondition? GetRelatedSkill() =>
        Info.CasterIndex > 0 ? Engine.GetCharacter(Info.CasterIndex)?.GetSkillByID(Info.SkillId) : null;

    public int GetRelatedSkinId() => GetRelatedSkill()?.Owner.Info.SkinInfo?.ID ?? 0;

    void ShowWay(VFixedPoint dt, bool looksAhead) =>
        this.CallSafely(static (shot, dt, looksAhead) => shot.SyncFx(dt, looksAhead), dt, looksAhead);

    bool HasLostTarget => Info.LockTargetIndex > 0 && Engine.GetCharacter(Info.LockTargetIndex) is not { Alive: true };

    /// <summary>A callback may have ended it, and even sent it off anew.</summary>
    bool HasEnded(int thisFlight) => isTeminate || Flight != thisFlight;

    VInt3 UpdateAdvanceDistance(VFixedPoint dt)
    {
        if (Info.LockTargetIndex > 0) return UpdateHoming(dt);
        Velocity += new VInt3(VFixedPoint.Zero, -Gravity, VFixedPoint.Zero) * dt;
        return Velocity * dt;
    }

    /// <summary>Keeps its speed and turns toward the target, the faster the nearer; straight on when that is gone.</summary>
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

    /// <summary>False at the end of its life or range, which its skill hears of as an impact on nothing.</summary>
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
