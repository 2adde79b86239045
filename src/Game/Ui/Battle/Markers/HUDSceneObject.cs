using System.Collections.Generic;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// A mark on the screen that stays over a thing of the map. It comes from <see cref="HUDManager.CreateHudSceneObject"/>;
/// whoever asked for it sets it and gives it back. Out of sight it goes on living, only nothing of it is drawn.
/// </summary>
public class HUDSceneObject : PoolCtrl
{
    /// <summary>A mark shows until its place is this share of the screen outside.</summary>
    const float Rim = 0.05f;

    /// <summary>From the thing to the mark, in the world.</summary>
    public float OffsetX, OffsetY, OffsetZ;

    Placement? _sceneObject;
    Drawable? _targRenderer;
    CameraView? _mainCamera;
    RectPlacement? _canvasTrans, _trans;
    List<Widget> _images = [];
    bool _imageEnable;

    /// <param name="targRenderer">The mark is only seen while this is.</param>
    public virtual void Init(Placement? sceneObject, CameraView? mainCamera, RectPlacement? canvasTrans, Drawable? targRenderer)
    {
        (_sceneObject, _mainCamera, _canvasTrans, _targRenderer) = (sceneObject, mainCamera, canvasTrans, targRenderer);
        _trans = Placement as RectPlacement;
        Placement.LocalPosition = Vec3.Zero;
        Placement.LocalScale = Vec3.One;
        _images = Object.AllBelow<Widget>();
        SetVisualEnable(true, true);
    }

    /// <summary>When the camera has moved.</summary>
    public virtual void UpdatePos()
    {
        if (_sceneObject.Live() is not { } thing || _trans is null || _mainCamera.Live() is not { } camera || _canvasTrans.Live() is not { } canvas)
            return;
        Vec3 seen = camera.ToViewport(thing.Position + new Vec3(OffsetX, OffsetY, OffsetZ));
        bool isSeen = (_targRenderer is null || _targRenderer.Live() is { IsSeen: true }) && CheckVisualEnable(seen);
        SetVisualEnable(isSeen, false);
        if (isSeen) _trans.AnchoredPosition = (Vec2)seen * canvas.Size;
    }

    public void SetActive(bool active)
    {
        if (Object.Live() is { } mark) mark.Active = active;
    }

    /// <param name="forceSet">Even if they are thought to be so already.</param>
    public void SetVisualEnable(bool enable, bool forceSet)
    {
        if (_imageEnable == enable && !forceSet) return;
        _imageEnable = enable;
        foreach (Widget image in _images) image.Draws = enable;
    }

    public static bool CheckVisualEnable(Vec3 viewport) => HUDManager.IsOnScreen(viewport, Rim);

    public Vec2 WorldPosToCanvasPos(Vec3 worldPos) =>
        _mainCamera.Live() is { } camera && _canvasTrans.Live() is { } canvas ? (Vec2)camera.ToViewport(worldPos) * canvas.Size : Vec2.Zero;
}
