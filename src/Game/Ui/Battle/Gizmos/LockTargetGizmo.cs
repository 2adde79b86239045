/*
 * Keeps a screen mark on the character last passed to SetTarget. The frame step forgets that
 * character once it is out of reach, and the camera event then moves the mark. Until Init has
 * supplied a live root and camera, the mark is not repositioned.
 */
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>A mark over the character on which the main weapon has locked. It stays between two shots for as long as that character can be hit.</summary>
public sealed class LockTargetGizmo : SceneComponent
{
    const float ChestHeight = 1.5f;

    static readonly Vec3 outside = new(2000, 2000, 0);

    RectPlacement? rootTrans, trans;
    CameraView? mainCamera;
    Character? target;

    public void Init(RectPlacement? rootTrans, CameraView? mainCamera)
    {
        (this.rootTrans, this.mainCamera) = (rootTrans, mainCamera);
        Placement.LocalPosition = outside;
    }

    public void SetTarget(Character target) => this.target = target;

    public override void OnCreated()
    {
        trans = Placement as RectPlacement;
        BattleEvents.BattleCameraUpdateComplete.Register(OnCameraUpdate);
    }

    public override void OnDestroyed() => BattleEvents.BattleCameraUpdateComplete.Unregister(OnCameraUpdate);

    public override void OnFrame()
    {
        // A dropped target does not return by itself when it is back in reach; SetTarget must be
        // called again.
        if (target is not null && !IsInReach(target)) target = null;
    }

    public void OnCameraUpdate()
    {
        if (rootTrans.Live() is not { } root || mainCamera.Live() is not { } camera || trans is null) return;
        // Without a live actor the factor is (-1, -1), so a 1920 by 1080 root gives (-1920, -1080)
        // instead of the last place.
        Vec2 seen = target?.Actor.Live() is { } actor ? (Vec2)camera.ToViewport(actor.Placement.Position + Vec3.Up * ChestHeight) : -Vec2.One;
        trans.AnchoredPosition = seen * root.Size;
    }

    /// <summary>
    /// Also false without a running engine or a living focused character, so the viewer's death
    /// clears the mark.
    /// </summary>
    static bool IsInReach(Character target) =>
        BattleEngine.Current is { } engine && engine.GetFocusedCharacter() is { Alive: true } viewer
        && target.Alive && target.Actor.Live() is not null && target.IsExposedToCamp(viewer.Camp) && target.CanBeAimmedBy(viewer)
        && viewer.GetSkillBySlot(Character.MainSkillSlot) is { } weapon
        && engine.CalcCanCharacterAimAnother(viewer, target, weapon.Info.DrawnReach, false);
}
