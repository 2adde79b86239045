using System;
using System.Collections;
using System.Globalization;
using System.IO;
using System.Linq;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;
using DravNet;

namespace DravGame;

/// <summary>General helpers of the client: scene objects, coroutines, log files, device data.</summary>
public static partial class ZolvUtils
{
    /// <summary>Characters that at least one operating system forbids in file names.</summary>
    const string Forbidden = "<>:\"/\\|?*";


    /// <summary>Parameter bytes for match commands that have no parameters.</summary>
    public static readonly byte[] EmptyParams = [];

    public static string DeviceType => "android";

    /// <summary>Returns the object with the given name below the root, or anywhere in the scene without a root. Creates it when it is missing.</summary>
    public static SceneObject GetRoot(string name, SceneObject? root = null)
    {
        if (root.Live() is null) return World.Find(name) ?? new SceneObject(name);
        if (root!.Placement.Find(name) is { } found) return found.Object;
        var made = new SceneObject(name);
        made.Placement.SetParent(root.Placement);
        return made;
    }

    /// <summary>Returns the path to a node from its ancestor named <paramref name="stopName"/>, or from the topmost one.</summary>
    public static string GetRootPath(Placement? tran, string stopName)
    {
        string path = "";
        for (; tran is not null; tran = tran.Parent)
        {
            path = path == "" ? tran.Name : tran.Name + "/" + path;
            if (tran.Name.Equals(stopName, StringComparison.OrdinalIgnoreCase)) break;
        }
        return path;
    }

    public static void CopyToClipboard(string input) => Loop.BackEnd.Ask(new HostRequest(HostWish.Clipboard, input));

    public static void SafeSetActiveSelf(SceneObject? obj, bool isActive)
    {
        if (obj.Live() is null) MDebug.LogError("safe set active, obj is null");
        else obj!.Active = isActive;
    }

    public static void SafeDestroy(SceneObject? obj) => obj?.Destroy();

    /// <summary>Runs a coroutine and calls <paramref name="onFinish"/> at its end, with the exception that ended it or null.</summary>
    public static Routine SafeStartRoutine(SceneComponent host, IEnumerator enumerator, Action<Exception?>? onFinish) =>
        host.Run(CatchedRoutineRunner(enumerator, onFinish));

    public static IEnumerator CatchedRoutineRunner(IEnumerator enumerator, Action<Exception?>? onFinish)
    {
        using var ended = enumerator as IDisposable;
        Exception? failure = null;
        while (true)
        {
            try
            {
                if (!enumerator.MoveNext()) break;
            }
            catch (Exception caught)
            {
                failure = caught;
                break;
            }
            yield return enumerator.Current;
        }
        onFinish?.Invoke(failure);
    }

    public static float SecondToMillisecond(float seconds) => seconds * 1000;
    public static float MillisecondToSecond(float millisend) => millisend / 1000;

    /// <summary>Returns the full path for a new log or replay; <paramref name="filename"/> is its path in the folder for saved data.</summary>
    public static string GetLogFileName(string logType, out string filename, string buildNo, int battleId, string playerName, long playerId)
    {
        string saved = Loop.BackEnd.Facts.SavedFolder;
        Directory.CreateDirectory(saved + GameConst.LogFolder);
        filename = GameConst.LogFolder + "/" + NameOfLog(logType, buildNo, battleId, playerName, playerId);
        return saved + filename;
    }

    internal static string NameOfLog(string logType, string buildNo, int battleId, string playerName, long playerId)
    {
        string name = $"{battleId}_{buildNo}_{logType}_{DateTime.Now:MMddHHmmss}_{playerName}_{playerId}_.{GameConst.LogSuffix}";
        return string.Concat(name.Select(c => char.IsControl(c) || Forbidden.Contains(c) ? '_' : c));
    }

    public static pb_device_info GetDeviceInfo()
    {
        DeviceFacts facts = Loop.BackEnd.Facts;
        return new pb_device_info
        {
            os = DeviceType,
            name = facts.Name,
            type = facts.Form,
            model = facts.Model,
            max_texture_size = facts.LargestTexture,
            system_memory_size = facts.MemoryMegabytes,
            graphics_memory_size = facts.GraphicsMemoryMegabytes,
            version = $"{AssetsMgtConst.CurrentVersion} Build:{AssetsMgtConst.BuildNum}",
            deviceUniqueIdentifier = facts.UniqueId,
            graphicsDeviceID = facts.GraphicsId,
            graphicsDeviceName = facts.GraphicsName,
            graphicsDeviceType = facts.GraphicsKind,
            graphicsDeviceVersion = facts.GraphicsVersion,
            graphicsMultiThreaded = facts.DrawsOnOwnThread,
            graphicsShaderLevel = facts.ShaderLevel,
            width = facts.ScreenWidth,
            height = facts.ScreenHeight,
            access_network_info = facts is { IsOnline: true, IsOnLocalNetwork: true } ? "wifi" : "carrier",
        };
    }

    public static bool IsMemoryEnough()
    {
        if (GameConst.LeastMemory.InTable is { } limit)
            return Loop.BackEnd.Facts.MemoryMegabytes > limit.ToInt;
        MDebug.LogError("Constant table doesn't contain a key 8");
        return true;
    }

    public static object? GetProperty(Type type, string propertyName, object? obj) => type.GetProperty(propertyName)?.GetValue(obj);
    public static object? GetProperty(object obj, string propertyName) => GetProperty(obj.GetType(), propertyName, obj);

    /// <summary>Returns a property of an object, converted by way of its text if it has another type. Null and blank texts give the default.</summary>
    public static T? GetProperty<T>(object obj, string propertyName)
    {
        object? value = GetProperty(obj, propertyName);
        if (value is T asked) return asked;
        string text = value?.ToString()?.Trim() ?? "";
        return text == "" ? default : (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);
    }

    /// <summary>Returns an array with a new object in every element.</summary>
    public static T[] FillArray<T>(int len) where T : new() => FillArray(len, static () => new T());

    public static T[] FillArray<T>(int len, Func<T>? factoryMethod)
    {
        var filled = new T[len];
        for (int i = 0; i < len && factoryMethod is not null; i++) filled[i] = factoryMethod();
        return filled;
    }

    public static void ClearArray<T>(T[]? array)
    {
        if (array is not null) Array.Clear(array);
    }
}
