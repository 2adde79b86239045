using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the statistics of the current stretch of fighting, on which the praise for good play depends.</summary>
public sealed class UIDebugShowTime : SceneComponent
{
    const string Line = "------------", Nothing = "NA";
    const float RowWidth = 360, RowHeight = 24;

    public Colour textColor = Colour.White;
    public int fontSize = 20;

    readonly List<(Text Text, string Name, Func<string> GetValue)> data = [];

    public override void OnFirstFrame()
    {
        if (BattleEngine.Current?.Stats.showTimeStats is not { } stats)
        {
            IsEnabled = false;
            return;
        }
        AddData("持续时间", () => stats.m_session.active ? Seconds(stats.m_session.duration) : Nothing);
        AddData("刷新计时", () => stats.m_session.active ? Seconds(stats.m_session.lastActiveDuration) : Nothing);
        AddSplitLine();
        AddData("主武器射击次数", () => Count(stats.m_session.mainWeaponShotCount));
        AddData("主武器Miss次数", () => Count(stats.m_session.mainWeaponMissCount));
        AddData("主武器准确率", () => ConvertVFixedPoint(stats.m_session.mainWeaponAccuracy));
        AddSplitLine();
        AddData("主武器伤害次数", () => Count(stats.m_session.mainWeaponDamageInstanceCount));
        AddData("主武器暴击次数", () => Count(stats.m_session.mainWeaponCritCount));
        AddData("主武器暴击率", () => ConvertVFixedPoint(stats.m_session.mainWeaponCritRate));
        AddSplitLine();
        AddData("总伤害", () => ConvertVFixedPoint(stats.m_session.totalDamage));
        AddData("平均伤害", () => ConvertVFixedPoint(stats.m_session.averageDamage));
        AddData("总治疗", () => ConvertVFixedPoint(stats.m_session.totalCure));
        AddData("平均治疗", () => ConvertVFixedPoint(stats.m_session.averageCure));
    }

    public override void OnFrame()
    {
        foreach (var (text, name, value) in data) text.Content = $"{name}: {value()}";
    }

    public void AddData(string name, Func<string> getValue)
    {
        var place = new RectPlacement();
        _ = new SceneObject(name, place) { Layer = Object.Layer };
        place.SetParent(Placement, false);
        place.SizeDelta = new Vec2(RowWidth, RowHeight);
        var text = place.Object.Add<Text>();
        (text.FontSize, text.Colour, text.TakesHits) = (fontSize, textColor, false);
        data.Add((text, StringMgr.GetWord(name), getValue));
    }

    public void AddSplitLine() => AddData(Line, static () => "");

    public static string ConvertVFixedPoint(VFixedPoint f) => f.ToFloat.ToString("N2", CultureInfo.InvariantCulture);

    static string Seconds(VFixedPoint time) => time.ToFloat.ToString(CultureInfo.InvariantCulture);
    static string Count(int count) => count.ToString(CultureInfo.InvariantCulture);
}
