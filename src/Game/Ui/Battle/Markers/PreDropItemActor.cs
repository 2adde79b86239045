using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// A mark that points at a place off the screen: an icon, the distance and an arrow. The mark lies near the middle of the screen, in the direction of the
/// place. It is hidden while the place itself is on the screen.
/// </summary>
public sealed class PreDropItemActor : PoolCtrl
{
    /// <summary>Greatest distance of a mark from the middle of the screen, sideways and up or down, in canvas units.</summary>
    const float District = 230;

    /// <summary>Frames between two updates of the direction to the marked place. In between the mark glides.</summary>
    const int UpdateLogicInterval = 16;

    /// <summary>Least distance to its new position, in canvas units, at which the mark jumps instead of gliding.</summary>
    const float Jump = 500;

    [Saved] SceneObject? outView, arrow;
    [Saved] Image? icon, dyingCoolDown;
    [Saved] Text? distance;

    NumberLabel? metres;
    Func<Vec3>? targetLocator;
    Vec2 from, to;
    int tick;

    public void Init(Func<Vec3>? locator, int itemID)
    {
        SetItemPositionLocator(locator);
        if (distance is not null) metres ??= new NumberLabel(distance);
        // Marks come from a pool, so the position and the colour of the last use are reset.
        from = to = Vec2.Zero;
        if (icon is not null) icon.Colour = Colour.White;
        if (itemID != -1 && icon is not null)
        {
            if (PictureOf(itemID) is { } picture) icon.Sprite = picture;
            else MDebug.LogError("Cann't find data in TableScreeenArrowUI with key:" + itemID);
        }
        UpdateDyingState(false, 0);
        if (outView is not null) outView.Active = false;
        tick = UpdateLogicInterval;
    }

    /// <param name="locator">Returns the place in the world to point at. Null leaves the mark where it is.</param>
    public void SetItemPositionLocator(Func<Vec3>? locator) => targetLocator = locator;

    public void UpdateDyingState(bool isDying, float percent)
    {
        if (dyingCoolDown is null) return;
        dyingCoolDown.Object.Active = isDying;
        dyingCoolDown.FillAmount = percent;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (targetLocator is null || outView is null || BattleEngine.Current is not { State: BattleEngine.EState.Running } match) return;
        if (match.GetFocusedCharacter() is not { } viewer || CameraController.MainCamera is not { } camera) return;
        Vec3 target = targetLocator();
        if (++tick >= UpdateLogicInterval) Look(camera, target);
        if (outView.Active) metres?.Show((long)Vec3.Distance(viewer.Position.vec3, target), "{0}m");
        if (Placement is RectPlacement rect) rect.AnchoredPosition = Vec2.Lerp(from, to, MathF.Min(1, (tick + 1) / (float)UpdateLogicInterval));
    }

    void Look(CameraView camera, Vec3 target)
    {
        tick = 0;
        Vec3 seen = camera.ToPixels(target);
        Vec2 middle = Screen.Size * 0.5f, pixels = (Vec2)seen;
        bool isBehind = seen.Z < 0;
        outView!.Active = isBehind || pixels.X < 0 || pixels.Y < 0 || pixels.X > Screen.Width || pixels.Y > Screen.Height;
        if (!outView.Active)
        {
            to = Vec2.Zero;
            return;
        }
        // The camera's projection mirrors positions that lie behind the camera.
        Vec2 way = (isBehind ? middle - pixels : pixels - middle) / (Canvas.Of(Placement)?.Top.Scale ?? 1);
        from = to;
        to = new Vec2(Math.Clamp(way.X, -District, District), Math.Clamp(way.Y, -District, District));
        if (Vec2.Distance(from, to) >= Jump || from == Vec2.Zero) from = to;
        if (arrow is not null) arrow.Placement.LocalAngles = new Vec3(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90);
    }

    /// <summary>Finds the picture of a mark: that of a row in the table of arrows, that of an item, or the face of a team-mate.</summary>
    static Sprite? PictureOf(int id)
    {
        string? picture = TableScreeenArrowUIScriptable.Get()?.GetData(id)?.Resource ?? TableItemInBattleScriptable.Get()?.GetData(id)?.Icon;
        if (picture is null && TableCharacterScriptable.Get()?.GetData(id - AirDropItemPanel.PLAYER_ID_BASE) is { } hero)
            picture = TableSkinScriptable.Get()?.GetData(hero.OriginalSkinID)?.Avatar;
        return picture is null ? null : DravUIUtility.GetSpriteFromSheet(picture);
    }
}
