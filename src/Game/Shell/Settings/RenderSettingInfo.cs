using DravGame.ImageEffects;
using DravGame.Rendering;
using Engine.Visuals;

namespace DravGame;

/// <summary>Render quality: the player's choice added to the performance level of the device.</summary>
public sealed class RenderSettingInfo() : SettingInfo(eSettingType.ST_RENDER)
{
    public const int Highest = 4;

    const int MostWished = 2, Middle = 2;

    /// <param name="Glow">Whether bloom and distortion effects are drawn.</param>
    /// <param name="SunShadows">Resolution level of the sun's shadows; 0 for no shadows.</param>
    /// <param name="FinestModel">Finest model detail in use; 0 is the finest there is.</param>
    readonly record struct Level(
        bool Glow, bool Grading, int Preset, int ShaderDetail, bool Decorations, int SunShadows, int FinestModel, bool SwayingFinely,
        bool SwayingCoarsely, bool Texts);

    static readonly Level[] levels =
    [
        new(false, false, 0, 150, false, 0, 1, false, false, false),
        new(false, false, 0, 200, false, 2, 1, false, false, true),
        new(false, false, 0, 250, false, 2, 0, false, false, true),
        new(false, true, 1, 300, false, 3, 0, true, false, true),
        new(true, true, 2, 350, true, 4, 0, true, true, true),
    ];

    int realRenderLevel;

    public int GetRealRenderLevel() => realRenderLevel;

    public override void SetValue(int value)
    {
        if (value is < 0 or > MostWished)
        {
            MDebug.LogError("_iValue out of range");
            value = 0;
        }
        base.SetValue(value);
        SetRealRenderLevel(value + GetDeviceLevel());
    }

    public void SetRealRenderLevel(int value)
    {
        if ((uint)value >= (uint)levels.Length)
        {
            MDebug.LogError("SetQualityLevel Out of range!");
            value = Middle;
        }
        realRenderLevel = value;
        Level level = levels[value];
        post_Distortion.Enable = post_Bloom.Enable = level.Glow;
        post_ColorCorrection2DLut.Enable = level.Grading;
        Quality.Preset = level.Preset;
        Quality.ShaderDetail = level.ShaderDetail;
        Quality.FinestModel = level.FinestModel;
        MapDataPresentation.ShowDecorations = level.Decorations;
        // The resolution of the sun's shadows is set before they are switched on, since that reads the resolution.
        sync_SunDir.Resolution = level.SunShadows;
        sync_SunDir.Enable = level.SunShadows > 0;
        ClothManager.HighPolyActorEnabled = level.SwayingFinely;
        ClothManager.LowPolyActorEnabled = level.SwayingCoarsely;
        PopupText.EnablePopupText = EffectComponent.EnableUIEffect = level.Texts;
    }
}
