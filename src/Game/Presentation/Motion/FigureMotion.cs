using System;

namespace DravGame;

/// <summary>
/// Animates the rigid parts of a figure. Steps, lean and bob follow from its real movement; aim, shots, casts and falls from the
/// parameters and states of its animator, if there is one.
/// </summary>
public sealed partial class FigureMotion : SceneComponent, IFlinches, ILogicCharHandler
{
    /// <summary>The whole figure, whose origin is at the feet.</summary>
    public Placement Model = null!;
    public Placement Legs = null!, LegL = null!, LegR = null!, Body = null!, Head = null!, Hands = null!;

    /// <summary>Part that hangs on the back and flies up in a run; null for none.</summary>
    public Placement? Back;

    /// <summary>Factor on how far the part that hangs on the back flies up in a run: the heavier the part, the lower.</summary>
    public float BackSwing = 1;

    /// <summary>Length of a left and a right step together at full speed, in units.</summary>
    public float Stride = 2.1f;

    /// <summary>Speed at which the figure runs with all its might, in units a second.</summary>
    public float FullSpeed = 5;

    /// <summary>Factor on the recoil of the weapon. If negative, the weapon is thrust forward instead.</summary>
    public float Recoil = 1;

    /// <summary>Degrees by which a blow sweeps the weapon from side to side.</summary>
    public float Swing;

    /// <summary>Degrees by which a heavy walk rolls the body.</summary>
    public float Sway;

    /// <summary>How far the hips sink when the figure goes to its knees, in units.</summary>
    const float Knees = 0.36f;

    const float StillSpeed = 0.05f, SecondsASwing = 0.3f;

    /// <summary>Longest time, in seconds, that a flinch is computed for at once. In longer steps it would grow instead of ending.</summary>
    const float LongestStep = 0.03f;

    /// <summary>Fastest turn of a character that walks, in degrees a second. Whatever turns faster was turned at once.</summary>
    const float FastestTurn = 720;

    /// <summary>Share of the full speed up to which the legs step faster. Beyond it, a figure that is pushed away would whirl them.</summary>
    const float FastestSteps = 1.6f;

    /// <summary>
    /// Seconds after which all waves of <see cref="ownTime"/> are where they began, since their speeds are multiples of 0.1. Without an end, the clock of a
    /// figure that stands in the lobby for days would lose its fractions.
    /// </summary>
    const float Cycle = 20 * MathF.PI;

    readonly Animation animation = new();
    Character_MovingAudio? steps;

    /// <summary>The character that the figure belongs to; null in show rooms.</summary>
    Character? owner;

    Vec3 bodyRest, handsRest, legLRest, legRRest, last;
    float lastTurn, speed, turning, phase, rise;

    /// <summary>
    /// Degrees by which the figure is still turned away from its object. After a shot, the object looks where it walks again from one frame to the next; the
    /// figure takes a few frames.
    /// </summary>
    float lag;

    /// <summary>Velocity of the feet over the ground, in units a second.</summary>
    Vec3 going;

    /// <summary>Velocity of the upper body, in units a second. It follows the velocity of the feet with a delay.</summary>
    Vec3 carried;

    /// <summary>
    /// Clock of the figure, in seconds, from 0 to <see cref="Cycle"/>. It differs between figures, or all of them would breathe and look round together.
    /// </summary>
    float ownTime;

    /// <summary>Walking direction, in degrees from the figure's forward direction.</summary>
    float heading;

    /// <summary>Direction of the legs, in degrees from the figure's forward direction.</summary>
    float legTurn;

    /// <summary>True while the feet walk backward.</summary>
    bool isBackward;

    /// <summary>How far the weapon is raised, from 0 to 1.</summary>
    float aim;

    /// <summary>Weight of the pose in the air: near 0 on the ground, near 1 during a jump. Changes smoothly.</summary>
    float air;

    /// <summary>How far the figure has fallen, from 0 (standing) to 1 (lying).</summary>
    float fall;

    /// <summary>How far the figure has gone to its knees, where it waits for a team-mate's help, from 0 to 1.</summary>
    float kneel;

    float kick, squash, flinch, flinchSpeed, refill;

    /// <summary>How strongly the weapon's recoil moves the shoulders now. Follows the recoil of the hands with a delay.</summary>
    float jolt;

    /// <summary>How strongly the weapon's recoil moves the head now. Follows the recoil of the shoulders with a delay.</summary>
    float nod;

    /// <summary>What is left of the current blow with the weapon, from 1 (begun) to 0 (over).</summary>
    float blow;

    /// <summary>Direction of the current swing of the weapon, 1 or -1. It alternates from blow to blow.</summary>
    float blowSide = 1;

    /// <summary>True while rounds are put into the weapon, one after the other.</summary>
    public bool IsRefilling { get; set; }

    public void Kick(float strength = 1) => kick = Recoil < 0 ? strength * Recoil : MathF.Max(kick, strength * Recoil);

    public void RaiseWeapon()
    {
        aim = 1;
        (lag, lastTurn) = (0, Placement.Angles.Y);
        PoseHands(0);
        PoseWhole();
    }

    public void Flinch() => flinchSpeed += 9;

    public void OnLogicCharInitComplete(Character c) => owner = c;

    public override void OnCreated()
    {
        animation.Find(Object);
        steps = Object.Get<Character_MovingAudio>();
        bodyRest = Body.LocalPosition;
        handsRest = Hands.LocalPosition;
        legLRest = LegL.LocalPosition;
        legRRest = LegR.LocalPosition;
        ownTime = Object.Serial * 2.4f % 60;
    }

    public override void OnEnabled()
    {
        last = Placement.Position;
        lastTurn = Placement.Angles.Y;
        lag = speed = turning = kick = jolt = nod = blow = squash = flinch = flinchSpeed = air = fall = kneel = rise = refill = 0;
        going = carried = Vec3.Zero;
        IsRefilling = false;
    }

    public override void OnLateFrame()
    {
        float seconds = Clock.FrameTime;
        if (seconds <= 0) return;
        animation.Read();
        Watch(seconds);
        if (!animation.IsShown)
        {
            // A character who is revived far away stands up and grows all the same, or the shots would come out of the ground.
            fall = animation.Fall;
            PoseWhole();
            return;
        }
        Feel(seconds);
        float run = MathF.Min(speed / FullSpeed, 1.2f) * (1 - fall) * (1 - air) * (1 - kneel);
        PoseLegs(run);
        PoseBody(run);
        PoseHands(run);
        PoseWhole();
    }

    /// <summary>Derives speed and turn from the figure's position, whatever moves the figure.</summary>
    void Watch(float seconds)
    {
        Vec3 way = Placement.Position - last;
        float went = (way with { Y = 0 }).Length;
        last = Placement.Position;

        // A figure that is more than 2 units away from its last position has not run there: it was moved at once.
        bool leapt = went > 2;
        float turned = Follow(leapt, seconds);
        float follow = Share(12, seconds);
        going += ((leapt ? Vec3.Zero : way with { Y = 0 } / seconds) - going) * follow;
        carried += (going - carried) * Share(6, seconds);
        speed = going.Length;
        rise += ((leapt ? 0 : way.Y / seconds) - rise) * follow;
        turning += (Math.Clamp(turned / seconds, -300, 300) - turning) * follow;
        // When the figure stands, its feet come together.
        if (speed < StillSpeed) (phase, heading) = (0, 0);
        else if (!leapt)
        {
            heading = Turn(lastTurn + lag, MathF.Atan2(going.X, going.Z) * 180 / MathF.PI);
            float walked = MathF.Min(speed, FullSpeed * FastestSteps) * seconds;
            Step(walked / (Stride * StrideAt(speed / FullSpeed)) * MathF.Tau * (isBackward ? -1 : 1));
        }
    }

    /// <summary>
    /// Lets the figure turn after its object, and returns by how many degrees it has turned. Whoever aims looks where the object looks; whoever lies on the
    /// ground does not turn.
    /// </summary>
    float Follow(bool leapt, float seconds)
    {
        float before = lastTurn + lag, turned = Turn(lastTurn, Placement.Angles.Y), most = FastestTurn * seconds;
        lastTurn = Placement.Angles.Y;
        if (animation.Fall > 0 && !leapt) lag = Turn(lastTurn, before);
        else if (animation.IsAiming || leapt || owner is null) lag = 0;
        else lag = Turn(0, lag - turned + Math.Clamp(turned, -most, most)) * (1 - Share(18, seconds));
        return Turn(before, lastTurn + lag);
    }

    /// <summary>Advances the steps. A foot comes down, and is heard, where the legs are farthest apart, unless the figure flies or lies.</summary>
    void Step(float turn)
    {
        float before = MathF.Floor(phase / MathF.PI + 0.5f);
        phase += turn;
        if (MathF.Floor(phase / MathF.PI + 0.5f) != before && animation is { IsInAir: false, Fall: 0 }) steps.Live()?.OnFootDown();
    }

    void Feel(float seconds)
    {
        ownTime = (ownTime + seconds) % Cycle;
        // The two limits differ, or a figure that walks sideways would often change between walking forward and backward.
        isBackward = MathF.Abs(heading) > (isBackward ? 80 : 110);
        float wanted = isBackward ? Turn(180, heading) : heading;
        legTurn += (wanted - legTurn) * Share(14, seconds);

        aim += ((animation.IsAiming ? 1 : 0) - aim) * Share(animation.IsAiming ? 22 : 9, seconds);
        if (animation.IsInAir) air += (1 - air) * Share(10, seconds);
        else if (air > 0)
        {
            if (air > 0.3f) squash = Math.Clamp(-rise / 12, 0.15f, 0.35f);
            air = air > 0.02f ? air - air * Share(20, seconds) : 0;
        }
        if (animation.HasShot)
        {
            Kick();
            (blow, blowSide) = (1, -blowSide);
        }
        blow = MathF.Max(0, blow - seconds / SecondsASwing);
        refill += ((IsRefilling && !animation.IsAiming ? 1 : 0) - refill) * Share(12, seconds);
        kick -= kick * Share(11, seconds);
        jolt += (kick - jolt) * Share(24, seconds);
        nod += (jolt - nod) * Share(18, seconds);
        squash -= squash * Share(12, seconds);
        for (float rest = seconds; rest > 0; rest -= LongestStep)
        {
            float step = MathF.Min(rest, LongestStep);
            flinchSpeed += (-flinch * 260 - flinchSpeed * 16) * step;
            flinch += flinchSpeed * step;
        }
        fall = animation.Fall;
        kneel += ((owner is { IsDying: true, Alive: true } ? 1 : 0) - kneel) * Share(7, seconds);
    }

    void PoseLegs(float run)
    {
        float lift = MathF.Cos(phase);
        float reach = MathF.Min(Stride * 29, 62) * MathF.Min(run, 1) / StrideAt(run);
        // A figure that stands and aims has its left foot in front.
        float brace = aim * (1 - MathF.Min(run * 2, 1)) * 15;
        float apart = MathF.Sin(phase) * reach - brace;
        Legs.LocalAngles = new Vec3(0, legTurn, 0);
        LegL.LocalAngles = new Vec3(apart - air * 42 + fall * 8 + kneel * 82, 0, fall * -12);
        LegR.LocalAngles = new Vec3(-apart + air * 30 - fall * 10 + kneel * 82, 0, fall * 14);
        // The foot that swings forward leaves the ground.
        LegL.LocalPosition = legLRest + new Vec3(0, MathF.Max(-lift, 0) * 0.13f * run + air * 0.12f, 0);
        LegR.LocalPosition = legRRest + new Vec3(0, MathF.Max(lift, 0) * 0.13f * run + air * 0.04f, 0);
    }

    void PoseBody(float run)
    {
        float swing = MathF.Sin(phase), breath = Breath(run), way = heading * MathF.PI / 180;
        float ahead = MathF.Cos(way) * run, aside = MathF.Sin(way) * run, glance = Glance(run);
        Vec3 pull = Pull();
        Body.LocalPosition = bodyRest + new Vec3(0, MathF.Abs(MathF.Cos(phase)) * 0.1f * run + breath * 0.015f, -jolt * 0.25f - flinch * 0.3f);
        Body.LocalAngles = new Vec3(
            ahead * 13 + pull.Z * 5 - jolt * 18 - flinch * 42 + animation.Crouch * 14 + animation.Arms * 0.12f + kneel * 48,
            legTurn * 0.25f + swing * 9 * run * (1 - aim * 0.6f) - jolt * 5 + glance * 12 + animation.Twist,
            -aside * 9 - pull.X * 5 - turning * 0.045f * run + swing * Sway * run + glance * 3);
        Head.LocalAngles = new Vec3(
            -ahead * 9 - pull.Z * 2 + breath * 1.5f + nod * 14 - flinch * 25 - animation.Pitch * 0.5f - kneel * 12,
            -legTurn * 0.25f - swing * 8 * run + turning * 0.05f + glance * 34,
            fall * 14);
        if (Back.Live() is { } back)
        {
            back.LocalAngles = new Vec3(6 + ahead * 40 + MathF.Sin(ownTime * 11) * 6 * run + breath * 2 + air * 45, 0,
                swing * 6 * run - aside * 15) * BackSwing;
            // Whoever lies on it presses it flat, or it would sink into the ground.
            back.LocalScale = new Vec3(1, 1, 1 - fall * 0.9f);
        }
    }

    /// <summary>Poses the hands. At rest the weapon hangs across the body; raised, it points where the figure looks.</summary>
    void PoseHands(float run)
    {
        float swing = MathF.Sin(phase), rest = 1 - aim;
        Hands.LocalPosition = handsRest + new Vec3(0, Breath(run) * 0.012f - rest * 0.06f + MathF.Abs(swing) * 0.03f * run, -kick * 0.2f);
        Hands.LocalAngles = new Vec3(
            rest * (20 - run * 8) - kneel * 60 - kick * 16 - animation.Pitch * aim + animation.Arms - refill * (38 + MathF.Sin(ownTime * 26) * 5),
            -legTurn * 0.25f * aim - rest * (24 + swing * 12 * run) + MathF.Sin(blow * MathF.Tau) * blowSide * Swing,
            animation.Roll + fall * 30 + refill * 30);
    }

    /// <summary>
    /// Poses the figure as a whole: it falls on its back, springs up on revival, stretches in a leap and gives way when it lands.
    /// </summary>
    void PoseWhole()
    {
        float size = animation.Size, flat = squash + kick * 0.02f - MathF.Abs(rise) * 0.018f * air;
        Model.LocalAngles = new Vec3(-88 * fall, animation.Spin + lag, 0);
        Model.LocalPosition = new Vec3(0, animation.Height + fall * 0.22f - kneel * Knees, 0);
        Model.LocalScale = new Vec3(1 + flat * 0.5f, 1 - flat, 1 + flat * 0.5f) * size;
    }

    float Breath(float run) => MathF.Sin(ownTime * 2.2f) * (1 - MathF.Min(run, 1));

    /// <summary>Returns how far an idle figure looks round, which it does now and then: from -1 (left) to 1 (right).</summary>
    float Glance(float run)
    {
        float wish = MathF.Sin(ownTime * 0.9f) + MathF.Sin(ownTime * 1.7f);
        float turned = Math.Clamp(MathF.Abs(wish) * 2.5f - 3, 0, 1) * MathF.Sign(wish);
        return turned * (1 - MathF.Min(run * 3, 1)) * (1 - aim) * (1 - fall);
    }

    /// <summary>
    /// Returns the velocity of the feet minus that of the upper body, in the figure's own coordinates. The figure leans by it when it starts, stops or turns.
    /// </summary>
    Vec3 Pull()
    {
        // A push moves the feet so fast that the body would fold in two.
        Vec3 pull = going - carried;
        return Quat.FromAngles(0, -lastTurn - lag, 0) * pull * (MathF.Min(1, FullSpeed / MathF.Max(pull.Length, 0.01f)) * (1 - fall) * (1 - air));
    }

    /// <summary>Returns the length of a step as a share of the longest step, for a speed as a share of the full speed.</summary>
    static float StrideAt(float run) => MathF.Sqrt(Math.Clamp(run, 0.1f, 1));

    /// <summary>Returns by which share a value approaches its target within some seconds, so that movements are the same at every frame rate.</summary>
    static float Share(float rate, float seconds) => 1 - MathF.Exp(-rate * seconds);

    /// <summary>Returns the shorter turn from one angle to another, in degrees.</summary>
    internal static float Turn(float from, float to)
    {
        float turn = (to - from) % 360;
        return turn > 180 ? turn - 360 : turn < -180 ? turn + 360 : turn;
    }
}
