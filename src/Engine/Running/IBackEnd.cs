using System.Collections.Generic;
using Engine.Input;
using Engine.Platform;
using Engine.Sounds;
using Engine.Visuals;

namespace Engine.Running;

/// <summary>Where the program meets a window, a loudspeaker and hands, or nothing of the kind.</summary>
public interface IBackEnd
{
    DeviceFacts Facts { get; }

    /// <summary>Shaders of image steps that it can draw; an effect without its shader switches itself off.</summary>
    IReadOnlyCollection<string> Shaders => [];

    /// <summary>Without a loudspeaker no wave is made, but all sounds last as long as ever.</summary>
    bool IsHeard => true;

    void Read(InputFrame input);

    /// <summary>Does not swap: the end of the frame may still read the window.</summary>
    void Draw(FramePicture picture);

    void Play(SoundFrame sounds);

    /// <summary>Packed colours, lowest row first. Null is the window.</summary>
    uint[] Pixels(Texture? target);

    void Ask(HostRequest request);

    /// <summary>The text that was copied last, here or in another program.</summary>
    string Clipboard => "";
}
