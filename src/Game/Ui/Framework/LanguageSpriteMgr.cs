using System.Collections.Generic;
using Engine.Visuals;

namespace DravGame;

/// <summary>Pictures that differ by language. No table lists any, so every lookup returns null.</summary>
public static class LanguageSpriteMgr
{
    public static readonly Dictionary<string, Sprite[]> dict = [];
    public static string LanguageStr = "";

    public static Sprite? GetSpriteByID(int id)
    {
        MDebug.LogError("这个没有csv,不能导出对应的结构，先注释掉");
        return null;
    }
}
