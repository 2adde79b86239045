using System;
using Engine.Input;
using Engine.Motion;
using Engine.Physics;
using Engine.Visuals;

namespace DravGame;

/// <summary>Moves and aims a figure with keyboard and mouse, without a match, so that artists can try it.</summary>
public sealed class KeyboardTestActorController : SceneComponent
{
    const float Far = 1000;

    static readonly int isMoveId = StateAnimator.Hash("IsMove"), isAimId = StateAnimator.Hash("IsAim"), angleId = StateAnimator.Hash("AimWalkAngle"),
        shotId = StateAnimator.Hash("TriSkill"), slotId = StateAnimator.Hash("SkillSlot");

    /// <summary>Walking speed of the figure, in world units a second.</summary>
    public float speed = 10;
    /// <summary>Seconds between two shots of the figure.</summary>
    public float cd = 0.2f;

    Vec3 moveDir;
    float nextFireTime;

    public override void OnFrame()
    {
        if (CameraView.Main is not { } camera) return;
        Vec2 stick = Stick();
        bool isMove = stick != Vec2.Zero, isFiring = Controls.IsHeld(MouseButton.Left);
        if (isMove)
        {
            moveDir = Limited(camera.Placement.Forward * stick.Y + camera.Placement.Right * stick.X) with { Y = 0 };
            Placement.Position += moveDir * speed * Clock.FrameTime;
        }
        if (isFiring) Face(camera);
        else if (moveDir != Vec3.Zero) Placement.Forward = moveDir;
        float angle = isMove ? Vec3.Angle(Placement.Forward, moveDir) : 0;
        // After its last shot the figure goes on looking at what it has shot at.
        if (isFiring) moveDir = Placement.Forward;
        if (Object.Below<StateAnimator>() is not { } animator) return;
        animator.SetBool(isMoveId, isMove);
        animator.SetBool(isAimId, isFiring);
        animator.SetFloat(angleId, angle);
        if (!isFiring || Clock.GameTime < nextFireTime) return;
        animator.SetInt(slotId, 1);
        animator.SetTrigger(shotId);
        nextFireTime = Clock.GameTime + cd;
    }

    static Vec2 Stick()
    {
        float x = Controls.IsHeld(Key.A) ? -1 : Controls.IsHeld(Key.D) ? 1 : 0, y = Controls.IsHeld(Key.W) ? 1 : Controls.IsHeld(Key.S) ? -1 : 0;
        return x != 0 && y != 0 ? new Vec2(x, y) / MathF.Sqrt(2) : new Vec2(x, y);
    }

    static Vec3 Limited(Vec3 way) => way.Length > 1 ? way.Normalized : way;

    /// <summary>Turns the figure toward what lies under the pointer.</summary>
    void Face(CameraView camera)
    {
        var (from, along) = camera.RayAt(Controls.Mouse);
        if (!Rays.Nearest(from, along, Far, ~0, out RayHit hit)) return;
        Vec3 way = (hit.Point - Placement.Position) with { Y = 0 };
        if (way.Length > 0) Placement.Forward = way.Normalized;
    }
}

/// <summary>Animates a test figure: C lets it crouch, U lets it stand.</summary>
public sealed class TestAnimator : SceneComponent
{
    static readonly int isCrouchId = StateAnimator.Hash("IsCrouch");

    public override void OnFrame()
    {
        if (Controls.WasPressed(Key.C)) Object.Below<StateAnimator>()?.SetBool(isCrouchId, true);
        if (Controls.WasPressed(Key.U)) Object.Below<StateAnimator>()?.SetBool(isCrouchId, false);
    }
}
