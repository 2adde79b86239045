/*
 * Checks that Keys.CapOf turns a letter into what is printed on that key under another keyboard
 * layout. Each case starts its own Xvfb, loads the layout with setxkbmap and asks over a
 * connection that is opened first.
 */
using System.Diagnostics;
using System.Linq;
using System.Runtime.InteropServices;
using Xunit;

namespace Desktop.Tests;

public class KeysTests
{
    [Theory]
    [InlineData("fr", "ZQSD A,:")]
    [InlineData("de", "WASD QM.")]
    [InlineData("ru", "WASD QM.")]
    [InlineData("us(dvorak)", ",AOE 'MV")]
    public void KeysAreNamedByWhatIsPrintedOnThem(string keyboard, string printed)
    {
        using var server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Xvfb prints its number once it accepts clients, so this read also waits for the server.
        string name = ":" + server.StandardOutput.ReadLine();
        // The display forgets the keyboard when its last client has left.
        nint display = XOpenDisplay(name);
        Process.Start("setxkbmap", ["-display", name, keyboard]).WaitForExit();
        // With fr, W gives Z and M gives a comma; the space stays.
        string shown = string.Concat("WASD QM.".Select(letter => Keys.CapOf(letter, display)));
        server.Kill();
        Assert.Equal(printed, shown);
    }

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(string name);
}
