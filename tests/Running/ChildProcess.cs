using System;
using System.Diagnostics;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;
using Xunit;
using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Testing;

/// <summary>
/// Runs a static method of these tests in a process of its own, so that it meets another runtime setting or
/// fresh static state: <c>ChildProcess.Run(VerifyKeys, "DOTNET_EnableHWIntrinsic=0")</c>.
/// </summary>
public static class ChildProcess
{
    const string Child = "child";

    /// <summary>Runs the method in a child process and returns its result. A failure of the child fails the test.</summary>
    public static string Run(Func<string> check, params string[] environment)
    {
        using Process child = Start(check, environment);
        var failure = child.StandardError.ReadToEndAsync();
        string result = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        Assert.True(child.ExitCode == 0, failure.Result);
        return result;
    }

    /// <summary>Starts the method in a child process, for a test that talks with it through the process's streams.</summary>
    public static Process Start(Func<string> check, params string[] environment)
    {
        Assert.True(check.Method.IsStatic, "Only a static method can be found again by name.");
        var start = new ProcessStartInfo("dotnet") { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        start.ArgumentList.Add(typeof(ChildProcess).Assembly.Location);
        start.ArgumentList.Add(Child);
        start.ArgumentList.Add(check.Method.DeclaringType!.FullName!);
        start.ArgumentList.Add(check.Method.Name);
        foreach (string setting in environment)
        {
            string[] pair = setting.Split('=', 2);
            start.Environment[pair[0]] = pair[1];
        }
        return Process.Start(start)!;
    }

    /// <summary>Entry point of every test assembly: runs its tests, also for an editor, or one method as a child process.</summary>
    static async Task<int> Main(string[] arguments)
    {
        if (arguments.Contains("--server")) return await TestPlatformTestFramework.RunAsync(arguments, static (_, _) => { });
        if (arguments is not [Child, var type, var method]) return await ConsoleRunner.Run(arguments);
        MethodInfo check = Type.GetType(type, true)!
            .GetMethod(method, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!;
        Console.Out.Write(check.CreateDelegate<Func<string>>()());
        return 0;
    }
}
