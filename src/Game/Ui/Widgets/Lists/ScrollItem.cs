using Kessbar;

namespace DravGame;

/// <summary>One message of a <see cref="CycleScroll"/>.</summary>
public class ScrollItem : SceneComponent
{
    /// <summary>How often it will pass again; 0 or less: it shows nothing.</summary>
    [NotSaved] public int ShowTimes;

    public virtual void Parse(object data) { }
    public virtual void ResetInfo() { }
}

/// <summary>Script functions fill and clear it.</summary>
public sealed class LuaScrollItem : ScrollItem
{
    public string luaModule = "Module", LuaParseFunc = "FuncParse", LuaResetFunc = "FuncReset";

    public override void Parse(object data)
    {
        if (luaModule != "" && LuaParseFunc != "") Util.CallMethod(luaModule, LuaParseFunc, [Placement, data]);
    }

    public override void ResetInfo()
    {
        if (luaModule != "" && LuaResetFunc != "") Util.CallMethod(luaModule, LuaResetFunc, [Placement]);
    }
}
