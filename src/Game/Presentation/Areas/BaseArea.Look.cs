using System.Collections.Generic;
using Engine.Visuals;

namespace DravGame;

// Pauses the particles of an area while it is off the screen.
public abstract partial class BaseArea
{
    public Drawable? MainRender;
    public List<Particles> Particles = [];

    /// <summary>True when the area was on the screen in the last frame.</summary>
    public bool IsMeshVis { get; private set; }

    public override void OnFrame()
    {
        bool isSeen = MainRender.Live() is { IsSeen: true };
        if (isSeen == IsMeshVis) return;
        IsMeshVis = isSeen;
        foreach (Particles particles in Particles)
        {
            if (isSeen) particles.Live()?.Play(false);
            else particles.Live()?.Pause(false);
        }
    }

    void FindLook()
    {
        IsMeshVis = true;
        MainRender ??= Object.Below<Drawable>();
        if (Particles.Count == 0) Object.AllBelow(Particles);
    }
}
