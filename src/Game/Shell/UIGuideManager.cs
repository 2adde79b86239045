using DravGame.Framework;
using Engine.Platform;

namespace DravGame;

public enum enUIGUIDE
{
    ACTIVITY = 1, PLAYERINFO_NAME, PLAYERINFO_HEAD, PLAYERINFO, GENIUS_COMMANDO, GENIUS_SNIPER, GENIUS_ASSASSIN, GENIUS_SHOTGUNNER,
    GENIUS_FLAMETHROWER, MASK_NEWPLAYER_IO, MASK_NEWPLAYER_TEAM, MASK_NEWPLAYER_SURVIVAL, MASK_NEWPLAYER_LEVEL = 14, GENIUS = 100, GENIUSITEM = 10000,
}

/// <summary>Stores which hints this installation still has to show.</summary>
public sealed class UIGuideManager : Singleton<UIGuideManager>
{
    public bool GetFirstClickIO => GetUIGuide((int)enUIGUIDE.MASK_NEWPLAYER_IO);
    public bool GetFirstClickTeam => GetUIGuide((int)enUIGUIDE.MASK_NEWPLAYER_TEAM);
    public bool GetFirstClickSurival => GetUIGuide((int)enUIGUIDE.MASK_NEWPLAYER_SURVIVAL);

    /// <summary>
    /// Returns whether to show a hint. The hint on the player's page has no state of its own: it is shown as long as the one on the profile picture.
    /// </summary>
    public bool GetUIGuide(int enIndex) => enIndex switch
    {
        >= 6 and <= 9 or 100 => false,
        1 or 2 or 3 or 10 or 11 or 12 => Read(enIndex, 1),
        4 => Read(3, 1),
        _ => Read(enIndex, 0),
    };

    /// <param name="key">1 to show the hint, 0 to hide it.</param>
    public void SetUIGuide(int enIndex, int key)
    {
        if (enIndex is 4 or >= 6 and <= 9 or 100) return;
        Preferences.SetInt(KeyOf(enIndex), key);
        Preferences.Flush();
    }

    static bool Read(int index, int fallback) => Preferences.GetInt(KeyOf(index), fallback) == 1;
    static string KeyOf(int index) => ((enUIGUIDE)index).ToString();
}

/// <summary>Name and argument of an event that scripts send to each other.</summary>
public sealed class NotiData(string name, object? param)
{
    public string evName = name;
    public object? evParam = param;
}
