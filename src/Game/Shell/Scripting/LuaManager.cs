using System;
using System.Collections;
using DravGame;

namespace Kessbar;

/// <summary>Owns the script host and updates it in each frame.</summary>
public sealed class LuaManager : Manager
{
    LuaState? lua;

    /// <summary>Starts the scripts. Scripts that are running are closed first.</summary>
    public void InitStart()
    {
        Close();
        lua = new LuaState(new LuaLoader().ReadFile);
        try
        {
            lua.Start();
        }
        catch (DllNotFoundException)
        {
            MDebug.LogError("The menus cannot be shown, because LuaJIT is neither installed nor in the folder of the program. "
                + "On Debian and Ubuntu, install the package libluajit-5.1-2.");
            lua = null;
            return;
        }
        Util.Host = lua;
        DoFile("Main");
        CallFunction0("Main");
    }

    public object?[]? DoFile(string filename) => lua?.Run(filename);
    public object?[]? CallFunction(string funcName, object?[] args) => lua?.Call(funcName, args);
    public object?[]? CallFunctionWithoutLogMiss(string funcName, object?[] args) => lua?.Call(funcName, args, reportMiss: false);
    public void CallFunction0(string funcName) => lua?.Call(funcName, []);
    public void LuaGC() => lua?.Collect();

    public void Close()
    {
        lua?.Close();
        if (Util.Host == lua) Util.Host = null;
        lua = null;
    }

    public override void OnFrame() => lua?.Frame(isLate: false);
    public override void OnLateFrame() => lua?.Frame(isLate: true);
    public override void OnDestroyed() => Close();

    /// <summary>Calls a script back after a wait: a number of seconds, one frame (null), or until another routine has ended.</summary>
    public static Routine Wake(object? what, Action go) => AppFacade.Instance.GetManager<LuaManager>("LuaManager")!.Run(Steps(what, go));

    static IEnumerator Steps(object? what, Action go)
    {
        yield return what;
        go();
    }
}
