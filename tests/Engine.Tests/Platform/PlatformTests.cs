/*
 * Checks how the static preferences store keeps its values in preferences.json, and how
 * NativeClasses reaches C# classes through registered names. The store is shared by the whole
 * process, so a test points it at a folder of its own with Reset, which also serves as a restart
 * of the program, because values are then read from the file again. Headless runs supply frames
 * and focus where saving has to happen without a call to Save. Account, Observer and Way take part
 * only in the last test, where calls go out and come back by name.
 */
using System.Collections.Generic;
using System.IO;
using System.Threading;
using Engine.Platform;
using Engine.Running;
using Engine.Tests.Content;
using Xunit;

namespace Engine.Tests.Platform;

public class PlatformTests
{
    [Fact]
    public void PreferencesOutliveTheProgramAndABrokenFileIsPutAside()
    {
        using var folder = new ContentFolder();
        string file = Path.Combine(folder.Path, "preferences.json");
        Preferences.Reset(folder.Path);
        Preferences.SetInt("volume", 7);
        Preferences.SetText("Account", "ä \"1\"");
        Preferences.SetInt("gone", 1);
        Preferences.Delete("gone");
        Preferences.Save();

        // Reset on the same folder drops what is in memory, so the values checked next can only
        // have come from the file.
        Preferences.Reset(folder.Path);
        Assert.Equal((7, "ä \"1\"", false), (Preferences.GetInt("volume"), Preferences.GetText("Account"), Preferences.Has("gone")));
        // A missing key and a value of the other kind both give the fallback: "gone" was deleted
        // and gives 3, "volume" holds a number and gives "x" as text, and "Account" holds text and
        // gives 0 as a number.
        Assert.Equal((3, "x", 0), (Preferences.GetInt("gone", 3), Preferences.GetText("volume", "x"), Preferences.GetInt("Account")));

        // Another window has written the preferences file since this one read it, and somebody has changed it by hand.
        File.WriteAllText(file, "{ \"volume\": 9, \"Account\": \"\", \"odd\": 0.5, \"odder\": [1] }");
        // Save lays only the keys changed here over what the file holds by now. "volume" was not
        // touched since the last Reset, so the 9 from the file wins over the 7 in memory, while
        // "new" is added. Values that are neither whole numbers nor text, such as 0.5, do not
        // become preferences.
        Preferences.SetInt("new", 1);
        Preferences.Save();
        Preferences.Reset(folder.Path);
        Assert.Equal((9, "", 1, false), (Preferences.GetInt("volume"), Preferences.GetText("Account"), Preferences.GetInt("new"), Preferences.Has("odd")));

        File.WriteAllText(file, "{ \"volume\": ");
        Preferences.Reset(folder.Path);
        Assert.False(Preferences.Has("volume"));
        Assert.True(File.Exists(file + ".bad"));

        // A file of preferences that can be neither read nor put aside does not stop the program, and keeps its contents.
        File.Delete(file + ".bad");
        // A folder with something in it occupies the .bad name, so the broken file cannot be moved
        // there.
        Directory.CreateDirectory(file + ".bad/taken");
        File.WriteAllText(file, "{ \"volume\": ");
        Preferences.Reset(folder.Path);
        File.WriteAllText(file, "{ \"volume\": 5 }");
        // The exclusive handle makes the reading in Reset and the writing in Save fail. Neither
        // may throw, and the change to "new" has to stay pending.
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Preferences.Reset(folder.Path);
            Preferences.SetInt("new", 1);
            Preferences.Save();
        }
        // With the handle closed, this second Save writes the pending change and merges it with
        // the volume of 5 that Reset could not read.
        Preferences.Save();
        Preferences.Reset(folder.Path);
        Assert.Equal((5, 1), (Preferences.GetInt("volume"), Preferences.GetInt("new")));
        Preferences.Reset("");
    }

    [Fact]
    public void TwoWindowsThatSavePreferencesAtOnceLoseNoChange()
    {
        using var folder = new ContentFolder();
        string file = Path.Combine(folder.Path, "preferences.json");
        Preferences.Reset(folder.Path);
        Preferences.SetInt("ours", 1);
        // Holding the .lock file plays the part of another window in the middle of its save. Flush
        // has to return although the lock is taken, and must not write yet, or the text written
        // below would wipe out "ours".
        using (File.Open(file + ".lock", FileMode.Create, FileAccess.ReadWrite, FileShare.None))
        {
            Preferences.Flush();
            Thread.Sleep(30);
            File.WriteAllText(file, "{ \"theirs\": 2 }");
        }
        // A busy machine may have kept the preferences file locked for longer than the first attempt waits.
        Preferences.Save();
        Preferences.Reset(folder.Path);
        Assert.Equal((1, 2), (Preferences.GetInt("ours"), Preferences.GetInt("theirs")));

        // The change to "ours" is not saved yet, so Refresh keeps 3 against the 1 in the file.
        // "theirs" follows the file to 4, and "volume" is refused by the filter and stays unset,
        // which reads as 0.
        Preferences.SetInt("ours", 3);
        File.WriteAllText(file, "{ \"ours\": 1, \"theirs\": 4, \"volume\": 5 }");
        Preferences.Refresh(static key => key != "volume");
        Assert.Equal((3, 4, 0), (Preferences.GetInt("ours"), Preferences.GetInt("theirs"), Preferences.GetInt("volume")));
        Preferences.Reset("");
    }

    [Fact]
    public void LosingTheFocusPausesAndSavesPreferences()
    {
        using var run = Headless.Start();
        var told = new List<string>();
        Loop.Focused += has => told.Add($"focus {has}");
        // The throwing listener is added before the recording one, so "paused True" is told only
        // if a failure in one listener does not keep the next from being called.
        Loop.Paused += _ => throw new System.InvalidOperationException("broken listener");
        Loop.Paused += isPaused => told.Add($"paused {isPaused}");
        run.Expect("broken listener");
        Preferences.SetInt("volume", 7);
        run.Frames();
        Assert.Empty(told);
        // The change of focus is noticed by the frames that follow. Two of them run, to show that
        // it is reported once and not in each frame.
        run.HasFocus = false;
        run.Frames(2);
        Assert.Equal(["focus False", "paused True"], told);
        // Nothing here calls Save. The file may appear some time after the frames, so the test
        // waits up to 10 seconds for it.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(run.Facts.SavedFolder, "preferences.json")), 10_000));
    }

    [Fact]
    public void PreferencesOutliveACrash()
    {
        using var run = Headless.Start();
        Preferences.SetInt("hero", 8);
        string file = Path.Combine(run.Facts.SavedFolder, "preferences.json");
        // Neither Save nor a loss of focus happens, so running frames must be enough to get the
        // change written. Each try runs one more frame, for up to 30 seconds.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            run.Frames();
            return File.Exists(file);
        }, 30_000));
    }

    enum Way { Quick, Mail }

    sealed class Account
    {
        static readonly Account only = new();
        object? listener;

        /// <summary>
        /// The number is too large for an int, so it arrives whole only if it is passed on as a
        /// long.
        /// </summary>
        public long Number = 5_000_000_000;
        public static Account getInstance() => only;
        public void addObserver(object observer) => listener = observer;
        /// <summary>
        /// Needs an observer that was added before. It is called by name within this call, so the
        /// result is there when startLogin returns.
        /// </summary>
        public void startLogin(object? activity, int kind) => NativeClasses.Call<object>(listener!, "onLoginFinish", Number, "token", Way.Mail);
    }

    sealed class Observer
    {
        public readonly List<string> Told = new();
        /// <summary>
        /// The enum value arrives as a plain object and is asked for its "name" through
        /// NativeClasses, which answers with the name of the constant.
        /// </summary>
        public void onLoginFinish(long id, string token, object way) => Told.Add($"{id} {token} {NativeClasses.Call<string>(way, "name")}");
    }

    [Fact]
    public void StandInsAnswerUnderNativeNames()
    {
        NativeClasses.Register("com.maker.Account", typeof(Account));
        NativeClasses.Register("com.maker.Way", typeof(Way));
        object account = NativeClasses.CallStatic<object>("com.maker.Account", "getInstance")!;
        var observer = new Observer();
        NativeClasses.Call<object>(account, "addObserver", observer);
        // The null carries no type, so the method has to be found without the help of that
        // argument.
        NativeClasses.Call<object>(account, "startLogin", null, 1);
        Assert.Equal(["5000000000 token Mail"], observer.Told);
        // The field is called Number but asked for as "number": the first letter may differ in
        // case.
        Assert.Equal(5_000_000_000, NativeClasses.Get<long>(account, "number"));
        Assert.Equal(Way.Quick, NativeClasses.CallStatic<object>("com.maker.Way", "valueOf", "Quick"));

        // Three ways to miss end in the same exception: a class that was not registered, a method
        // the class does not have, and a constant the enum does not have.
        Assert.Throws<NativeFailure>(() => NativeClasses.New("com.maker.Unknown"));
        Assert.Throws<NativeFailure>(() => NativeClasses.Call<object>(account, "logout"));
        Assert.Throws<NativeFailure>(() => NativeClasses.CallStatic<object>("com.maker.Way", "valueOf", "Phone"));
    }
}
