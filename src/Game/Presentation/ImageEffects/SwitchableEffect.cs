using System;
using DravGame.Framework;
using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>
/// Works on the finished picture of the main camera, on whose object it stands. The player's settings switch all of its
/// kind; a device that cannot draw it leaves it off.
/// </summary>
public abstract class SwitchableEffect<T>(params string[] shaders) : SingletonBehaviour<T>, IImageStep where T : SwitchableEffect<T>
{
    static bool isEnabled = true;

    readonly Material?[] materials = new Material?[shaders.Length];

    static SwitchableEffect() => StaticState.OnReset(static () => isEnabled = true);

    /// <summary>Applies to the present instance and to later ones.</summary>
    public static bool Enable
    {
        get => isEnabled;
        set
        {
            isEnabled = value;
            Instance?.DoEnable();
        }
    }

    public override void OnFirstFrame() => DoEnable();

    public virtual void DoEnable() => IsEnabled = Enable && TestSupport();

    public bool TestSupport() => Array.TrueForAll(shaders, Material.IsSupported);

    public abstract void Apply(Texture source, Texture target, ImageWork work);

    /// <summary>The material with that shader; its values stay from frame to frame.</summary>
    protected Material Look(int shader = 0) => materials[shader] ??= new Material(shaders[shader], shaders[shader]);
}
