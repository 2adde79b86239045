using System.Collections.Generic;
using Engine.Input;
using Engine.Platform;
using Engine.Sounds;
using Engine.Visuals;

namespace Engine.Running;

/// <summary>Connects the engine to a window, a loudspeaker and input devices, or to substitutes for them.</summary>
public interface IBackEnd
{
    DeviceFacts Facts { get; }

    /// <summary>Names of the supported shaders for image effects. An effect without its shader switches itself off.</summary>
    IReadOnlyCollection<string> Shaders => [];

    /// <summary>Whether sounds can be heard. Otherwise no waveforms are made, but all sounds last as long as usual.</summary>
    bool IsHeard => true;

    void Read(InputFrame input);

    /// <summary>Draws a frame without swapping the buffers: code that runs at the end of the frame may still read the window's pixels.</summary>
    void Draw(FramePicture picture);

    void Play(SoundFrame sounds);

    /// <summary>Returns the pixels of a texture, or of the window for null: packed colours, lowest row first.</summary>
    uint[] Pixels(Texture? target);

    void Ask(HostRequest request);

    /// <summary>The text that was copied last, in this program or in another.</summary>
    string Clipboard => "";

    /// <summary>Returns what is printed on a key. Keys are told apart by their place, and named by their letters on an American keyboard.</summary>
    char CapOf(char key) => key;
}
