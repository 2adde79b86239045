using System.Collections.Generic;
using System.Linq;
using System.Text;
using DravGame;

namespace ClientDataBase;

/// <summary>Checks the rows of each loaded table by the rules in <see cref="TableRules"/>.</summary>
public sealed class ClientDataChecker : Singleton<ClientDataChecker>
{
    const string Chunk = "ClientDatachecker";

    readonly List<ITableCheckStrategyBase> strategies = [TableRules.Ours(), new TableCheckCommonStrategy()];
    LuaState? luaState;
    string chunk = "";

    /// <summary>Lua state for rules written in Lua, separate from the client's scripts.</summary>
    public LuaState LuaState
    {
        get
        {
            if (luaState is not null) return luaState;
            luaState = new LuaState(_ => Encoding.UTF8.GetBytes(chunk));
            luaState.Start();
            return luaState;
        }
    }

    /// <summary>Checks a table by the first set of rules that applies to it.</summary>
    public void Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName)
    {
        if (values.Count > 0) strategies.Find(strategy => strategy.Contains(table.GetTableName()))?.Check(table, values, keyFieldName);
    }

    /// <param name="code">Body of a Lua function that gets "fieldVal" and returns true or false.</param>
    public bool LuaCall(string code, string fieldVal)
    {
        chunk = ConcatLuaCode(code);
        if (LuaState.Run(Chunk) is null) return false;
        object?[]? results = LuaState.Call("tableCheckLua.luaFunc", [fieldVal]);
        if (results is [bool passes]) return passes;
        if (results is not null) MDebug.LogError($"-----:{results.FirstOrDefault() ?? "nothing"} is neither true nor false");
        return false;
    }

    public static bool CallFunc(LuaFunction func, string fieldVal) => func.Ask<string, bool>(fieldVal);

    public static string ConcatLuaCode(string code) =>
        $"  local function luaFunc(fieldVal)     \n{code}\n            end\n\n"
        + $"            tableCheckLua = {{}}\n            tableCheckLua.luaFunc = luaFunc\n        ";

    public void DisposeLua()
    {
        luaState?.Close();
        luaState = null;
    }
}

/// <summary>Rules for one or more tables.</summary>
public interface ITableCheckStrategyBase
{
    bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName);
    bool Contains(string tableName);
}

/// <summary>Checks each table by the rules that are registered for its name.</summary>
public sealed class TableCheckCustomStrategy : ITableCheckStrategyBase
{
    readonly Dictionary<string, ITableCheckStrategyBase> customCheckers = [];

    public bool Contains(string tableName) => customCheckers.ContainsKey(tableName);

    public bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName) =>
        customCheckers[table.GetTableName()].Check(table, values, keyFieldName);

    public void Register(string tableName, ITableCheckStrategyBase checkStrategy)
    {
        if (!customCheckers.TryAdd(tableName, checkStrategy)) MDebug.LogError($"#TableCheck# table[{tableName}] custom check strategy already exist!!");
    }
}

/// <summary>Fallback for tables without registered rules; it checks nothing.</summary>
public sealed class TableCheckCommonStrategy : ITableCheckStrategyBase
{
    public bool Contains(string tableName) => false;
    public bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName) => false;
}
