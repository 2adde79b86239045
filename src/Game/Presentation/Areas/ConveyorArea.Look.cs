using System;
using System.Collections.Generic;
using Engine.Physics;
using Engine.Visuals;
using Pellmar;

namespace DravGame;

// Draws a conveyor belt of any size: a plate, and arrows that run as fast as the belt carries.
public sealed partial class ConveyorArea
{
    const string Plate = "GPE/Belt/Plate", Arrow = "GPE/Belt/Arrow";

    /// <summary>Distance from one arrow on the conveyor belt to the next, in units.</summary>
    const float Gap = 1.5f;

    /// <summary>Distance from the ends of the belt over which arrows fade in and out, in units.</summary>
    const float Rim = 0.75f;

    /// <summary>Height of the arrows, in units: just above the belt, and below the shadows of heroes.</summary>
    const float Height = 0.028f;

    readonly List<SpriteView> arrows = [];
    SceneObject? belt;
    float length, way;

    public override void OnLateFrame()
    {
        if (belt.Live() is null || MainRender.Live() is not { IsSeen: true }) return;
        way = (way + ConveyorSpeed * Clock.FrameTime) % Gap;
        for (int i = 0; i < arrows.Count; i++)
        {
            float place = i * Gap + way, toEnd = MathF.Min(place, length - place);
            arrows[i].Placement.LocalPosition = new Vec3(0, Height, place - length / 2);
            arrows[i].Colour = arrows[i].Colour with { A = Math.Clamp(toEnd / Rim, 0, 1) };
        }
    }

    /// <summary>Makes the belt as large as its collider, which lies along or across the direction of the belt.</summary>
    void LayBelt(Vec3 forward)
    {
        if (AffectCollider.Live() is not BoxCollider shape) return;
        Vec3 own = Placement.ToLocal(Placement.Position + forward), size = shape.Size;
        bool isAlong = MathF.Abs(own.Z) >= MathF.Abs(own.X);
        length = isAlong ? size.Z : size.X;
        belt = new SceneObject("Belt");
        belt.Placement.SetParent(Placement, keepWorld: false);
        belt.Placement.LocalPosition = shape.Centre with { Y = 0 };
        belt.Placement.Forward = forward;
        if (TemplateHelper.InstantiateAndReset(Plate, belt.Placement) is { } plate)
        {
            plate.Placement.LocalScale = new Vec3(isAlong ? size.X : size.Z, 1, length);
            MainRender = plate.Below<Drawable>();
        }
        for (float place = 0; place < length; place += Gap)
        {
            if (TemplateHelper.InstantiateAndReset(Arrow, belt.Placement)?.Below<SpriteView>() is not { } arrow) return;
            arrow.Size = arrow.Size with { X = (isAlong ? size.X : size.Z) * 0.6f };
            arrows.Add(arrow);
        }
    }
}
