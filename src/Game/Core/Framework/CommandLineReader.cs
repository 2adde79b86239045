/*
 * Looks up named values in the single argument that contains the custom prefix. The first lookup
 * parses that argument into a dictionary, which later lookups share until a reset or another call
 * of GetCustomArguments. A name that is not found is logged and answered with the caller's
 * default.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;

namespace DravGame;

/// <summary>Reads named values from one argument of the command line, such as -C:server=1,mode=2.</summary>
public static class CommandLineReader
{
    const string CUSTOM_ARGS_PREFIX = "-C:";
    const string CUSTOM_ARGS_SEPARATOR = ",";

    static Dictionary<string, string>? customArgsDict;

    static CommandLineReader() => StaticState.OnReset(static () =>
    {
        // Null, unlike an empty dictionary, makes the next lookup parse again, now from the
        // restored source.
        customArgsDict = null;
        Source = Environment.GetCommandLineArgs;
    });

    internal static Func<string[]> Source = Environment.GetCommandLineArgs;

    public static string[] GetCommandLineArgs() => Source();

    public static string GetCommandLine()
    {
        string[] args = GetCommandLineArgs();
        if (args.Length > 0) return string.Join(" ", args);
        Log.Error("CommandLineReader - GetCommandLine() - Can't find any command line arguments!");
        return "";
    }

    public static void GetCustomArguments()
    {
        // Set before anything can fail: after a failed search the dictionary is empty but not
        // null, so lookups give defaults and do not parse again.
        customArgsDict = new Dictionary<string, string>();
        string[] args = GetCommandLineArgs();
        string custom;
        try
        {
            // Single throws when no argument matches and also when several do, so two custom
            // arguments count as none.
            custom = args.Single(arg => arg.Contains(CUSTOM_ARGS_PREFIX, StringComparison.Ordinal));
        }
        catch (InvalidOperationException failure)
        {
            Log.Error("CommandLineReader - GetCustomArguments() - Can't retrieve any custom arguments in the command line " +
                $"[{string.Join(" ", args)}]. Exception: {failure}");
            return;
        }
        foreach (string piece in custom.Trim('"').Replace(CUSTOM_ARGS_PREFIX, "").Split(CUSTOM_ARGS_SEPARATOR))
        {
            // Only pieces with exactly one equals sign are kept: "mode=" stores an empty value,
            // while "mode" and "a=b=c" are skipped with a warning. A repeated name keeps its last
            // value.
            if (piece.Split('=') is [var name, var value]) customArgsDict[name] = value;
            else Log.Warning($"CommandLineReader - GetCustomArguments() - The custom argument [{piece}] seem to be malformed.");
        }
    }

    public static string GetCustomArgument(string argumentName, string defaultVal)
    {
        if (customArgsDict is null) GetCustomArguments();
        if (!customArgsDict!.TryGetValue(argumentName, out string? value))
        {
            string line = GetCommandLine();
            string place = line == "" ? "] ," : $"] in the command line [{line}],";
            Log.Warning("CommandLineReader - GetCustomArgument() - Can't retrieve any custom argument named " +
                $"[{argumentName}{place} use defaultVal:[{defaultVal}]");
            value = defaultVal;
        }
        Log.Information($"GetArg : {argumentName} = {value}");
        return value;
    }
}
