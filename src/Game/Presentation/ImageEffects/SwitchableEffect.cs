using System;
using DravGame.Framework;
using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>
/// Base class of the effects on the finished picture of the main camera, on whose object they stand. The player's settings switch all
/// effects of a kind; a device that cannot draw them leaves them off.
/// </summary>
public abstract class SwitchableEffect<T>(params string[] shaders) : SingletonBehaviour<T>, IImageStep where T : SwitchableEffect<T>
{
    static bool isEnabled = true;

    readonly Material?[] materials = new Material?[shaders.Length];

    static SwitchableEffect() => StaticState.OnReset(static () => isEnabled = true);

    /// <summary>Whether effects of this kind are switched on. Applies to the present instance and to later ones.</summary>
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

    /// <summary>Returns the material that draws with the effect's shader of this index. The material keeps its values from frame to frame.</summary>
    protected Material Look(int shader = 0) => materials[shader] ??= new Material(shaders[shader], shaders[shader]);
}
