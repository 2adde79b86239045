using System;
using System.Diagnostics;
using System.Reflection;
using Xunit;

namespace Game.Tests;

/// <summary>
/// Runs a static method of these tests in a process of its own, so that it meets another runtime setting or
/// fresh static state: <c>ChildProcess.Run(VerifyKeys, "DOTNET_EnableHWIntrinsic=0")</c>.
/// </summary>
public static class ChildProcess
{
    /// <summary>What the method returned over there; its failure fails the test.</summary>
    public static string Run(Func<string> check, params string[] environment)
    {
        Assert.True(check.Method.IsStatic, "Only a static method can be found again by name.");
        var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true, RedirectStandardError = true };
        start.ArgumentList.Add(typeof(ChildProcess).Assembly.Location);
        start.ArgumentList.Add(check.Method.DeclaringType!.FullName!);
        start.ArgumentList.Add(check.Method.Name);
        foreach (string setting in environment)
        {
            string[] pair = setting.Split('=', 2);
            start.Environment[pair[0]] = pair[1];
        }

        using Process child = Process.Start(start)!;
        var failure = child.StandardError.ReadToEndAsync();
        string result = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        Assert.True(child.ExitCode == 0, failure.Result);
        return result;
    }

    static void Main(string[] arguments)
    {
        MethodInfo check = Type.GetType(arguments[0], true)!
            .GetMethod(arguments[1], BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!;
        Console.Out.Write(check.CreateDelegate<Func<string>>()());
    }
}
