using Engine.Visuals;

namespace DravGame;

/// <summary>How much is drawn: the player's wish on top of what the device can do.</summary>
public sealed class RenderSettingInfo() : SettingInfo(eSettingType.ST_RENDER)
{
    public const int Highest = 4;

    const int MostWished = 2, Middle = 2;

    /// <param name="FinestModel">0 is the finest.</param>
    readonly record struct Level(
        int Preset, int ShaderDetail, bool Decorations, int FinestModel, bool SwayingFinely, bool SwayingCoarsely, bool Texts);

    static readonly Level[] levels =
    [
        new(0, 150, false, 1, false, false, false),
        new(0, 200, false, 1, false, false, true),
        new(0, 250, false, 0, false, false, true),
        new(1, 300, false, 0, true, false, true),
        new(2, 350, true, 0, true, true, true),
    ];

    int iRealRenderLevel;

    public int GetRealRenderLevel() => iRealRenderLevel;

    public override void SetValue(int _iValue)
    {
        if (_iValue is < 0 or > MostWished)
        {
            MDebug.LogError("_iValue out of range");
            _iValue = 0;
        }
        base.SetValue(_iValue);
        SetRealRenderLevel(_iValue + GetDeviceLevel());
    }

    public void SetRealRenderLevel(int _iValue)
    {
        if ((uint)_iValue >= (uint)levels.Length)
        {
            MDebug.LogError("SetQualityLevel Out of range!");
            _iValue = Middle;
        }
        iRealRenderLevel = _iValue;
        Level level = levels[_iValue];
        Quality.Preset = level.Preset;
        Quality.ShaderDetail = level.ShaderDetail;
        Quality.FinestModel = level.FinestModel;
        MapDataPresentation.ShowDecorations = level.Decorations;
        ClothManager.HighPolyActorEnabled = level.SwayingFinely;
        ClothManager.LowPolyActorEnabled = level.SwayingCoarsely;
        PopupText.EnablePopupText = EffectComponent.EnableUIEffect = level.Texts;
    }
}
