using Engine.Ui;

namespace DravGame;

/// <summary>A short text that rises over a character when a buff is added.</summary>
public sealed class AddBuffUI : PoolCtrl
{
    /// <summary>Height above the character's feet at which the text about a buff begins to rise, in world units.</summary>
    [Saved] float MinHeight = 2;
    /// <summary>Height above the character's feet at which the text about a buff ends, in world units.</summary>
    [Saved] float MaxHeight = 3;

    /// <summary>Seconds until the text about a buff disappears.</summary>
    [Saved] float Interval = 1;

    float CurrentTime;
    Text? label;

    /// <summary>The character over which the text about a buff floats.</summary>
    [NotSaved] public Placement? Actor;

    public string Text
    {
        get => Label?.Content ?? "";
        set
        {
            if (Label is { } text) text.Content = value;
        }
    }

    Text? Label => label ??= Object.Below<Text>();

    public override void Initialize()
    {
        base.Initialize();
        CurrentTime = 0;
    }

    public override void OnLateFrame()
    {
        if (Actor.Live() is { } actor)
            Placement.Position = actor.Position + Vec3.Up * (MinHeight + (MaxHeight - MinHeight) * CurrentTime / Interval);
        CurrentTime += Clock.FrameTime;
        if (CurrentTime >= Interval) Release();
    }
}
