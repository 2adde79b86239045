using System;
using DravGame;
using Engine.Basics;
using Engine.Scenes;

namespace Game.Tests.Battle;

/// <summary>Small maps for tests.</summary>
static class MapOf
{
    /// <param name="setUp">Fills the map's fields before it awakes, as a scene file does.</param>
    public static MapDataHolder Size(float width, float depth, Action<MapDataHolder>? setUp = null)
    {
        var map = new SceneObject("Map") { Active = false };
        var holder = map.Add<MapDataHolder>();
        holder.MapRange = new Rect(0, 0, width, depth);
        setUp?.Invoke(holder);
        map.Active = true;
        return holder;
    }

    public static Placement Point(float x, float z, Placement? below = null)
    {
        var point = new SceneObject($"{x} {z}").Placement;
        point.SetParent(below);
        point.Position = new Vec3(x, 0, z);
        return point;
    }

    public static VInt3 At(float x, float z, float y = 0) => new(new Vec3(x, y, z));
}
