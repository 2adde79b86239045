using System;
using DravGame.Skill;

namespace DravGame;

/// <summary>Base class of the states that follow a character at a constant distance. Changes in height are smoothed.</summary>
public abstract class CameraFollowing : CameraState
{
    /// <summary>Squared distance, in units. A character that moves farther in one frame was teleported, and the camera takes on its height at once.</summary>
    const float Leap = 1;

    /// <summary>Height of the camera, in units, below which the character has fallen out of the world.</summary>
    const float LowestHeight = -12;

    /// <summary>Height, in units, from which the camera looks at a character that has fallen out of the world.</summary>
    const float RescueHeight = 12;

    protected Vec3 curBasePos, curFollowOffset;

    /// <summary>Seconds since the camera began to return from the player's aim to the character. The camera accelerates during this time.</summary>
    protected float recoverTime;

    protected override void OnEnterState(object? param)
    {
        if (Engine?.GetFocusedCharacter() is not { } focused)
        {
            Goto(CameraStateRoot.ChildStateId.Init);
            return;
        }
        curBasePos = focused.MoveComp.ActorPosition;
        curFollowOffset = Controller.CameraOffset;
        recoverTime = 1;
    }

    /// <param name="offset">Offset of the camera from the character.</param>
    protected void Follow(Character character, Vec3 offset)
    {
        CameraController controller = Controller;
        Vec3 at = character.MoveComp.ActorPosition, way = (at - curBasePos) with { Y = 0 };
        float height = way.SquareLength > Leap ? at.Y
            : curBasePos.Y + (at.Y - curBasePos.Y) * Math.Clamp(Clock.FrameTime * controller.YLerpSpeed, 0, 1);
        curBasePos = at with { Y = height };

        float most = controller.MaxTweenSqrSec;
        float speed = controller.MaxFollowSpeed * MathF.Min(recoverTime * recoverTime, most) / most;
        curFollowOffset = Vec3.Lerp(curFollowOffset, offset, speed * Clock.FrameTime);
        recoverTime += Clock.FrameTime;

        Vec3 place = WithinMap(curBasePos + curFollowOffset);
        controller.Placement.Position = place.Y < LowestHeight ? place with { Y = RescueHeight } : place;
    }
}

/// <summary>Follows the player's character, and looks ahead to where it aims.</summary>
public sealed class CameraStateFollow : CameraFollowing
{
    protected override void OnEnterState(object? param)
    {
        BattleEvents.WeaponJoystickDown.Register(OnWeaponJoystickDown);
        BattleEvents.WeaponJoystickUp.Register(OnWeaponJoystickUp);
        base.OnEnterState(param);
    }

    protected override void OnLeaveState()
    {
        BattleEvents.WeaponJoystickDown.Unregister(OnWeaponJoystickDown);
        BattleEvents.WeaponJoystickUp.Unregister(OnWeaponJoystickUp);
    }

    protected override void OnUpdate()
    {
        if (Target is not { } target) Goto(CameraStateRoot.ChildStateId.Init);
        else if (!target.Alive) Goto(CameraStateRoot.ChildStateId.Dead);
        else Follow(target, Controller.CameraOffset + Lead(Aim(target)));
    }

    /// <summary>
    /// Returns the offset with which the camera looks ahead: toward the character's aim, and equally far back, so that more of the map is seen.
    /// </summary>
    static Vec3 Lead(Vec3 aim)
    {
        CameraController controller = Controller;
        float length = MathF.Max(aim.Length - controller.DragThreshold, 0) * controller.DragHeightModulus;
        return (aim.Normalized - controller.Placement.Forward) * length;
    }

    static Vec3 Aim(Character target) => target.Engine.Type switch
    {
        LevelType.Replay or LevelType.Watching when target.CurrentSkill is { } skill => RecordedAim(target, skill),
        LevelType.Normal or LevelType.Teaching => GetCurrentNoIdleWeaponJoystick()?.CameraDisplacement() ?? Vec3.Zero,
        _ => Vec3.Zero,
    };

    /// <summary>
    /// Returns a watched character's aim, no longer than the skill's reach. Computer heroes aim at enemies who are far beyond it, and the camera would fly off.
    /// </summary>
    static Vec3 RecordedAim(Character target, SkillCondition skill)
    {
        Vec3 aim = target.GetSkillAimingVector(skill.Slot).vec3;
        return aim.Normalized * MathF.Min(aim.Length, skill.Info.AimMaxLimit.ToFloat);
    }

    static WeaponJoystick? GetCurrentNoIdleWeaponJoystick()
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live()?.Joysticks.Live() is not { } sticks) return null;
        for (int i = sticks.WeaponJoysticks.Length - 1; i >= 0; i--)
        {
            if (sticks.WeaponJoysticks[i].State != WorldJoystick.StateEnum.Idle) return sticks.WeaponJoysticks[i];
        }
        return null;
    }

    void OnWeaponJoystickDown(int slot) => recoverTime = 1;

    /// <summary>Lets the camera return slowly to the character after skills that ask for it.</summary>
    void OnWeaponJoystickUp(bool isShot, bool isCameraLate, int slot)
    {
        if (isShot && isCameraLate) recoverTime = 0;
    }
}

/// <summary>Follows a character that is only watched, dead or alive.</summary>
public sealed class CameraWatchFollow : CameraFollowing
{
    Character? followTarget;

    protected override void OnEnterState(object? param)
    {
        base.OnEnterState(param);
        if (Engine?.GetFocusedCharacter() is not { } focused) return;
        followTarget = focused;
        if (focused.Actor.Live() is { } actor) actor.IsRendering = actor.IsVisible = true;
    }

    protected override void OnUpdate()
    {
        if (Target is null) Goto(CameraStateRoot.ChildStateId.Init);
        else if (followTarget is { } followed) Follow(followed, Controller.CameraOffset);
    }
}
