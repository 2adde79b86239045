/*
 * Starts sounds from a small events.json and checks how long they last, how loud they are and what
 * mistakes in the file cost. xUnit creates the class anew for each test, so the constructor writes
 * a fresh content folder and Dispose deletes it. Headless.Start is given that folder, so a test
 * that needs other events has to overwrite the file before that call. Results are read from the
 * run's record of sounds, from its log, or from the voices that SoundPlayer.Fill puts into a
 * frame.
 */
using System;
using System.IO;
using System.Linq;
using Engine.Running;
using Engine.Sounds;
using Xunit;

namespace Engine.Tests.Sounds;

public class SoundTests : IDisposable
{
    readonly string content = Directory.CreateTempSubdirectory().FullName;

    public SoundTests()
    {
        Directory.CreateDirectory(Path.Combine(content, "sounds"));
        // The beep lasts 0.25 seconds. The hum loops on a bus of its own and carries the beep as a
        // second layer, whose volume follows the parameter "level".
        File.WriteAllText(Path.Combine(content, "sounds", "events.json"), """
            { "waves": { "beep": [ { "attack": 0, "decay": 0.25 } ], "hum": [ { "attack": 0, "decay": 1 } ] },
              "events": { "event:/Beep": { "wave": "beep", "reach": 10 },
                          "event:/Hum": { "wave": "hum", "loop": true, "bus": "vca:/BGM", "layers": [ { "wave": "beep", "by": "level" } ] } } }
            """);
    }

    public void Dispose() => Directory.Delete(content, true);

    [Fact]
    public void SoundsEndByTheirLengthByAStopOrNever()
    {
        using var run = Headless.Start(content);
        SoundPlayer.Once("event:/Beep");
        var hum = SoundPlayer.Start("event:/Hum");
        var unknown = SoundPlayer.Start("event:/Nothing");
        Assert.False(unknown.IsValid);
        // Frames of 0.1 seconds: the beep is still on after 0.2 and over after 0.3, hence its end
        // in frame 3. The hum is a loop and is still playing after 4 seconds. The unknown sound
        // leaves no entry.
        run.Frames(40, 0.1f);

        Assert.Equal([(0, "event:/Beep", "start"), (0, "event:/Hum", "start"), (3, "event:/Beep", "end")],
            run.Sounds.Select(s => (s.Frame, s.Path, s.Action)));
        Assert.True(hum.IsPlaying);

        hum.Stop(fades: true);
        // Releasing does not cut the fade short: the handle is still valid after 0.1 seconds, and
        // no longer after another 0.5.
        hum.Release();
        run.Frames(1, 0.1f);
        Assert.True(hum.IsValid);
        run.Frames(5, 0.1f);
        Assert.False(hum.IsValid);
    }

    [Fact]
    public void VolumeAndPanFollowPlaceBusesAndParameters()
    {
        using var run = Headless.Start(content);
        SoundPlayer.Reset(isHeard: true);
        var frame = new SoundFrame();
        // Asks again every 10 milliseconds, for up to about 5 seconds, because the samples may not
        // be ready at once. If no voice turns up the result is empty, and the caller's check
        // fails.
        Voice[] Voices()
        {
            for (int tries = 0; tries < 500; tries++)
            {
                SoundPlayer.Fill(frame);
                if (frame.Voices.Count > 0) return [.. frame.Voices];
                System.Threading.Thread.Sleep(10);
            }
            return [];
        }

        new SceneObject("Ears").Add<SoundListener>();
        var beep = SoundPlayer.Start("event:/Beep");
        // Half of the reach of 10 leaves a quarter of the volume, less than the half that an even
        // fall would give. The sound lies towards positive X of the listener, which gives a
        // positive pan.
        beep.Position = new Vec3(5, 0, 0);
        var near = Voices()[0];
        Assert.Equal(0.25f, near.Volume, 0.001f);
        Assert.True(near.Pan > 0.3f);
        // Stopped so that the voices read below are those of the hum alone.
        beep.Stop();

        var hum = SoundPlayer.Start("event:/Hum");
        // The bus halves the hum to 0.5. Its layer is halved as well and then scaled by the level
        // of 0.5, which gives 0.25.
        SoundPlayer.Bus("vca:/BGM")!.Volume = 0.5f;
        // Only a parameter that the event uses is accepted, and the hum uses just "level".
        Assert.False(hum.SetParameter("none", 1));
        Assert.True(hum.SetParameter("level", 0.5f));
        // The layers begin together, although the samples of the beep have been ready for long.
        Assert.Equal([0.5f, 0.25f], Voices().Select(v => v.Volume));
    }

    [Fact]
    public void AMistakeCostsOnlyTheSoundThatHasIt()
    {
        // Replaces the constructor's file before the run reads it. Besides wrong values and names
        // it lacks a comma after "event:/Torn", so it cannot be parsed to its end.
        File.WriteAllText(Path.Combine(content, "sounds", "events.json"), """
            { "waves": { "beep": [ { "decay": 0.25 } ],
                "bad": [ { "decay": 1,
                  "gain": "loud" } ],
                "none": null, "odd": [ { "wave": "nois" } ] },
              "events": { "event:/Lost": { "wave": "baep" }, "event:/Odd": { "volum": 1 }, "event:/Beep": { "wave": "beep" },
                "event:/Torn": { "wave": "beep" } "event:/Behind": {} } }
            """);
        using var run = Headless.Start(content);
        run.Expect("events.json");
        Assert.True(SoundPlayer.Start("event:/Beep").IsPlaying);
        // This event stands before the missing comma, so it was read and can be played.
        Assert.True(SoundPlayer.Start("event:/Torn").IsPlaying);
        Assert.False(SoundPlayer.Start("event:/Odd").IsValid);
        Assert.Equal(
        [
            "Error: sounds/events.json:3: bad[0].gain: The JSON value could not be converted to System.Single.",
            "Error: sounds/events.json:4: none: is empty",
            "Error: sounds/events.json:4: odd[0].wave: The JSON value could not be converted to Engine.Sounds.Waveform.",
            "Error: sounds/events.json:5: event:/Odd.volum: The JSON property 'volum' could not be mapped to any .NET member contained in type 'Engine.Sounds.SoundEvent'.",
            "Error: sounds/events.json:6: '\"' is invalid after a value. Expected either ',', '}', or ']'.",
            "Error: sounds/events.json:5: event:/Lost has no wave \"baep\"",
            "Warning: There is no sound event:/Odd",
        ], run.Log);
    }
}
