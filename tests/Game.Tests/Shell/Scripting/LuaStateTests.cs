using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Text;
using DravGame;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Shell.Scripting;

/// <summary>Checks what scripts can do with the client's classes, and what happens when a script fails.</summary>
public sealed class LuaStateTests : IDisposable
{
    readonly Dictionary<string, string> scripts = [];
    readonly LogLines log = new();
    readonly LuaState lua;

    public LuaStateTests()
    {
        lua = new LuaState(name => scripts.TryGetValue(name, out string? text) ? Encoding.UTF8.GetBytes(text) : null);
        lua.Start();
    }

    public void Dispose()
    {
        lua.Close();
        log.Dispose();
    }

    object?[]? Run(string script, params object?[] given)
    {
        scripts["Try"] = $"Try = {{ Run = function(Sample, s, a, b) {script} end }}";
        lua.Run("Try");
        return lua.Call("Try.Run", [typeof(Sample), new Sample { Number = 5 }, .. given]);
    }

    public static TheoryData<string, object?> Lines => new()
    {
        { "return Sample.New(9).Number", 9 },
        { "return Sample.Made > 0", true },
        { "s.Number = 3 return s.Number", 3 },
        { "s.Real = 1.5 return s.Real", 1.5 },
        { "return s:Add(1, 2)", 3 },
        { "return s:Add(1)", 11 },
        { "return s:Which(1), s:Which('a')", "int" },
        { "return select(2, s:Which(1), s:Which('a'))", "text" },
        { "return s:Which(s)", "thing" },
        { "return s:Which(1.5)", "real" },
        { "return s:Tell('a')", "anything" },
        { "return s:Sum('n', 1, 2, 3)", "n6" },
        { "return select(2, s:TryHalf(8))", 4 },
        { "return Sample.Inner.Answer", 42 },
        { "return s.Kind == Sample.Colours.Green", true },
        { "s.Kind = Sample.Colours.Red return s.Kind", 0 },
        { "return MessageLocal.IntToEnum(6) == MessageLocal.TASK_UPDATE", true },
        { "s.Items[1] = 'x' return s.Items[0] .. s.Items[1] .. #s.Items", "ax2" },
        { "return s:Join({ 'a', 'b', 'c' })", "abc" },
        { "return s == s.Self and s.Self == s", true },
        { "local t = { [s.Self] = 'found' } return t[s]", "found" },
        { "local t = { [s.Large] = 1 } return t[s.Large]", 1 },
        { "s.Large = s.Large return s:IsLarge()", true },
        { "return s.Bytes == 'ab\\0c'", true },
        { "return s:Ask(function(n) return n * 2 end)", 14 },
        { "local n = 0 local f = function(x) n = n + x end s:add_Changed(f) s:Change(2) s:remove_Changed(f) s:Change(5) return n", 2 },
        { "return s:Name(Sample)", "Sample" },
        { "return VFixedPoint.Half", 0.5 },
        { "return Vec3.New(1, 2, 3) == Vec3.New(1, 2, 3)", true },
        { "return s.Nothing == nil", true },
        { "return tostring(s)", "a sample" },
        { "return require('cjson').decode('{\"a\":[1,2]}').a[2]", 2 },
        { "return require('bit').band(6, 3) + (require('lpeg') and 1)", 3 },
    };

    [Theory, MemberData(nameof(Lines))]
    public void AScriptUsesTheClientsClassesUnderTheirOwnNames(string line, object? expected)
    {
        Assert.Equal(expected, Run(line)?[0]);
        Assert.Empty(log);
    }

    [Fact]
    public void PrintedLinesAppearInTheTerminal()
    {
        const string script =
            "local got, real = '', io.stderr io.stderr = { write = function(_, ...) got = table.concat { ... } end } print('a', 1) io.stderr = real return got";
        Assert.Equal("a\t1\n", Run(script)?[0]);
    }

    [Theory]
    [InlineData("s:Fail()", "Try.lua:1: InvalidOperationException: broken")]
    [InlineData("s.Foo = 1", "Try.lua:1: Sample has no Foo that can be set")]
    [InlineData("local a = s.Foo", "Try.lua:1: Sample has no Foo")]
    [InlineData("s.Add(1, 2)", "Try.lua:1: Add is called on an object")]
    [InlineData("s:Add({}, 2)", "Try.lua:1: Add takes a number, not a table")]
    [InlineData("s:Which({})", "Try.lua:1: Which cannot be called with a Sample, a table")]
    [InlineData("error({})", "an error that is a table")]
    [InlineData("local x = nil; x.y = 1", "Try.lua:1: attempt to index local 'x'")]
    [InlineData("a.Name = 'x'", "Try.lua:1: Name was used on a destroyed object")]
    public void AFailureNamesItsLineAndEndsOneCall(string line, string told)
    {
        var gone = new SceneObject("Gone");
        scripts["Keep"] = "Kept = { Set = function(o) Kept.It = o end }";
        lua.Run("Keep");
        lua.Call("Kept.Set", [gone]);
        gone.DestroyNow();
        Assert.Null(Run(line.Replace("a.Name", "Kept.It.Name")));
        Assert.Contains(told, Assert.Single(log));
        Assert.Equal(1, Run("return 1")![0]);
    }

    /// <summary>If only the innermost call were given up, a function that calls itself twice through the client would never end.</summary>
    [Fact]
    public void EndlessCallsAreGivenUpAsAWhole()
    {
        scripts["Loop"] = "Loop = { Go = function(s) s:Do(Loop.Go) s:Do(Loop.Go) end }";
        lua.Run("Loop");
        lua.Call("Loop.Go", [new Sample()]);
        Assert.Contains("endless recursion", Assert.Single(log));
        Assert.Equal(1, Run("return 1")![0]);
    }

    [Fact]
    public void MissingFunctionsAreReportedOnRequest()
    {
        Assert.Null(lua.Call("Nobody.Home", [], reportMiss: false));
        Assert.Empty(log);
        Assert.Null(lua.Call("Nobody.Home", []));
        Assert.Contains("Nobody.Home", Assert.Single(log));
        scripts["Broken"] = "\n\nfunction (";
        Assert.Null(lua.Run("Broken"));
        Assert.Contains("Broken.lua:3:", log[^1]);
        scripts["Compiled"] = "\u001bLJ";
        Assert.Null(lua.Run("Compiled"));
        Assert.Contains("not a text", log[^1]);
    }

    [Fact]
    public void MessagesAreRecordsOfTheClient()
    {
        object?[] results = Run("local r = heart_tos.New() r.timestamp = 7 local body = pb.encode(r) return pb.decode('heart_tos', body).timestamp"
            .Replace("pb.", "require('pb')."))!;
        Assert.Equal(7, results[0]);
    }

    /// <summary>A panel holds its button, the button a script's listener, and the listener the panel: a cycle through both garbage collectors.</summary>
    [Fact]
    public void DestroyedObjectsAreCollectedAlthoughScriptsHoldThem()
    {
        scripts["Ring"] = "Ring = { Tie = function(s, o) s:add_Changed(function() return s, o end) end }";
        lua.Run("Ring");
        WeakReference[] tied = [.. Enumerable.Range(0, 20).Select(_ => Tie())];
        for (int i = 0; i < 3; i++)
        {
            lua.Collect();
            GC.Collect();
            GC.WaitForPendingFinalizers();
            lua.Frame(false);
        }
        Assert.True(tied.Count(thing => thing.IsAlive) <= 1);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference Tie()
    {
        var panel = new Tied();
        lua.Call("Ring.Tie", [panel, panel]);
        panel.DestroyNow();
        return new WeakReference(panel);
    }

    [Fact]
    public void ScriptsAreCalledOnceAFrame()
    {
        var counted = new Sample();
        Run("UpdateBeat:Add(function(self) self.Number = self.Number + 1 end, a) LateUpdateBeat:Add(function() error('late') end)", counted);
        lua.Frame(false);
        lua.Frame(true);
        lua.Frame(false);
        Assert.Equal(2, counted.Number);
        Assert.Contains("Try.lua:1: late", Assert.Single(log));
    }

    public sealed class Tied : Engine.Content.Asset
    {
        public event Action<int>? Changed;
        public void Change(int by) => Changed?.Invoke(by);
    }

    public sealed class Sample
    {
        public enum Colours { Red, Green }

        public static class Inner
        {
            public const int Answer = 42;
        }

        public static int Made;

        public Sample() => Made++;
        public Sample(int number) : this() => Number = number;

        public int Number;
        public float Real { get; set; }
        public Colours Kind = Colours.Green;
        public List<string> Items { get; } = ["a", "b"];
        public Sample Self => this;
        public Sample? Nothing => null;
        public long Large = long.MaxValue - 1;
        public byte[] Bytes => [97, 98, 0, 99];
        public event Action<int>? Changed;

        public int Add(int a, int b = 10) => a + b;
        public string Which(int a) => "int";
        public string Which(float a) => "real";
        public string Which(string a) => "text";
        public string Which(Sample a) => "thing";
        public string Tell(object a) => "anything";
        public string Tell(string a, string b) => "two texts";
        public string Sum(string title, params int[] all) => title + all.Sum();
        public bool TryHalf(int a, out int half) => (half = a / 2) * 2 == a;
        public string Join(IReadOnlyList<string> parts) => string.Concat(parts);
        public bool IsLarge() => Large == long.MaxValue - 1;
        public int Ask(Func<int, int> f) => f(7);
        public void Do(Action<Sample> f) => f(this);
        public void Change(int by) => Changed?.Invoke(by);
        public string Name(Type type) => type.Name;
        public void Fail() => throw new InvalidOperationException("broken");
        public override string ToString() => "a sample";
    }
}
