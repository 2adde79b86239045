/*
 * Starts the built program under bad conditions and on screens of several sizes. The failure tests
 * expect exit code 1 and a single line on standard error; the size test counts the pixels of the
 * window's picture.
 */
using System;
using System.Diagnostics;
using System.IO;
using Xunit;

namespace Desktop.Tests;

public class ProgramTests
{
    [Theory]
    [InlineData("--frames 1", "There is no display to open a window on.")]
    [InlineData("--tools --frames many", "usage: ./play --frames N ")]
    [InlineData("--heroo 3", "Unknown option: --heroo.")]
    [InlineData("--scene", "usage: ./play --scene NAME ")]
    [InlineData("--picture \"\"", "usage: ./play --picture FILE ")]
    public void WrongOptionsAndAMissingDisplayGiveOneLine(string arguments, string line)
    {
        var start = new ProcessStartInfo("dotnet", $"\"{Path.Combine(AppContext.BaseDirectory, "Drav.dll")}\" {arguments}") { RedirectStandardError = true };
        // Without this, the first case would open a window on a developer's desktop instead of
        // failing.
        start.Environment.Remove("DISPLAY");
        using var program = Process.Start(start)!;
        // Reading to the end comes before waiting, because a program that fills the pipe would
        // otherwise never exit.
        string told = program.StandardError.ReadToEnd();
        program.WaitForExit();

        Assert.Equal(1, program.ExitCode);
        Assert.StartsWith(line, told);
        Assert.Single(told.TrimEnd().Split('\n'));
    }

    [Fact]
    public void AnOldGraphicsDriverGivesOneLine()
    {
        // The override makes Mesa report OpenGL 2.1; -a lets xvfb-run pick a free display number.
        string[] command = ["-a", "env", "MESA_GL_VERSION_OVERRIDE=2.1", "dotnet", Path.Combine(AppContext.BaseDirectory, "Drav.dll"), "--frames", "1"];
        var start = new ProcessStartInfo("xvfb-run", command) { RedirectStandardError = true };
        start.Environment["TMPDIR"] = "/tmp";
        using var program = Process.Start(start)!;
        string told = program.StandardError.ReadToEnd();
        program.WaitForExit();

        Assert.Equal(1, program.ExitCode);
        Assert.StartsWith("The graphics driver is too old: ", told);
        Assert.Single(told.TrimEnd().Split('\n'));
    }

    [Theory]
    [InlineData(1024, 600, 1024 * 600)]
    [InlineData(1600, 900, 1333 * 750)]
    public void TheWindowTakesMostOfALargeScreenAndAllOfASmallOne(int width, int height, int pixels)
    {
        using var game = new PlayedWindow(width, height, "--scene", "Show");
        // With few processor cores the window does not grow.
        Assert.Equal(Environment.ProcessorCount < 4 ? Math.Min(pixels, 1280 * 720) : pixels, game.Picture().Length);
    }
}
