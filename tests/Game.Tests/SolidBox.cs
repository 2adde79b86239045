using DravGame;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;

namespace Game.Tests;

/// <summary>Walls, roofs and floors for the scenes of tests.</summary>
static class SolidBox
{
    /// <summary>Adds a box to the scene. On its usual layer it stops characters, shots and looks.</summary>
    public static BoxCollider Put(Vec3 middle, Vec3 size, string tag = "", Vec3 angles = default, int layer = LayerManager.ID.OpaqueCollider)
    {
        var thing = new SceneObject("Box") { Layer = layer, Tag = tag };
        thing.Placement.Position = middle;
        thing.Placement.Angles = angles;
        var box = thing.Add<BoxCollider>();
        box.Size = size;
        return box;
    }
}
