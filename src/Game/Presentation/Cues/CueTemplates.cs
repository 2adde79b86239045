using System;
using System.Linq;
using DravGame.Framework;
using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Finds the templates of cues. If a template lacks pieces (visible parts) that the cue's steps in the catalogue need, standard pieces are added that suit
/// these steps.
/// </summary>
public static class CueTemplates
{
    /// <summary>Returns the template of a cue, or null if there is neither a template nor a cue class of that name.</summary>
    public static SceneObject? Find(string path)
    {
        string name = RM.GetFileName(RM.RemoveExt(path));
        if (RM.Instance.GetResource<SceneObject>(path, true) is { } drawn) return Complete(drawn);
        return CueCatalogue.Find(name) is not null ? Complete(Make(name)) : null;
    }

    static SceneObject Make(string name)
    {
        using var _ = Dormancy.Hold();
        var template = new SceneObject(name);
        template.Add<ListedCue>();
        // The catalogue lists no pieces for the cues of projectiles, so each projectile is shown as a ball.
        if (name.Contains("Projectile", StringComparison.Ordinal))
            SceneObject.Copy(Piece("Ball"), template.Placement);
        return template;
    }

    /// <summary>Adds standard pieces for those that the template lacks. Many templates only have the first pieces of their cue.</summary>
    static SceneObject Complete(SceneObject template)
    {
        if (template.Get<ListedCue>() is not { } cue) return template;
        string name = cue.Class.Name ?? template.Name;
        if (CueCatalogue.Find(name) is not { } line || cue.Effects.Length >= line.PieceCount) return template;
        using var _ = Dormancy.Hold();
        int drawn = cue.Effects.Length;
        Array.Resize(ref cue.Effects, line.PieceCount);
        for (int i = drawn; i < cue.Effects.Length; i++) cue.Effects[i] = Make(name, i, line);
        return template;
    }

    static SceneObject Make(string name, int number, CueLine line)
    {
        var uses = line.Pieces.Where(piece => piece.Number == number).ToList();
        PieceLook look = uses.Count > 0 ? uses[0].Look : PieceLook.Aura;
        string? child = uses.Find(static use => use.Child is not null).Child;
        SceneObject like = Piece(NameOf(look, name));
        if (child is null || like.Placement.Find(child) is not null) return like;
        SceneObject piece = SceneObject.Copy(like);
        AddChild(piece, child);
        return piece;
    }

    static string NameOf(PieceLook look, string cue)
    {
        bool Is(string moment) => cue.Contains(moment, StringComparison.Ordinal);
        return look switch
        {
            PieceLook.Bullet => "Bullet",
            PieceLook.Line => "Streak",
            PieceLook.Flash => Is("Reload") ? "Shells" : Is("Buff") ? "Charge" : "MuzzleFlash",
            PieceLook.Hit => Is("Impact") ? "WallHit" : Is("Headshot") || Is("HeadShot") ? "HeadHit" : "BodyHit",
            PieceLook.Area => Is("Buff") || Is("Gizmo") ? "Zone" : "Blast",
            PieceLook.Sign => Is("Headshot") || Is("HeadShot") ? "HeadHit" : "Sign",
            _ => Is("Reload") ? "Shells" : Is("Buff") ? "Aura" : "Gather",
        };
    }

    static SceneObject Piece(string name) => Store.Load<SceneObject>("Effects/Pieces/" + name) ?? new SceneObject(name);

    /// <summary>Adds a child object to a piece: a ring on the ground for a range, a trail, or else a line that leads ahead.</summary>
    static void AddChild(SceneObject piece, string name)
    {
        var child = new SceneObject(name);
        child.Placement.SetParent(piece.Placement, false);
        child.Placement.LocalAngles = new Vec3(90, 0, 0);
        if (name.Contains("Range", StringComparison.Ordinal))
        {
            var ring = child.Add<SpriteView>();
            (ring.Sprite, ring.Size, ring.FacesCamera) = (Store.Load<Sprite>("Ring"), new Vec2(4, 4), false);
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
