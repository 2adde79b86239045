using System.Collections.Generic;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// A mark on the screen that stays over an object of the map. Created by <see cref="HUDManager.CreateHudSceneObject"/>; the caller updates the mark and
/// releases it. Off the screen it keeps running, but is not drawn.
/// </summary>
public class HUDSceneObject : PoolCtrl
{
    /// <summary>How far the mark of a map object may lie outside the screen before it is hidden, as a share of the screen.</summary>
    const float Rim = 0.05f;

    /// <summary>Offset from an object of the map to its mark, in world units.</summary>
    public float OffsetX, OffsetY, OffsetZ;

    Placement? sceneObject;
    Drawable? targRenderer;
    CameraView? mainCamera;
    RectPlacement? canvasTrans, trans;
    List<Widget> images = [];

    /// <summary>Whether the mark is drawn: its map object can be seen on the screen.</summary>
    protected bool IsDrawn { get; private set; }

    /// <param name="targRenderer">The mark is only drawn while this part of the scene is visible. Null for no such condition.</param>
    public virtual void Init(Placement? sceneObject, CameraView? mainCamera, RectPlacement? canvasTrans, Drawable? targRenderer)
    {
        (this.sceneObject, this.mainCamera, this.canvasTrans, this.targRenderer) = (sceneObject, mainCamera, canvasTrans, targRenderer);
        trans = Placement as RectPlacement;
        Placement.LocalPosition = Vec3.Zero;
        Placement.LocalScale = Vec3.One;
        images = Object.AllBelow<Widget>();
        SetVisualEnable(true, true);
    }

    /// <summary>Moves the mark to where its map object lies on the screen. Called after the camera has moved.</summary>
    public virtual void UpdatePos()
    {
        if (sceneObject.Live() is not { } thing || trans is null || mainCamera.Live() is not { } camera || canvasTrans.Live() is not { } canvas)
            return;
        Vec3 seen = camera.ToViewport(thing.Position + new Vec3(OffsetX, OffsetY, OffsetZ));
        bool isSeen = (targRenderer is null || targRenderer.Live() is { IsSeen: true }) && CheckVisualEnable(seen);
        SetVisualEnable(isSeen, false);
        if (isSeen) trans.AnchoredPosition = (Vec2)seen * canvas.Size;
    }

    public void SetActive(bool active)
    {
        if (Object.Live() is { } mark) mark.Active = active;
    }

    /// <param name="forceSet">Whether to set all widgets of the mark even if <paramref name="enable"/> has not changed since the last call.</param>
    public void SetVisualEnable(bool enable, bool forceSet)
    {
        if (IsDrawn == enable && !forceSet) return;
        IsDrawn = enable;
        foreach (Widget image in images) image.Draws = enable;
    }

    public static bool CheckVisualEnable(Vec3 viewport) => HUDManager.IsOnScreen(viewport, Rim);

    public Vec2 WorldPosToCanvasPos(Vec3 worldPos) =>
        mainCamera.Live() is { } camera && canvasTrans.Live() is { } canvas ? (Vec2)camera.ToViewport(worldPos) * canvas.Size : Vec2.Zero;
}
