using System;
using Engine.Visuals;

namespace DravGame;

// Shows the wall of light around the safe area, which moves and shrinks with the area.
public sealed partial class SurvivalCircle
{
    const string Model = "Mesh_DTS", Texture = "_MainTex_ST";
    const int OutsideTip = 404;
    const float HighestScale = 11, TilingUpward = 0.6f;

    Drawable? circleRender;
    bool isFirstGetCircleDamage = true;

    /// <summary>Returns how often the texture is repeated around the wall of light, given the wall's scale.</summary>
    public static float GetTilingByScale(float scale) => 0.5f + 7.5f * Math.Clamp(scale / HighestScale, 0, 1);

    void FindModel() => circleRender = Placement.Find(Model)?.Object.Get<Drawable>();

    void ShowModel()
    {
        float scale = Radius.ToFloat / ModelBaseRadius;
        Placement.Position = Centre.vec3;
        Placement.LocalScale = new Vec3(scale, 1, scale);
        if (circleRender.Live() is { } wall) wall.OwnMaterial.Values.Vectors[Texture] = new Vec4(GetTilingByScale(scale), TilingUpward, 0, 0);
    }

    /// <summary>Shows a tip about the safe area, once, when the player's hero is outside.</summary>
    void ShowTipOnce()
    {
        if (!isFirstGetCircleDamage) return;
        isFirstGetCircleDamage = false;
        BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, StringMgr.GetStrByID(eStringTypeEnum.Event, OutsideTip), null);
    }
}
