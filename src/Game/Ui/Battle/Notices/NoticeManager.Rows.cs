using System;
using System.Linq;

namespace DravGame;

// Finds the look of a notice in the current game mode.
public sealed partial class NoticeManager
{
    public static TableBattleInfomationInfoConfig? GetInfoCfg(int noticeID) =>
        GetInfoCfg(TableBattleInfomationScriptable.Get()?.GetData(noticeID));

    /// <summary>Look of a notice in the current game mode; null if the notice is switched off there.</summary>
    public static TableBattleInfomationInfoConfig? GetInfoCfg(TableBattleInfomation? info) =>
        GetInfoCfgID(info) is > 0 and int id ? TableBattleInfomationInfoConfigScriptable.Get()?.GetData(id) : null;

    public static int GetInfoCfgID(TableBattleInfomation? info)
    {
        if (info is null || BattleEngine.Current is not { } engine) return -1;
        int mode = engine.MapConfig?.MapMode ?? 0;
        int id = (uint)mode < (uint)info.Configs.Length ? info.Configs[mode] : 0;
        return id == 0 ? info.Configs.FirstOrDefault(-1) : Math.Max(id, -1);
    }
}
