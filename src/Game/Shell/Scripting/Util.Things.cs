using System;
using System.Globalization;
using System.Linq;
using DravGame;
using Engine.Physics;
using Engine.Platform;
using Engine.Visuals;
using Pellmar;

namespace Kessbar;

// Numbers, texts, scene objects and preferences for scripts.
public static partial class Util
{
    const float AboveAll = 100, ToTheGround = 200;

    public static int Int(object o) => Convert.ToInt32(o, CultureInfo.InvariantCulture);
    public static long Long(object o) => Convert.ToInt64(o, CultureInfo.InvariantCulture);
    public static float Float(object o) => MathF.Round(Convert.ToSingle(o, CultureInfo.InvariantCulture), 2);

    public static int Random(int min, int max) => Chance.Range(min, max);
    public static float Random(float min, float max) => Chance.Range(min, max);

    /// <summary>Returns the part of the text after its last underscore.</summary>
    public static string Uid(string uid) => uid[(uid.LastIndexOf('_') + 1)..];

    /// <summary>Milliseconds since 1970, in UTC.</summary>
    public static long GetTime() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>Returns true when the text contains only digits, or is empty.</summary>
    public static bool IsNumber(string number) => number.All(char.IsAsciiDigit);
    public static bool IsNumeric(string? str) => !string.IsNullOrEmpty(str) && str.All(char.IsNumber);

    public static SceneObject? Child(SceneObject go, string subnode) => Child(go.Placement, subnode);
    public static SceneObject? Child(Placement go, string subnode) => go.Find(subnode)?.Object;
    public static SceneObject? Peer(SceneObject go, string subnode) => Peer(go.Placement, subnode);
    public static SceneObject? Peer(Placement go, string subnode) => go.Parent?.Find(subnode)?.Object;
    public static T? Get<T>(SceneObject? go, string subnode) where T : class => go.Live()?.Placement.Find(subnode)?.Object.Get<T>();

    public static void ClearChild(Placement? go)
    {
        for (int i = go.Live()?.Children.Count - 1 ?? -1; i >= 0; i--) go!.Children[i].Object.Destroy();
    }

    /// <summary>Returns the path of an object from the top of the scene, separated by slashes.</summary>
    public static string GetFullName(Placement obj) => obj.Parent is { } parent ? $"{GetFullName(parent)}/{obj.Name}" : obj.Name;

    public static Sprite? GetSprite(string resPath) => TemplateHelper.RMResourcesLoad<Sprite>(resPath + ".png");

    /// <summary>Moves a position vertically onto the ground; unchanged where there is none.</summary>
    public static Vec3 GetVerCollidePos(Vec3 pos) =>
        Rays.Below(pos with { Y = AboveAll }, ToTheGround, LayerManager.Mask.AllBlockPhysics, out RayHit ground)
            ? pos with { Y = ground.Point.Y } : pos;

    /// <summary>Returns the full key of a preference, which contains the user id, so that users do not share preferences.</summary>
    public static string GetKey(string key) => $"{AppConst.AppPrefix}{AppConst.UserId}_{key}";

    public static int GetInt(string key) => Preferences.GetInt(GetKey(key));
    public static void SetInt(string key, int value) => Preferences.SetInt(GetKey(key), value);
    public static string GetString(string key) => Preferences.GetText(GetKey(key));
    public static void SetString(string key, string value) => Preferences.SetText(GetKey(key), value);
    public static bool HasKey(string key) => Preferences.Has(GetKey(key));
    public static void RemoveData(string key) => Preferences.Delete(GetKey(key));

    public static void Log(string str) { }
    public static void LogWarning(string str) { }
    public static void LogError(string str) => MDebug.LogError(str);
}
