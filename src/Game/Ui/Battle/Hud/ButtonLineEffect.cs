namespace DravGame;

/// <summary>Lets an effect fly from a place in the world to a button, and fade there.</summary>
public sealed class ButtonLineEffect : SceneComponent
{
    /// <summary>The effect that flies to the button.</summary>
    public SceneObject LineEffect = null!;

    float LineEffectMoveTime, LineEffectFadeTime;
    Placement? targetTransform;

    /// <param name="moveTime">Seconds until the effect reaches the button.</param>
    /// <param name="fadeTime">Seconds that the effect then takes to fade.</param>
    public void StartLineEffect(Vec3 startWorldPos, Placement? targetButton, float moveTime, float fadeTime)
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is null) return;
        (LineEffectMoveTime, LineEffectFadeTime) = (moveTime, fadeTime);
        targetTransform = targetButton;
        if (targetButton is null || CameraController.MainCamera is not { } camera) return;
        Vec3 start = camera.ToPixels(startWorldPos);
        LineEffect.Placement.Position = new Vec3(start.X, start.Y, targetButton.Position.Z);
        LineEffect.Active = true;
    }

    public override void OnFrame()
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is null) return;
        float dt = Clock.FrameTime;
        if (LineEffectMoveTime > 0) Fly(dt);
        else if (LineEffectFadeTime > dt) LineEffectFadeTime -= dt;
        else if (LineEffectFadeTime > 0)
        {
            LineEffect.Active = false;
            LineEffectFadeTime = 0;
        }
    }

    void Fly(float dt)
    {
        if (targetTransform.Live() is not { } target) return;
        Placement flying = LineEffect.Placement;
        bool arrives = LineEffectMoveTime <= dt;
        flying.Position = arrives ? target.Position : flying.Position + (target.Position - flying.Position) * (dt / LineEffectMoveTime);
        LineEffectMoveTime = arrives ? 0 : LineEffectMoveTime - dt;
    }
}
