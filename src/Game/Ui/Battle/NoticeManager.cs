using System;
using System.Linq;
using DravGame.Framework;

namespace DravGame;

/// <summary>Shows what has just happened in the match, one notice after another.</summary>
public partial class NoticeManager : SingletonBehaviour<NoticeManager>
{
    /// <param name="senderIndex">The player whom the notice is about.</param>
    /// <param name="args">Of a kill the killer and the victim.</param>
    public void AddNotice(int noticeID, int senderIndex, NoticeType _type, params object?[] args) { }

    public static TableBattleInfomationInfoConfig? GetInfoCfg(int noticeID) =>
        GetInfoCfg(TableBattleInfomationScriptable.Get()?.GetData(noticeID));

    /// <summary>How the notice is shown in the mode that is being played; nothing where it is switched off.</summary>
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
