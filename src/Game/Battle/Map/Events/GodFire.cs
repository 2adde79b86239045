using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// A fire that wanders over the ground: it is announced, burns along a straight line, dies out and rests. Whoever is in it
/// carries a buff that hurts, and bombs fall into it. Where it begins is for the mode to say.
/// </summary>
public sealed partial class GodFire : BaseMapEvent
{
    public enum State { Disable, Sleep, Waring, Moving, Disapper, Interval }

    /// <summary>One stage. Times are seconds, lengths units.</summary>
    public struct GodFireInfo
    {
        public float Radius, WarningTime, DisappearTime, RepeatInterval, MoveSpeed, MoveDistance;

        /// <summary>At each interval of the buff, and by each bomb.</summary>
        public float NormalDamage, BombDamage;

        /// <summary>Between two waves of bombs.</summary>
        public float BombDamageInterval;

        public float BombRange;

        /// <summary>In a wave.</summary>
        public int BombDamageAreaCount;
    }

    /// <summary>The same as the tick needs it.</summary>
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

    /// <summary>Above the ground.</summary>
    static readonly VFixedPoint lift = VFixedPoint.Create(0.3f);

    /// <summary>Where the ground is felt for, around the middle.</summary>
    static readonly Vec3[] _dirs = [new(5, 0, 0), new(-5, 0, 0), new(0, 0, 5), new(0, 0, -5)];

    /// <summary>Seconds of the match after which the first fire is asked for.</summary>
    public float StartTime;

    public GodFireInfo[] Infos = [];

    /// <summary>Where modes may begin a fire: its y is the world's z.</summary>
    public Rect GenerateRange;

    readonly List<InnerInfo> _innerInfos = [];
    BattleEngine _engine = null!;
    VFixedPoint _startTime, passed, _curMoveDistance, _curBombInterval;
    State _state;
    int _stage;
    VInt3 _baseCentre, _moveDir;

    public VInt3 Centre { get; private set; }
    public VFixedPoint Radius { get; private set; }
    public VFixedPoint NormalDamage => GetInnerInfo(_stage)?.NormalDamage ?? VFixedPoint.Zero;
    public VFixedPoint BombDamage => GetInnerInfo(_stage)?.BombDamage ?? VFixedPoint.Zero;

    public State GetState() => _state;
    public override EventType GetEventType() => EventType.GodFire;
    public InnerInfo? GetInnerInfo(int stage) => (uint)stage < (uint)_innerInfos.Count ? _innerInfos[stage] : null;

    /// <summary>Seconds from the warning to the next fire; endless for a stage that is not there.</summary>
    public VFixedPoint GetAllTime(int stage)
    {
        if (GetInnerInfo(stage) is not { } info) return VFixedPoint.MaxValue;
        VFixedPoint moving = info.MoveSpeed > VFixedPoint.Zero ? info.MoveDistance / info.MoveSpeed : VFixedPoint.Zero;
        return info.WarningTime + moving + info.DisappearTime + info.RepeatInterval;
    }

    public override void Init(BattleEngine engine)
    {
        _engine = engine;
        _startTime = VFixedPoint.Create(StartTime);
        _innerInfos.Clear();
        foreach (GodFireInfo info in Infos) _innerInfos.Add(new InnerInfo(info));
        (_state, _stage) = (State.Disable, 0);
        Centre = _baseCentre = VInt3.zero;
        Radius = passed = _curMoveDistance = VFixedPoint.Zero;
        this.Tell(static fire => fire.PrepareLook());
        BattleEvents.InBattleGodFireCreate.Trigger(this);
    }

    public override void Tick(VFixedPoint dt)
    {
        if (_state == State.Sleep) return;
        if (_state == State.Disable)
        {
            if (dt * _engine.Ticks > _startTime) AskForFire();
            return;
        }
        if (GetInnerInfo(_stage) is not { } info) _state = State.Sleep;
        else if (_state == State.Moving) Move(info, dt);
        else Wait(info, dt);
    }

    /// <summary>Only while none burns.</summary>
    /// <param name="moveDir">Of length one.</param>
    public void StartGodFire(VInt3 centre, VInt3 moveDir, int stage)
    {
        if (_state != State.Sleep || GetInnerInfo(stage) is not { } info) return;
        if (moveDir == VInt3.zero)
        {
            MDebug.LogError("MoveDir cannot be zero!!");
            moveDir = VInt3.forward;
        }
        Centre = _baseCentre = centre.SetV3Y(GroundHeight(centre) + lift);
        (_stage, _moveDir, _state) = (stage, moveDir, State.Waring);
        (Radius, passed) = (info.Radius, VFixedPoint.Zero);
        this.Tell(static fire => fire.PlayWarning());
    }

    void AskForFire()
    {
        _state = State.Sleep;
        BattleEvents.InBattleGenerateGoldFire.Trigger();
    }

    /// <summary>The phases that only take time.</summary>
    void Wait(InnerInfo info, VFixedPoint dt)
    {
        passed += dt;
        switch (_state)
        {
            case State.Waring:
                this.Tell(static fire => fire.ShowWarning());
                if (passed <= info.WarningTime) return;
                _state = State.Moving;
                _curMoveDistance = _curBombInterval = VFixedPoint.Zero;
                this.Tell(static fire => fire.StopWarning());
                break;
            case State.Disapper when passed > info.DisappearTime:
                this.Tell(static fire => fire.HideAll());
                (_state, passed) = (State.Interval, VFixedPoint.Zero);
                break;
            case State.Interval when passed > info.RepeatInterval:
                AskForFire();
                break;
        }
    }

    void Move(InnerInfo info, VFixedPoint dt)
    {
        _curMoveDistance += info.MoveSpeed * dt;
        Centre = _baseCentre + _moveDir * FMath.Clamp(_curMoveDistance, VFixedPoint.Zero, info.MoveDistance);
        if (_curMoveDistance < info.MoveDistance)
        {
            this.Tell(static fire => fire.ShowFire());
            Burn();
            Bomb(info, dt);
            return;
        }
        this.Tell(static fire => fire.ShowEnd());
        foreach (Character character in _engine.GetCharacters(CharacterType.All))
        {
            if (IsBurnt(character)) _engine.BuffMgr.RemoveBuff(character, NormalDamageBuffId);
        }
        (_state, passed) = (State.Disapper, VFixedPoint.Zero);
    }

    void Burn()
    {
        foreach (Character character in _engine.GetCharacters(CharacterType.All))
        {
            if (!IsBurnt(character)) continue;
            if (IsNear(character, Centre, Radius)) _engine.BuffMgr.AddBuff(null, character, NormalDamageBuffId, 0, true);
            else _engine.BuffMgr.RemoveBuff(character, NormalDamageBuffId);
            if (character.IsMainChar) this.Tell(static (fire, hero) => fire.TellOnce(hero), character);
        }
    }

    void Bomb(InnerInfo info, VFixedPoint dt)
    {
        _curBombInterval += dt;
        if (_curBombInterval <= info.BombDamageInterval) return;
        for (int i = 0; i < info.BombDamageAreaCount; i++)
        {
            VInt3 point = FMath.GetRandomPoint(_engine, Centre, Radius, VFixedPoint.Zero);
            this.Tell(static (fire, point) => fire.PlayBomb(point), point);
            foreach (Character character in _engine.GetCharacters(CharacterType.All))
            {
                if (!IsBurnt(character) || !IsNear(character, point, info.BombRange)) continue;
                var damage = new Damage { Amount = info.BombDamage, PopupId = DamagePopup };
                damage.MarkAsType(DamageType.GodFire);
                character.TakeDamage(damage);
            }
        }
        _curBombInterval = VFixedPoint.Zero;
    }

    /// <summary>The highest around the middle, and at least as high as that.</summary>
    static VFixedPoint GroundHeight(VInt3 centre)
    {
        VFixedPoint highest = centre.y;
        foreach (Vec3 offset in _dirs)
        {
            if (!Rays.Nearest(centre.vec3 + offset + Vec3.Up * ProbeHeight, -Vec3.Up, ProbeLength, 1 << LayerManager.ID.OpaqueCollider, out var hit)) continue;
            highest = FMath.Max(highest, VFixedPoint.Create(DecimalPlaces.Round(hit.Point.Y, 4)));
        }
        return highest;
    }

    /// <summary>Monsters are never touched.</summary>
    static bool IsBurnt(Character character) => character.Alive && character.Type != CharacterType.Monster;

    static bool IsNear(Character character, VInt3 point, VFixedPoint distance) => character.Position.XZSqrDistance(point) < distance * distance;
}
