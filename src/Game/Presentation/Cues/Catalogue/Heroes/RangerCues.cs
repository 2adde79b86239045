/*
 * Plays the cues of the Commando skills and of the M4, AccurateM4 and ElectroShot weapons. The M4
 * trajectories configure a Tracer and use its Step, while AccurateShot is written out here. It
 * finds the muzzle, decides from DeltaTime whether the bullet starts late or with a head start,
 * and leaves the shake, trail and flight to Shoot.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class RangerCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Commando_AccurateM4 Commando_AccurateM4_noVoice", TriSkill, End(4.5f)),
        new("Commando_AccurateM4_Buff01", Attach(0, RootBottom)),
        new("Commando_Cure01", TriSkill, End(1)),
        new("Commando_ElectroShot_Fire01 Commando_ElectroShot_Fire01_noVoice", TriSkill, End(1)),
        new("Commando_ElectroShot_2ndTrg01", Pulse(ETT_HEAVY), Show(0), End(1.5f)),
        new("Commando_ElectroShot_2ndTrg01_small", Pulse(ETT_LIGHT), Show(0), End(1.5f)),
        new("Commando_Sprint_Fire01", TriSkill, Attach(0, RootBottom), End(2.5f)),
        new("ElectroShot_Impact01", StrikeStraight(0), End(0.1f)),
        new("ElectroShot_Buff01", Attach(0, RootChest), Attach(1, RootBottom)),

        new("M4_Fire01", End(0.2f)),
        new("M4_Trajectory01", new Tracer(50)
            { HeadPulse = ETT_MEDIUM, BodyPulse = ETT_SELECTION, ShakesAlways = true, Flash = 0.08f, Tail = 0.5f }.Step),
        new("M4_Trajectory01_TapicTest1", new Tracer(50) { HeadPulse = ETT_HEAVY, BodyPulse = ETT_LIGHT, Flash = 0.08f, Tail = 1 }.Step),
        new("M4_Trajectory01_TapicTest2", new Tracer(50) { HeadPulse = ETT_HEAVY, BodyPulse = ETT_LIGHT, Flash = 0.08f, Tail = 1, EndsAnyway = true }.Step),
        new("M4_Trajectory01_TapicTest3 M4_Trajectory01_TapicTest4 M4_Trajectory01_TapicTest5", new Tracer(50)
            { HeadPulse = ETT_MEDIUM, BodyPulse = ETT_SELECTION, Flash = 0.08f, Tail = 1, EndsAnyway = true }.Step),
        new("M4_Impact01", StrikeAnyhow(0), End(0.26f)),
        new("M4_Bodyshot01", Strike(0), Strike(1), End(0.2f)),
        new("M4_Headshot01 AccurateM4_Headshot01", Strike(0), Strike(1), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(0.2f)),
        new("M4_Reload01", End(4.5f)),
        new("AccurateM4_Buff01", Attach(0, Headshot)),
        new("AccurateM4_Trajectory01", Either(IsHeadShot, Pulse(ETT_MEDIUM), Pulse(ETT_SELECTION)), AccurateShot, TriSkill),
    ];

    /// <summary>
    /// In units a second, used for the flight time and for the head start of a shot that is not
    /// delayed.
    /// </summary>
    const float AccurateSpeed = 80;

    /// <summary>Speed at which a delayed bullet catches up with the time by which its frame came too late, in units a second.</summary>
    const float CatchUpSpeed = 60;

    /// <summary>Fires a bullet whose trail has its full length at once. A delayed shot starts at the position that the gun has after the delay.</summary>
    static readonly CueStep AccurateShot = new(static (cue, _) =>
    {
        if (Muzzle(cue, Trajectory) is not { } gun) return;
        // The flight time comes from the distance at this moment, even if the shot is delayed: 40
        // units take 40 / 80 = 0.5 seconds.
        float late = cue.Info.DeltaTime, seconds = (cue.Info.TargetPos - gun).Length / AccurateSpeed;
        // Without detail the shot skips the delay, the head start and the flash.
        if (!IsDetailed(cue)) Shoot(cue, gun, seconds);
        else
        {
            // The callback asks for the muzzle again, since the gun may have moved, and falls back
            // on the first position if there is none. A frame that comes 0.1 seconds too late puts
            // the bullet 0.1 * 60 = 6 units ahead.
            if (late > 0) FireLater(cue, late, overdue => Shoot(cue, Muzzle(cue, Trajectory) ?? gun, seconds, overdue * CatchUpSpeed));
            else
            {
                // DeltaTime is zero or negative here, so the minus sign turns it into a distance
                // forwards: -0.05 puts the bullet 0.05 * 80 = 4 units ahead.
                Shoot(cue, gun, seconds, -late * AccurateSpeed);
                At(0.12f, Hide(2)).Begin(cue, 0);
            }
            Attach(2, Trajectory).Begin(cue, 0);
        }
        End(seconds + 0.5f).Begin(cue, 0);
    }, new(0, PieceLook.Bullet), new(1, PieceLook.Line, "SmokeTrail_M"), new(2, PieceLook.Flash));

    /// <param name="ahead">Distance that the bullet has covered already, in units. Its trail is as long as the whole way.</param>
    static void Shoot(ListedCue cue, Vec3 gun, float seconds, float ahead = 0)
    {
        Vec3 way = cue.Info.TargetPos - gun, from = gun + way.Normalized * ahead;
        Shake(0.1f, Left, 0.06f, 6, -0.2f).Begin(cue, 0);
        // The y axis of the trail is stretched to the whole distance before the trail is shown, so
        // a target 40 units away gives a y scale of 40.
        if (cue.Piece(1)?.Placement.Find("SmokeTrail_M") is { } trail) trail.LocalScale = new Vec3(1.2f, way.Length, 1);
        cue.Func.Show(0, cue.Piece(1), from, way);
        Send(cue, 0, from, way, 0, seconds);
    }
}
