using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// An effect on a camera's object that changes the finished image. Effects run in component order; one that draws nothing into its target
/// passes the image on as it is.
/// </summary>
public interface IImageStep
{
    void Apply(Texture source, Texture target, ImageWork work);
}

/// <summary>Lists draws from one image into another. The back end carries them out later.</summary>
public sealed class ImageWork
{
    static readonly ImageWork work = new();
    static readonly List<IImageStep> steps = new();
    static readonly List<Texture> spare = new();
    static readonly List<Material> spareMaterials = new(), usedMaterials = new();
    static Vec2 madeFor;

    CameraPicture picture = null!;

    /// <summary>Texture with the distance of each pixel from the camera; null unless the camera keeps it.</summary>
    public Texture? Depth { get; private set; }

    /// <summary>Draws one image into another; without a material as a plain copy. Later changes of the material do not count.</summary>
    /// <param name="isLaidOver">Whether the earlier image stays visible behind transparent pixels.</param>
    public void Draw(Texture from, Texture to, Material? material = null, int pass = 0, bool isLaidOver = false)
    {
        Material? taken = null;
        if (material is not null)
        {
            taken = spareMaterials.Count > 0 ? spareMaterials[^1] : new Material("", "");
            if (spareMaterials.Count > 0) spareMaterials.RemoveAt(spareMaterials.Count - 1);
            usedMaterials.Add(taken);
            taken.Take(material);
        }
        picture.ImageSteps.Add(new ImageDraw(from, to, taken, pass, isLaidOver));
    }

    /// <summary>Returns an image for use within one image effect, which must return it with <see cref="GiveBack"/>, so that others can use it.</summary>
    public Texture Take(int width, int height)
    {
        width = Math.Max(width, 1);
        height = Math.Max(height, 1);
        int at = spare.FindLastIndex(t => t.Width == width && t.Height == height);
        if (at < 0) return new Texture("Image", width, height);
        var texture = spare[at];
        spare.RemoveAt(at);
        return texture;
    }

    public void GiveBack(Texture texture) => spare.Add(texture);

    internal static void Reset()
    {
        spare.Clear();
        usedMaterials.Clear();
    }

    internal static void BeginFrame()
    {
        if (madeFor != Screen.Size)
        {
            // Images of the window's old size will not be asked for again.
            foreach (var texture in spare) texture.DestroyNow();
            spare.Clear();
            madeFor = Screen.Size;
        }
        spareMaterials.AddRange(usedMaterials);
        usedMaterials.Clear();
    }

    /// <summary>
    /// Adds a camera's image effects to its picture. The camera then draws into an image of its own, which each effect turns into another one. The last
    /// image is drawn where the camera would have drawn without effects.
    /// </summary>
    internal static void AddSteps(CameraView camera, CameraPicture into)
    {
        steps.Clear();
        var components = camera.Object.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is IImageStep step && components[i].IsOn) steps.Add(step);
        float share = camera is { Target: null, ClearsColour: true, Layers: not 0 } ? MathF.Min(1, Quality.WidestWorld / Screen.Size.X) : 1;
        if (steps.Count == 0 && share == 1) return;

        work.picture = into;
        Vec2 size = camera.PixelSize * share;
        Texture source = work.Take((int)size.X, (int)size.Y), target = work.Take((int)size.X, (int)size.Y);
        into.FirstImage = source;
        work.Depth = camera.KeepsDepth ? source.Depth : null;
        into.ClearColour ??= Colour.Black;
        foreach (var step in steps)
        {
            int before = into.ImageSteps.Count;
            try { step.Apply(source, target, work); }
            catch (Exception failure) { Log.Exception(failure, camera); }
            bool hasDrawn = false;
            for (int i = before; i < into.ImageSteps.Count; i++) hasDrawn |= into.ImageSteps[i].To == target;
            if (hasDrawn) (source, target) = (target, source);
        }
        into.ImageSteps.Add(new ImageDraw(source, null, null, 0));
        work.GiveBack(source);
        work.GiveBack(target);
    }
}
