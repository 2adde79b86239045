using System.Collections.Generic;
using System.Linq;
using System.Text;
using DravGame;

namespace ClientDataBase;

/// <summary>
/// Lets whoever knows the rules of a table check its rows: once a table is loaded, <see cref="TableRules"/>.
/// </summary>
public sealed class ClientDataChecker : Singleton<ClientDataChecker>
{
    const string Chunk = "ClientDatachecker";

    readonly List<ITableCheckStrategyBase> strategies = [TableRules.Ours(), new TableCheckCommonStrategy()];
    LuaState? luaState;
    string chunk = "";

    /// <summary>A state of its own: the client's scripts are not at home here.</summary>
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

    /// <summary>The first who claims the table checks it.</summary>
    public void Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName)
    {
        if (values.Count > 0) strategies.Find(strategy => strategy.Contains(table.GetTableName()))?.Check(table, values, keyFieldName);
    }

    /// <param name="code">The body of a function that is given "fieldVal" and answers true or false.</param>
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

/// <summary>Knows the rules of some tables.</summary>
public interface ITableCheckStrategyBase
{
    bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName);
    bool Contains(string tableName);
}

/// <summary>Hands each table to the one who has registered for it.</summary>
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

/// <summary>For all other tables there are no rules.</summary>
public sealed class TableCheckCommonStrategy : ITableCheckStrategyBase
{
    public bool Contains(string tableName) => false;
    public bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName) => false;
}
