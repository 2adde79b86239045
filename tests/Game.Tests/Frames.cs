using System;
using Engine.Platform;
using Engine.Running;
using Engine.Sounds;
using Engine.Visuals;
using Engine.Input;

namespace Game.Tests;

public sealed class Frames : IDisposable, IBackEnd
{
    public Frames(int width = 1280, int height = 720)
    {
        Facts = new() { ScreenWidth = width, ScreenHeight = height, SavedFolder = System.IO.Path.GetTempPath().TrimEnd((char)47) };
        Loop.Begin(this, "");
    }
    public void Dispose() { }
    public void Step(float seconds)
    {
        for (; seconds > 0.25f; seconds -= 0.25f) Loop.Frame(0.25f);
        Loop.Frame(seconds);
    }
    public DeviceFacts Facts { get; }
    public void Read(InputFrame input) { }
    public void Draw(FramePicture picture) { }
    public void Play(SoundFrame sounds) { }
    public uint[] Pixels(Texture? target) => [];
    public void Ask(HostRequest request) { }
}
