using System;
using System.Collections.Generic;
using DravGame.Framework;
using Engine.Ui;
using Engine.Visuals;
using Ombe;

namespace DravGame;

/// <summary>Small operations on elements of the interface, for panels and scripts.</summary>
public static partial class DravUIUtility
{
    public const int c_hideLayer = 31, c_uiLayer = 5;
    public const float defaultAspectratio = 16f / 9, defaultFOV = 30;
    public const int DefaultCharacterID = 1, DefaultShowCountDownUITime = 5;
    public const int GENIUSITEMSCOUNT = 12, GENIUSCSVINDEX = 10, GENIUSCHARACTERINDEX = 1000, GENIUSSHEETMAXCOUNT = 5, GENIUSLEVELMAXCOUNT = 4;

    /// <summary>A position far outside the screen. Elements that are moved there are hidden, but keep running.</summary>
    public static readonly Vec2 InfinityPosition2D = new(1e6f, 1e6f);
    public static readonly Vec3 InfinityPosition3D = new(1e6f, 1e6f, 0);

    /// <summary>The highest level of the growth mode.</summary>
    public static int IOMAXLEVEL = 20;

    public static string s_Sprite_Dynamic_HeadLook_Dir = "Images/StarAvatars/";

    public static Colour FriendHpColor = Colour.Hex("#21FFFA");
    public static Colour NeutralHpColor = Colour.Hex("#D06400");
    public static Colour EnemyHpColor = Colour.Hex("#D00000");
    /// <summary>Colour of the marks that divide a health bar into cells.</summary>
    public static Colour IntervalColor = Colour.Hex("#0096FA");
    /// <summary>Colour behind the health bar of a friend.</summary>
    public static Colour FriendBGColor = Colour.Hex("#0096FA");
    /// <summary>Colour behind the health bar of an enemy.</summary>
    public static Colour EnemyBGColor = Colour.Hex("#910207");

    /// <summary>Sprites by the name of their sheet. Holds an empty list for a sheet without sprites, so that it is not loaded again.</summary>
    public static Dictionary<string, List<Sprite>> dict = [];
    /// <summary>Sprites found so far, by the names of sheet and sprite.</summary>
    static readonly Dictionary<string, Sprite> SpriteDic = [];

    static DravUIUtility() => StaticState.OnReset(ClearSpriteFromSheet);

    /// <param name="name">Name of the sheet, an underscore, and name of the sprite.</param>
    public static Sprite? GetSpriteFromSheet(string? name)
    {
        if (name?.LastIndexOf('_') is not (>= 0 and var end)) return null;
        if (SpriteDic.TryGetValue(name, out Sprite? known)) return known;
        string sheet = name[..end], own = name[(end + 1)..];
        if (!dict.TryGetValue(sheet, out var sprites))
        {
            dict[sheet] = sprites = Engine.Content.Store.LoadAll<Sprite>(sheet);
            if (sprites.Count == 0) MDebug.LogError($"Resources Load Failed,check route : {sheet}  name:{name}");
        }
        Sprite? found = sprites.Find(sprite => sprite.Name == own);
        if (found is not null) SpriteDic[name] = found;
        return found;
    }

    public static void ClearSpriteFromSheet()
    {
        dict.Clear();
        SpriteDic.Clear();
    }

    /// <summary>Returns the icon that all game modes share. <paramref name="name"/> has no effect.</summary>
    public static Sprite? GetSpriteFromPrefab(string name)
    {
        if (RM.Instance.GetResource<SceneObject>("Prefabs/UI/GameModes/IO") is { } template) return template.Get<Image>()?.Sprite;
        MDebug.LogError("目标预制体没有找到");
        return null;
    }

    /// <summary>Sets the sprite of an image, or removes it when no sheet has that name.</summary>
    public static void SetImageFormAtlas(SceneObject? go, string name)
    {
        if (CanHaveImage(go, name) && go!.Get<Image>() is { } image) image.Sprite = GetSpriteFromSheet(name);
    }

    /// <summary>Sets the sprite of an image. Without a picture at that path the image stays as it is.</summary>
    public static void SetImage(SceneObject? go, string path)
    {
        if (CanHaveImage(go, path) && go!.Get<Image>() is { } image && Kessbar.Util.GetSprite(path) is { } sprite) image.Sprite = sprite;
    }

    public static void SetText(SceneObject? go, string text)
    {
        if (go.Live() is null) MDebug.LogError("SetText : no object for " + text);
        else if (go!.Get<Text>() is { } label) label.Content = text;
    }

    /// <summary>Keeps a player's text from acting as markup, by an invisible character after each angle bracket that could begin a tag.</summary>
    public static string Plain(string text) => text.Replace("<", "<\u200B");

    /// <summary>Shortens a text to a number of characters. The last one is an ellipsis if something was cut.</summary>
    public static string Shortened(string text, int letters)
    {
        if (text.Length <= letters) return text;
        int end = letters - 1;
        if (char.IsHighSurrogate(text[end - 1])) end--;
        return text[..end].TrimEnd() + "…";
    }

    /// <summary>Sets the colour of a widget, with components from 0 to 255. Components below 0 stay as they are.</summary>
    public static void SetColor(SceneObject go, float r, float g, float b, float a)
    {
        if (go.Get<Widget>() is not { } widget) return;
        Colour now = widget.Colour;
        widget.Colour = new Colour(r < 0 ? now.R : r / 255, g < 0 ? now.G : g / 255, b < 0 ? now.B : b / 255, a < 0 ? now.A : a / 255);
    }

    /// <summary>Sets the colour of an object's widget and of all active widgets below it, with components from 0 to 1.</summary>
    public static void SetColorInChildren(SceneObject go, float r, float g, float b, float a)
    {
        foreach (Widget widget in go.AllBelow<Widget>())
            if (widget.Object == go || widget.Object.ActiveInScene) widget.Colour = new Colour(r, g, b, a);
    }

    public static void SetPosY(SceneObject go, float y)
    {
        if (go.Placement is RectPlacement rect) rect.AnchoredPosition3D = rect.AnchoredPosition3D with { Y = y };
        else go.Placement.LocalPosition = go.Placement.LocalPosition with { Y = y };
    }

    /// <summary>Scrolls a list. Position 0 is its lower or left end, 1 the opposite end.</summary>
    public static void ListMoveTo(SceneObject go, float v, bool isVertical)
    {
        if (go.Get<ScrollView>() is not { } list) return;
        if (isVertical) list.VerticalPosition = v;
        else list.HorizontalPosition = v;
    }

    public static void SetScale(SceneObject go, float x, float y, float z) => go.Placement.LocalScale = new Vec3(x, y, z);

    public static SceneObject? CloneObject(SceneObject? go)
    {
        if (go.Live() is not null) return SceneObject.Copy(go!);
        MDebug.LogError("CloneObject : null");
        return null;
    }

    public static List<int> ArrayToList(int[] array) => [.. array];

    public static LuaTimerEvent RegistTimer(string module, string func, float interval, int callTimes, float delay) =>
        Regist(new LuaTimerEvent(module, func, interval, callTimes, delay));

    public static LuaTimerEvent RegistTimer(_D_Timer_Exten func, float interval, int callTimes, float delay) =>
        Regist(new LuaTimerEvent(func, interval, callTimes, delay));

    public static int GetMiscValues(int key, int defaultValue) => MiscValues.Get(key, defaultValue);
    public static float GetConstantValue(int key) => GameConst.GetConst(key, VFixedPoint.Zero).ToFloat;

    /// <summary>
    /// Fills numbers into the description of a skill: "#StdDamage#" is a column of the skill, "#0-BuffTime#" a column of its first buff. Unknown names stay in
    /// the text.
    /// </summary>
    public static string ReplaceSkillDetail(string text, int skillId)
    {
        string[] parts = text.Split('#');
        if (parts.Length < 2 || TableSkillScriptable.Get()?.GetData(skillId) is not { } skill) return text;
        for (int i = 1; i < parts.Length; i += 2)
            if (ValueOf(skill, parts[i]) is { } value) text = text.Replace($"#{parts[i]}#", value);
        return text;
    }

    static string? ValueOf(TableSkill skill, string asked)
    {
        string[] words = asked.Split('-');
        if (words.Length < 2) return ZolvUtils.GetProperty(skill, asked.Replace(" ", ""))?.ToString();
        if (words.Length > 2 || words[1] is not ("BuffTime" or "AttributeEffectFactor") || !int.TryParse(words[0], out int place)
            || (uint)place >= (uint)skill.BuffID.Length || Skill.BuffMgr.GetBuffInfo(skill.BuffID[place]) is not { } buff) return null;
        return ZolvUtils.GetProperty(buff, words[1]) is VFixedPoint number ? Math.Abs(number.ToInt).ToString() : null;
    }

    static bool CanHaveImage(SceneObject? go, string name)
    {
        if (go.Live() is not null && !string.IsNullOrEmpty(name)) return true;
        MDebug.LogError($"SetImage : {go?.Name ?? "no object"} , {name}");
        return false;
    }

    static LuaTimerEvent Regist(LuaTimerEvent timer)
    {
        Ombe.TimerMgr.Instance?.RegistTimer(timer);
        return timer;
    }
}
