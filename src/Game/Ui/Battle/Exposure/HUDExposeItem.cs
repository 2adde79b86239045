using System;

namespace DravGame;

/// <summary>A mark beside the player's hero that points to an enemy who is heard but not seen. Disappears by itself.</summary>
public sealed class HUDExposeItem : PoolCtrl
{
    /// <summary>
    /// Degrees between two directions of the arrow towards a hidden enemy. Only eight directions exist, because sounds cannot be located exactly.
    /// </summary>
    const float Step = 45;

    Placement? rotateImg, staticImage;
    BattleExposeCtrl.ExposeItemCfg? cfg;
    float surviveTime;

    /// <summary>Offset from the player's hero to the hidden enemy when the mark appeared.</summary>
    Vec3 relativeOffset;

    public BattleExposeCtrl.EffectType Type => cfg?.type ?? BattleExposeCtrl.EffectType.UI_None;
    public Character? Owner { get; private set; }
    public float StartTime { get; private set; }

    /// <summary>Shows the mark that points to a hidden enemy, or restarts its time.</summary>
    public void InitInfo(BattleExposeCtrl.ExposeItemCfg cfg, Character owner)
    {
        (this.cfg, Owner, StartTime, surviveTime) = (cfg, owner, Clock.GameTime, cfg.SurviveTime);
        rotateImg = Placement.Find("UI_Rotation");
        staticImage = Placement.Find("UI_Static");
        Placement.LocalRotation = Quat.Identity;
        Object.Active = true;
        UpdatePos();
        // The static picture of the mark stays upright on the screen, whichever way the camera looks.
        staticImage?.TurnOnGround(CameraController.Instance?.CameraRotate ?? 0);
    }

    public void OnEnd()
    {
        surviveTime = 0;
        Owner = null;
        if (IsInitialized()) Release();
        else Object.Active = false;
    }

    protected override bool OnUpdate(float deltaTime)
    {
        if (cfg is null || Owner is null) return false;
        surviveTime -= deltaTime;
        if (surviveTime < 0) OnEnd();
        else if (cfg.isRelative) Placement.Position = GetMainCharTransPos() + relativeOffset;
        else UpdatePos();
        return true;
    }

    void UpdatePos()
    {
        if (Owner?.Actor.Live() is not { } enemy)
        {
            OnEnd();
            return;
        }
        Vec3 hero = GetMainCharTransPos(), way = (enemy.Placement.Position - hero).Normalized;
        relativeOffset = (way * cfg!.Radius) with { Y = cfg.heightOffset };
        Placement.Position = hero + relativeOffset;
        if (rotateImg is null) return;
        float yaw = GizmoShapes.YawFromForward(-way);
        rotateImg.Rotation = Quat.FromAngles(0, MathF.Round(yaw / Step) * Step, 0);
    }

    static Vec3 GetMainCharTransPos() => BattleEngine.Current?.GetFocusedCharacter()?.Actor.Live()?.Placement.Position ?? Vec3.Zero;
}
