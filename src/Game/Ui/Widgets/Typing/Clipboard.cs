using DravGame.Framework;
using Engine.Platform;

namespace DravGame;

/// <summary>The clipboard, for scripts.</summary>
public static class Clipboard
{
    public static void CopyToClipboard(string input) => AndroidClipboardUtil.Copy(input);
}

/// <summary>The clipboard of the phone's own side. Without it nothing is copied, and what is pasted is empty.</summary>
public static class AndroidClipboardUtil
{
    const string PlugIn = "com.zolv.zendra.androidclipboard.AndroidClipboardPlugin";

    static object? javaObject;

    static AndroidClipboardUtil() => StaticState.OnReset(static () => javaObject = null);

    public static void Init()
    {
        try { javaObject = NativeClasses.CallStatic<object>(PlugIn, "GetInstance", "Null"); }
        catch (NativeFailure) { javaObject = null; }
        if (javaObject is null) MDebug.LogError("Failed to initialize android clipboard plugin.");
    }

    /// <summary>Tries again each time until there is one.</summary>
    public static bool CheckInit()
    {
        if (javaObject is null) Init();
        return javaObject is not null;
    }

    public static void Copy(string msg)
    {
        if (CheckInit()) NativeClasses.Call<object>(javaObject!, "onClickCopy", msg);
    }

    public static string Paste()
    {
        if (!CheckInit()) return "";
        if (NativeClasses.Call<string>(javaObject!, "onClickPaste") is { } text) return text;
        MDebug.LogError("Null message from clipboard");
        return "";
    }
}
