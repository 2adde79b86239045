using DravGame.Framework;
using Engine.Platform;

namespace DravGame;

/// <summary>The clipboard, for scripts.</summary>
public static class Clipboard
{
    public static void CopyToClipboard(string input) => AndroidClipboardUtil.Copy(input);
}

/// <summary>The phone's clipboard, through a native plug-in. Without the plug-in nothing is copied, and pasting returns an empty text.</summary>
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

    /// <summary>Returns whether the plug-in for the phone's clipboard is available. Tries to create it if it is not.</summary>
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
