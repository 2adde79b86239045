using System;
using DravGame;
using Engine.Motion;
using Engine.Ui;
using Engine.Visuals;
using Ombe;
using TintRelation = DravGame.CharacterHeadUI.TintType;

namespace SmallMap;

/// <summary>Mark of a player's hero: the face on a disc in the colour of the hero's side, and an arrow for the direction in which the hero looks.</summary>
public sealed class CharacterIndicator : BaseIndicator
{
    public enum TintType { None, Normal, Rank1st, Revenge }

    /// <summary>Pictures of a hero's mark in one of its looks: the usual one, that of the leader, or that of a revenge target.</summary>
    [Saved]
    public sealed class TintTemplate
    {
        public Sprite? ImageArrow, ImageCircle, ImageBorder;
    }


    [NotSaved] public Character? Character;

    /// <summary>Seconds for which the effect on the hero's mark is shown after the player has sent a message.</summary>
    public float MsgEffectDuration = 5;

    public TintTemplate tintNormal = new(), tint1stRankIO = new(), tintRevengeTarget = new();
    public Image ImageCircle = null!, ImageArrow = null!, Img_HeadIcon = null!, ImageBorder = null!;
    public ClipPlayer? BlinkEffect;

    /// <summary>Effect on the hero's mark after the player has sent a message.</summary>
    public SceneObject? msgEffect;

    /// <summary>Line on the map from the hero to the next safe circle of a survival match.</summary>
    public RectPlacement? lineRect;

    TintType tint;
    SurvivalCircle? circleMgr;
    byte localShow;
    bool isExpose;
    TimerEvent? effectTimer;

    /// <summary>Look of the hero's mark. A revenge target who leads the match keeps the look of the leader.</summary>
    public TintType Tint
    {
        get => tint;
        set
        {
            if (value == tint || value == TintType.Revenge && tint == TintType.Rank1st) return;
            tint = value;
            SetTintType(value);
        }
    }

    /// <summary>Number of current requests to show the hero on the map even if the player cannot see the hero; 0 for none.</summary>
    public byte LocalShow
    {
        get => localShow;
        set => localShow = value;
    }

    public SurvivalCircle? CircleMgr =>
        circleMgr = circleMgr.Live() ?? MapDataHolder.Instance.Live()?.GetMapEvent<SurvivalCircle>(DravGame.EventType.SurvivalCircle);

    public void Init(SmallMapMgr smallMapMgr, Character? character)
    {
        if (character is null)
        {
            MDebug.LogError("CharacterIndicator.Init - character is null!");
            return;
        }
        SmallMapManager = smallMapMgr;
        Character = character;
        SetTintType(TintType.Normal);
        Img_HeadIcon.Sprite = DravUIUtility.GetSpriteFromSheet(character.Info.Avatar ?? "");
        Placement.LocalRotation = Quat.Identity;
        localShow = 0;
    }

    /// <summary>Shows the hero's mark in another look, but only until the mark is painted again.</summary>
    public void SetTintType(TintType type)
    {
        if (type == TintType.None) return;
        ApplySprite(type switch { TintType.Rank1st => tint1stRankIO, TintType.Revenge => tintRevengeTarget, _ => tintNormal });
        if (type == TintType.Normal) ApplyDefaultRepresent();
        else ApplyTint(Colour.White);
        if (BlinkEffect.Live() is { } blink) blink.IsEnabled = type != TintType.Normal;
    }

    public override void Repaint() => SetTintType(tint == TintType.None ? TintType.Normal : tint);

    public void ApplyDefaultRepresent()
    {
        if (Character is not { } character || SmallMapManager.Live() is not { } map) return;
        ApplyTint(character.Engine.MapScript.GetTintType(character) switch
        {
            TintRelation.Ally or TintRelation.OBAlly => map.ClrAlly,
            TintRelation.Self => map.ClrMe,
            TintRelation.OBOrange => map.ClrOBOrange,
            TintRelation.OBPurple => map.ClrOBPurple,
            _ => map.ClrEnemy,
        });
    }

    public void ApplyTint(Colour colour) => ImageBorder.Colour = ImageCircle.Colour = ImageArrow.Colour = colour;

    public void ApplySprite(TintTemplate template)
    {
        ImageBorder.IsEnabled = template.ImageBorder.Live() is not null;
        ImageBorder.Sprite = template.ImageBorder;
        ImageCircle.Sprite = template.ImageCircle;
        ImageArrow.Sprite = template.ImageArrow;
        if (ImageArrow.Placement.Parent is { } arrow) arrow.LocalScale = Vec3.One;
    }

    public void SetLocalShow(bool setOn) => localShow += (byte)(setOn ? 1 : -1);

    /// <summary>Shows the hero's mark even if the player cannot see the hero.</summary>
    public void Expose(TintType tint)
    {
        isExpose = true;
        Tint = tint;
    }

    public void CancelExpose()
    {
        isExpose = false;
        Tint = TintType.Normal;
    }

    public override void DoUpdate(float dt)
    {
        if (Character is not { } character) return;
        bool isWanted = character.Alive && (isExpose || localShow != 0 || character.IsVisible);
        if (isWanted) Snapshot();
        else Placement.LocalPosition = WeaponGizmo.DummyPos;
        Object.Active = isWanted;
        if (lineRect.Live() is not { } line) return;
        line.Object.Active = character.IsMainChar && isOutSurvivalCircle();
        if (line.Object.Active) AdapterLineRect();
    }

    /// <summary>Moves the mark to the hero's position on the map, and turns the arrow in the direction in which the hero looks.</summary>
    public void Snapshot()
    {
        if (Character is not { } character || SmallMapManager.Live() is not { } map) return;
        Placement.LocalPosition = OnMap(character.Position.vec3);
        // The angle allows for the picture, in which the arrow points to the left, and for the map, which is turned like the camera.
        Vec3 face = character.FaceDirection.vec3;
        float turn = -90 - MathF.Atan2(face.X, face.Z) * 180 / MathF.PI;
        ImageArrow.Placement.Rotation = Quat.FromAngles(0, 0, turn + map.BgRotation);
        Img_HeadIcon.Placement.LocalRotation = Quat.FromAngles(0, 0, IsInBigMap ? 0 : -map.BgRotation);
    }

    public bool isOutSurvivalCircle()
    {
        if (Character is not { } character || CircleMgr is not { IsActive: true } circle || circle.IsLastStage()) return false;
        return (character.Position - circle.NextCentre).SetV3Y(VFixedPoint.Zero).sqrMagnitude > circle.NextRadius * circle.NextRadius;
    }

    public void AdapterLineRect()
    {
        if (Character is not { } character || SmallMapManager.Live() is not { } map) return;
        if (CircleMgr is not { } circle || lineRect.Live() is not { } line) return;
        Vec2 way = map.WorldPosToMapPos(circle.NextCentre.vec3, IsInBigMap) - map.WorldPosToMapPos(character.Position.vec3, IsInBigMap);
        line.SizeDelta = new Vec2(way.Length * (IsInBigMap ? BigMapMgr.CurScale.X : 1), line.SizeDelta.Y);
        line.LocalRotation = Quat.FromAngles(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + (IsInBigMap ? map.BgRotation : 0));
    }

    public void ShowMsgSign()
    {
        if (msgEffect.Live() is not { } sign) return;
        sign.Active = true;
        effectTimer?.Stop();
        effectTimer = new TimerEvent(OnCloseEffect, 1, 1, MsgEffectDuration);
        Ombe.TimerMgr.Instance?.RegistTimer(effectTimer);
    }

    public void OnCloseEffect()
    {
        if (msgEffect.Live() is { } sign) sign.Active = false;
    }

    public override void OnDestroyed() => effectTimer?.Stop();

    public override BaseIndicator CreateBigMapInstance(BigMapMgr bigMap, float smallMapBgRotation)
    {
        var copy = (CharacterIndicator)base.CreateBigMapInstance(bigMap, smallMapBgRotation);
        copy.Placement.LocalRotation = Quat.FromAngles(0, 0, -smallMapBgRotation);
        copy.Character = Character;
        (copy.localShow, copy.tint) = (localShow, tint);
        return copy;
    }
}
