using Kessbar;

namespace DravGame;

/// <summary>One message of a <see cref="CycleScroll"/>.</summary>
public class ScrollItem : SceneComponent
{
    /// <summary>How many more times the message will pass through the ticker; 0 or less when the item is empty.</summary>
    [NotSaved] public int ShowTimes;

    public virtual void Parse(object data) { }
    public virtual void ResetInfo() { }
}

/// <summary>A message of the ticker that script functions fill and clear.</summary>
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
