using System;
using Engine.Sounds;
using Engine.Ui;

namespace DravGame;

/// <summary>A red arc around the player's hero that points to the last attacker. Disappears by itself.</summary>
public sealed class UIHitIndicator : PoolCtrl
{
    const float FullTurn = 360, Degrees = 180 / MathF.PI;

    [NotSaved] public float duration = 5, elapsedTime;

    public override void Initialize()
    {
        base.Initialize();
        elapsedTime = 0;
        // Not played by the emitter itself: it wakes already when the pool creates it, and the sound cannot start again so soon.
        Object.Get<SoundEmitter>()?.Play();
    }

    /// <param name="dir">Direction to the attacker on the screen.</param>
    /// <param name="angle">Width of the red arc, in degrees.</param>
    public void SetDirAndAngle(Vec3 dir, float angle, float alpha, float duration)
    {
        this.duration = duration;
        var image = Object.Get<Image>()!;
        image.FillAmount = angle / FullTurn;
        image.Colour = new Colour(1, 0, 0, alpha);
        float length = new Vec2(dir.X, dir.Y).Length;
        float toward = MathF.Acos(Math.Clamp(dir.X / (length > 0 ? length : 1), -1, 1)) * Degrees;
        Placement.LocalAngles = new Vec3(0, 0, angle / 2 + (dir.Y < 0 ? -toward : toward));
    }

    public override void OnLateFrame()
    {
        elapsedTime += Clock.FrameTime;
        if (IsInitialized() && elapsedTime >= duration) Release();
    }
}
