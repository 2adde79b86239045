using System;
using System.Linq;
using DravGame.Framework;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// The templates of cues. Those that nobody has drawn are made from their lines in the catalogue: so many pieces as the cue
/// uses, of a look that fits the moment which its class is named for, with the children that it asks for.
/// </summary>
public static class CueTemplates
{
    static readonly (string Moment, string Piece)[] looks =
    [
        ("Trajectory", "Bullet"), ("Headshot", "HeadHit"), ("HeadShot", "HeadHit"), ("Bodyshot", "BodyHit"), ("BodyShot", "BodyHit"),
        ("Impact", "WallHit"), ("2ndTrg", "Blast"),
    ];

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
        string? child = line.Steps.Select(static step => step.Child).FirstOrDefault(static asked => asked is not null);
        string? look = child is null ? Array.Find(looks, look => name.Contains(look.Moment, StringComparison.Ordinal)).Piece : null;
        bool lasts = name.Contains("Buff", StringComparison.Ordinal);
        for (int i = 0; i < cue.Effects.Length; i++)
            cue.Effects[i] = (look is null ? null : RM.Instance.GetResource<SceneObject>("Effects/Pieces/" + look)) ?? Sparks(child, lasts);
        // What flies has no pieces of its own.
        if (name.Contains("Projectile", StringComparison.Ordinal)) Fill(template, isLooped: true);
        return template;
    }

    static SceneObject Sparks(string? child, bool isLooped)
    {
        var piece = new SceneObject("Sparks");
        Fill(piece, isLooped);
        if (child is not null) AddChild(piece, child);
        return piece;
    }

    static void Fill(SceneObject piece, bool isLooped)
    {
        var sparks = piece.Add<Particles>();
        sparks.Sprite = Engine.Content.Store.Load<Sprite>("Drop");
        sparks.IsLooped = isLooped;
        (sparks.Rate, sparks.Burst) = isLooped ? (14, 0) : (0, 9);
        (sparks.Speed, sparks.Life) = isLooped ? (new Vec2(0.3f, 0.8f), new Vec2(0.4f, 0.8f)) : (new Vec2(2, 6), new Vec2(0.2f, 0.45f));
        (sparks.Spread, sparks.Drag, sparks.Radius) = (180, 4, isLooped ? 0.5f : 0.1f);
        (sparks.Size, sparks.EndSize, sparks.Order) = (0.2f, 0.04f, 2);
        piece.Add<CuePaint>().Light = 0.3f;
    }

    static void AddChild(SceneObject piece, string name)
    {
        var child = new SceneObject(name);
        child.Placement.SetParent(piece.Placement, false);
        // Marks lie on the ground, and lines lead ahead.
        child.Placement.LocalAngles = new Vec3(90, 0, 0);
        if (name.Contains("Range", StringComparison.Ordinal))
        {
            var ring = child.Add<SpriteView>();
            (ring.Sprite, ring.Size, ring.FacesCamera) = (Engine.Content.Store.Load<Sprite>("Ring"), new Vec2(4, 4), false);
        }
        else if (name.StartsWith("Trail", StringComparison.Ordinal)) child.Add<TrailView>();
        else
        {
            var line = child.Add<LineView>();
            (line.IsInWorld, line.Points, line.Width) = (false, [Vec3.Zero, Vec3.Up], 0.12f);
        }
        child.Add<CuePaint>();
    }
}
