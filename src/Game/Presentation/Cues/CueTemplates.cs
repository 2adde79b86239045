using System;
using System.Linq;
using DravGame.Framework;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// The templates of cues. Those that nobody has drawn are made from their lines in the catalogue: so many plain pieces
/// as the cue uses, in the colour of its side, with the children that it looks for.
/// </summary>
public static class CueTemplates
{
    /// <summary>Null where there is neither a file nor a class of that name.</summary>
    public static SceneObject? Find(string path)
    {
        if (RM.Instance.GetResource<SceneObject>(path, true) is { } drawn) return drawn;
        string name = RM.GetFileName(RM.RemoveExt(path));
        return CueCatalogue.Find(name) is { } line ? Make(name, line) : null;
    }

    static SceneObject Make(string name, CueLine line)
    {
        using var _ = Dormancy.Hold();
        var template = new SceneObject(name);
        var cue = template.Add<ListedCue>();
        cue.Effects = new SceneObject[line.Steps.Select(static step => step.Pieces).DefaultIfEmpty().Max()];
        bool isBuff = name.Contains("Buff", StringComparison.Ordinal);
        for (int i = 0; i < cue.Effects.Length; i++)
        {
            SceneObject piece = cue.Effects[i] = new SceneObject($"E{i}");
            AddSparks(piece, isBuff);
            foreach (CueStep step in line.Steps)
                if (step.Child is { } child && step.Pieces > 0 && piece.Placement.Find(child) is null) AddChild(piece, child);
        }
        // What flies is seen without pieces of its own.
        if (name.Contains("Projectile", StringComparison.Ordinal)) AddSparks(template, isLooped: true);
        return template;
    }

    static void AddSparks(SceneObject piece, bool isLooped)
    {
        var sparks = piece.Add<Particles>();
        sparks.Material = Material.Glow;
        sparks.IsLooped = isLooped;
        sparks.Rate = isLooped ? 12 : 0;
        sparks.Burst = isLooped ? 0 : 9;
        sparks.Spread = 180;
        sparks.Speed = isLooped ? new Vec2(0.3f, 0.8f) : new Vec2(1, 4);
        sparks.Drag = 4;
        sparks.Life = isLooped ? new Vec2(0.4f, 0.8f) : new Vec2(0.2f, 0.45f);
        (sparks.Size, sparks.EndSize, sparks.Radius) = (0.28f, 0.04f, isLooped ? 0.5f : 0.1f);
        piece.Add<CuePaint>();
    }

    static void AddChild(SceneObject piece, string name)
    {
        var child = new SceneObject(name);
        child.Placement.SetParent(piece.Placement, false);
        if (name.Contains("Range", StringComparison.Ordinal))
        {
            child.Placement.LocalAngles = new Vec3(90, 0, 0);
            var ring = child.Add<SpriteView>();
            (ring.Size, ring.FacesCamera) = (new Vec2(4, 4), false);
        }
        else if (name is "Trail" or "TrailRenderGlow") child.Add<TrailView>().Material = Material.Glow;
    }
}
