using System;
using System.Collections.Generic;
using System.IO;
using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Xunit;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestFrameworkAttribute(typeof(Testing.SharedTests))]
[assembly: CaptureConsole]
// Tests run in the order of their class: the default order depends on the folder of the assembly.
[assembly: TestMethodOrderer(typeof(UnorderedTestMethodOrderer))]
[assembly: TestCaseOrderer(typeof(UnorderedTestCaseOrderer))]

namespace Testing;

/// <summary>
/// Several processes run the tests of one assembly together: each takes the next class that nobody has taken yet.
/// They agree through files in the folder that TESTS_TAKEN names; without it a process runs all its tests.
/// </summary>
public sealed class SharedTests : XunitTestFramework
{
    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        new Executor(new XunitTestAssembly(assembly, configFilePath: null, assemblyPath: assembly.Location));

    sealed class Executor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(IReadOnlyCollection<IXunitTestCase> tests, IMessageSink results,
            ITestFrameworkExecutionOptions options, CancellationToken cancelled) =>
            await new Runner().Run(TestAssembly, tests, results, options, cancelled);
    }

    sealed class Runner : XunitTestAssemblyRunner
    {
        static readonly string? taken = Environment.GetEnvironmentVariable("TESTS_TAKEN");

        protected override ValueTask<RunSummary> RunTestCollection(XunitTestAssemblyRunnerContext context,
            IXunitTestCollection tests, IReadOnlyCollection<IXunitTestCase> cases) =>
            Take(tests.UniqueID) ? base.RunTestCollection(context, tests, cases) : new(new RunSummary());

        static bool Take(string name)
        {
            if (taken is null) return true;
            try
            {
                new FileStream(Path.Combine(taken, name), FileMode.CreateNew).Dispose();
                return true;
            }
            catch (IOException)
            {
                return false;
            }
        }
    }
}
