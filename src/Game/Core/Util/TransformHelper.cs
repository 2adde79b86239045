using System;
using System.Collections.Generic;
using Engine.Ui;
using Engine.Visuals;

namespace Pellmar;

public static class TransformHelper
{
    const int OrdersInLayer = 1000;

    /// <summary>Names of the sorting layers; later ones are drawn over earlier ones.</summary>
    public static readonly List<string> SortingLayers = ["Default"];

    public static void ResetTransform(this Placement tra)
    {
        tra.LocalPosition = Vec3.Zero;
        tra.LocalRotation = Quat.Identity;
        tra.LocalScale = Vec3.One;
    }

    public static void ResetTransform(this Placement tra, Placement? parent)
    {
        tra.SetParent(parent);
        tra.ResetTransform();
    }

    public static void ResetAs(this Placement tra, Placement target) => tra.ResetAs(target, target.Parent, true);

    /// <summary>Moves a node below another parent and gives it the local position, rotation and scale of <paramref name="target"/>.</summary>
    public static void ResetAs(this Placement tra, Placement target, Placement? parent, bool handleTransform)
    {
        tra.SetParent(parent);
        if (!handleTransform) return;
        if (tra is RectPlacement rect && target is RectPlacement model)
        {
            rect.AnchorMin = model.AnchorMin;
            rect.AnchorMax = model.AnchorMax;
            rect.Pivot = model.Pivot;
            rect.SizeDelta = model.SizeDelta;
            rect.AnchoredPosition = model.AnchoredPosition;
        }
        else tra.LocalPosition = target.LocalPosition;
        tra.LocalRotation = target.LocalRotation;
        tra.LocalScale = target.LocalScale;
    }

    /// <summary>Sets the layer of an object and of all its descendants.</summary>
    public static void SetLayer(this Placement tra, int layer)
    {
        tra.Object.Layer = layer;
        for (int i = 0; i < tra.Children.Count; i++) tra.Children[i].SetLayer(layer);
    }

    /// <summary>Returns the first node with the given name, searching from this node downward; else null.</summary>
    public static Placement? FindChildRecursively(this Placement tra, string name)
    {
        if (tra.Name == name) return tra;
        for (int i = 0; i < tra.Children.Count; i++)
        {
            if (tra.Children[i].FindChildRecursively(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>Sets the sorting layer of all drawables of an object and its descendants, inactive ones too.</summary>
    public static void SetSortingLayer(this Placement tra, string name)
    {
        int layer = Math.Max(SortingLayers.IndexOf(name), 0);
        foreach (Drawable drawable in tra.Object.AllBelow<Drawable>())
            drawable.Order = layer * OrdersInLayer + drawable.Order % OrdersInLayer;
    }

    /// <summary>Stretches a node along its x axis from one point to another; <paramref name="width"/> is its length at scale 1.</summary>
    public static void JoinTwoPoint(this Placement? transform, Vec3 startPoint, Vec3 endPoint, float width)
    {
        if (width <= 0 || transform.Live() is null) return;
        Vec3 way = endPoint - startPoint;
        transform!.LocalPosition = startPoint;
        transform.Rotation = Quat.FromTo(Vec3.Right, way);
        Vec3 scale = transform.LocalScale;
        transform.LocalScale = new Vec3(way.Length / width, scale.Y, scale.Z);
    }
}
