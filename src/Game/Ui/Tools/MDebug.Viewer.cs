using EngineLog = Engine.Basics.Log;

namespace DravGame;

public static partial class MDebug
{
    /// <summary>Lets the log viewer open at every error from now on.</summary>
    public static void TryHookLuaErrorLog()
    {
        if (LogViewer.Instance is null) new SceneObject("LogViewer") { KeptAcrossScenes = true }.Add<LogViewer>();
        EngineLog.Written += HandleLog;
    }

    public static void HandleLog(string condition, string stackTrace, LogKind type)
    {
        if (type is LogKind.Error or LogKind.Exception) LogViewer.IsAskedFor = true;
    }
}
