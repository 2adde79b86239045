using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// A fire that wanders over the ground: it is announced, burns along a straight line, dies out and rests. Characters inside have a damaging buff, and bombs
/// fall into the fire. The mode decides where it begins.
/// </summary>
public sealed partial class GodFire : BaseMapEvent
{
    public enum State { Disable, Sleep, Waring, Moving, Disapper, Interval }

    /// <summary>Settings for one stage of the fire. Times are in seconds, lengths in units of the world.</summary>
    public struct GodFireInfo
    {
        public float Radius, WarningTime, DisappearTime, RepeatInterval, MoveSpeed, MoveDistance;

        /// <summary>Damage to each character inside the fire, at each interval of the buff that the fire gives them.</summary>
        public float NormalDamage;

        /// <summary>Damage by each bomb that falls into the fire.</summary>
        public float BombDamage;

        /// <summary>Seconds between two waves of bombs that fall into the fire.</summary>
        public float BombDamageInterval;

        public float BombRange;

        /// <summary>Number of bombs that fall into the fire in one wave.</summary>
        public int BombDamageAreaCount;
    }

    /// <summary>Settings for one stage of the fire, as fixed-point numbers for the simulation.</summary>
    public sealed class InnerInfo(GodFireInfo info)
    {
        public readonly VFixedPoint Radius = VFixedPoint.Create(info.Radius), WarningTime = VFixedPoint.Create(info.WarningTime),
            DisappearTime = VFixedPoint.Create(info.DisappearTime), RepeatInterval = VFixedPoint.Create(info.RepeatInterval),
            MoveSpeed = VFixedPoint.Create(info.MoveSpeed), MoveDistance = VFixedPoint.Create(info.MoveDistance),
            NormalDamage = VFixedPoint.Create(info.NormalDamage), BombDamage = VFixedPoint.Create(info.BombDamage),
            BombRange = VFixedPoint.Create(info.BombRange), BombDamageInterval = VFixedPoint.Create(info.BombDamageInterval);

        public readonly int BombDamageAreaCount = info.BombDamageAreaCount;
    }

    public const int NormalDamageBuffId = 216;
    const int DamagePopup = 1, ProbeHeight = 10, ProbeLength = 30;

    /// <summary>Height of the fire above the ground, in units of the world.</summary>
    static readonly VFixedPoint lift = VFixedPoint.Create(0.3f);

    /// <summary>Offsets around the middle of the fire at which the height of the ground is measured.</summary>
    static readonly Vec3[] dirs = [new(5, 0, 0), new(-5, 0, 0), new(0, 0, 5), new(0, 0, -5)];

    /// <summary>Seconds of the match after which the mode is asked to start the first fire.</summary>
    public float StartTime;

    public GodFireInfo[] Infos = [];

    /// <summary>Range in which modes may start a fire. Its x is the world's x, its y the world's z.</summary>
    public Rect GenerateRange;

    readonly List<InnerInfo> innerInfos = [];
    BattleEngine engine = null!;
    VFixedPoint startTime, passed, curMoveDistance, curBombInterval;
    State state;
    int stage;
    VInt3 baseCentre, moveDir;

    public VInt3 Centre { get; private set; }
    public VFixedPoint Radius { get; private set; }
    public VFixedPoint NormalDamage => GetInnerInfo(stage)?.NormalDamage ?? VFixedPoint.Zero;
    public VFixedPoint BombDamage => GetInnerInfo(stage)?.BombDamage ?? VFixedPoint.Zero;

    public State GetState() => state;
    public override EventType GetEventType() => EventType.GodFire;
    public InnerInfo? GetInnerInfo(int stage) => (uint)stage < (uint)innerInfos.Count ? innerInfos[stage] : null;

    /// <summary>Returns the seconds from the warning of a fire to the next fire; the largest number for a stage that does not exist.</summary>
    public VFixedPoint GetAllTime(int stage)
    {
        if (GetInnerInfo(stage) is not { } info) return VFixedPoint.MaxValue;
        VFixedPoint moving = info.MoveSpeed > VFixedPoint.Zero ? info.MoveDistance / info.MoveSpeed : VFixedPoint.Zero;
        return info.WarningTime + moving + info.DisappearTime + info.RepeatInterval;
    }

    public override void Init(BattleEngine engine)
    {
        this.engine = engine;
        startTime = VFixedPoint.Create(StartTime);
        innerInfos.Clear();
        foreach (GodFireInfo info in Infos) innerInfos.Add(new InnerInfo(info));
        (state, stage) = (State.Disable, 0);
        Centre = baseCentre = VInt3.zero;
        Radius = passed = curMoveDistance = VFixedPoint.Zero;
        this.CallSafely(static fire => fire.PrepareLook());
        BattleEvents.InBattleGodFireCreate.Trigger(this);
    }

    public override void Tick(VFixedPoint dt)
    {
        if (state == State.Sleep) return;
        if (state == State.Disable)
        {
            if (dt * engine.Ticks > startTime) AskForFire();
            return;
        }
        if (GetInnerInfo(stage) is not { } info) state = State.Sleep;
        else if (state == State.Moving) Move(info, dt);
        else Wait(info, dt);
    }

    /// <summary>Starts a fire. Does nothing while another fire burns.</summary>
    /// <param name="moveDir">Direction in which the fire moves, of length 1.</param>
    public void StartGodFire(VInt3 centre, VInt3 moveDir, int stage)
    {
        if (state != State.Sleep || GetInnerInfo(stage) is not { } info) return;
        if (moveDir == VInt3.zero)
        {
            MDebug.LogError("MoveDir cannot be zero!!");
            moveDir = VInt3.forward;
        }
        Centre = baseCentre = centre.SetV3Y(GroundHeight(centre) + lift);
        (this.stage, this.moveDir, state) = (stage, moveDir, State.Waring);
        (Radius, passed) = (info.Radius, VFixedPoint.Zero);
        this.CallSafely(static fire => fire.PlayWarning());
    }

    void AskForFire()
    {
        state = State.Sleep;
        BattleEvents.InBattleGenerateGoldFire.Trigger();
    }

    /// <summary>Updates the phases in which the fire does not move.</summary>
    void Wait(InnerInfo info, VFixedPoint dt)
    {
        passed += dt;
        switch (state)
        {
            case State.Waring:
                this.CallSafely(static fire => fire.ShowWarning());
                if (passed <= info.WarningTime) return;
                state = State.Moving;
                curMoveDistance = curBombInterval = VFixedPoint.Zero;
                this.CallSafely(static fire => fire.StopWarning());
                break;
            case State.Disapper when passed > info.DisappearTime:
                this.CallSafely(static fire => fire.HideAll());
                (state, passed) = (State.Interval, VFixedPoint.Zero);
                break;
            case State.Interval when passed > info.RepeatInterval:
                AskForFire();
                break;
        }
    }

    void Move(InnerInfo info, VFixedPoint dt)
    {
        curMoveDistance += info.MoveSpeed * dt;
        Centre = baseCentre + moveDir * FMath.Clamp(curMoveDistance, VFixedPoint.Zero, info.MoveDistance);
        if (curMoveDistance < info.MoveDistance)
        {
            this.CallSafely(static fire => fire.ShowFire());
            Burn();
            Bomb(info, dt);
            return;
        }
        this.CallSafely(static fire => fire.ShowEnd());
        foreach (Character character in engine.GetCharacters(CharacterType.All))
        {
            if (IsBurnt(character)) engine.BuffMgr.RemoveBuff(character, NormalDamageBuffId);
        }
        (state, passed) = (State.Disapper, VFixedPoint.Zero);
    }

    void Burn()
    {
        foreach (Character character in engine.GetCharacters(CharacterType.All))
        {
            if (!IsBurnt(character)) continue;
            if (IsNear(character, Centre, Radius)) engine.BuffMgr.AddBuff(null, character, NormalDamageBuffId, 0, true);
            else engine.BuffMgr.RemoveBuff(character, NormalDamageBuffId);
            if (character.IsMainChar) this.CallSafely(static (fire, hero) => fire.ShowTipOnce(hero), character);
        }
    }

    void Bomb(InnerInfo info, VFixedPoint dt)
    {
        curBombInterval += dt;
        if (curBombInterval <= info.BombDamageInterval) return;
        for (int i = 0; i < info.BombDamageAreaCount; i++)
        {
            VInt3 point = FMath.GetRandomPoint(engine, Centre, Radius, VFixedPoint.Zero);
            this.CallSafely(static (fire, point) => fire.PlayBomb(point), point);
            foreach (Character character in engine.GetCharacters(CharacterType.All))
            {
                if (!IsBurnt(character) || !IsNear(character, point, info.BombRange)) continue;
                var damage = new Damage { Amount = info.BombDamage, PopupId = DamagePopup };
                damage.MarkAsType(DamageType.GodFire);
                character.TakeDamage(damage);
            }
        }
        curBombInterval = VFixedPoint.Zero;
    }

    /// <summary>Returns the height of a place, or of the ground 5 units away from it on one of four sides if that is higher.</summary>
    static VFixedPoint GroundHeight(VInt3 centre)
    {
        VFixedPoint highest = centre.y;
        foreach (Vec3 offset in dirs)
        {
            if (!Rays.Below(centre.vec3 + offset + Vec3.Up * ProbeHeight, ProbeLength, 1 << LayerManager.ID.OpaqueCollider, out var hit)) continue;
            highest = FMath.Max(highest, VFixedPoint.Create(DecimalPlaces.Round(hit.Point.Y, 4)));
        }
        return highest;
    }

    /// <summary>True for characters whom the fire can damage: all living ones except monsters.</summary>
    static bool IsBurnt(Character character) => character.Alive && character.Type != CharacterType.Monster;

    static bool IsNear(Character character, VInt3 point, VFixedPoint distance) => character.Position.XZSqrDistance(point) < distance * distance;
}
