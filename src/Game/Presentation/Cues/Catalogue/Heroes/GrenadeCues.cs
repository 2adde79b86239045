using DravGame.ImageEffects;
using Engine.Physics;
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class GrenadeCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("HEGrenade_Fire01 EMPGrenade_Fire01", TriSkill, End(0.5f)),
        new("HEGrenade_2ndTrg01", Show(0), Shake(0.4f, Forward, 0.16f, 8, -0.2f, everybody: true), End(1.5f)),
        new("EMPGrenade_2ndTrg01", Show(0), End(1.5f)),
        new("EMPGrenade_Buff01", Attach(0, Impact, new(0, 0, -0.2f))),
        new("FireGrenade_Fire01", TriSkill, End(4.5f)),
        new("FireGrenade_2ndTrg01", Show(0), End(5)),
        new("FireGrenade_Buff01", Attach(0, Impact)),
        new("FlashGrenade_Fire01", TriSkill, End(2.5f)),
        new("FlashGrenade_2ndTrg01", Pulse(ETT_MEDIUM), Show(0), End(1)),
        new("FlashGrenade_Buff01", Attach(0, Headshot), If(IsMain, Blind)),
        new("ScoutDrone_Fire01", TriSkill, End(0.1f)),
        new("ScoutDrone_2ndTrg01", Show(0, Ground), Always(StayBelow), End(25)),
        new("GodArrow_Fire01", TriSkill, Attach(0, RedBeam), End(0.3f)),
        new("GodArrow_Buff01", Attach(0, RootChest)),
    ];

    /// <summary>Height, in units of the world, from which the ring of a scout drone falls to the ground.</summary>
    const float DeepestGround = 20;

    /// <summary>Turns the player's screen white, as after a flash grenade. The white fades by itself.</summary>
    static readonly CueStep Blind = Do(static _ =>
    {
        if (CameraController.MainCamera?.Object.Get<post_FlashGrenade>() is not { } flash) return;
        flash.IsEnabled = false;
        flash.IsEnabled = true;
    });

    /// <summary>Keeps the ring of a scout drone on the ground below the drone, and hides it from whoever does not see the drone.</summary>
    static void StayBelow(ListedCue cue)
    {
        if (cue.Piece(0).Live() is not { } ring || cue.Info.Owner?.Actor.Live() is not { } drone) return;
        Vec3 place = drone.Placement.Position;
        ring.Placement.Position = Rays.Below(place, DeepestGround, LayerManager.Mask.AllBlockMove, out RayHit ground) ? ground.Point : place;
        GameObjectHelper.SetVisibleRecursively(ring.Placement, drone.IsVisible);
    }
}
