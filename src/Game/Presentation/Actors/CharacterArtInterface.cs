using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Gives the rest of the game access to a model: to the places where cues are attached, and to the nodes that must be hidden to hide the model.
/// </summary>
public sealed class CharacterArtInterface : SceneComponent
{
    const string ERROR_MESSAGE = "挂点错误找战斗策划 ";

    /// <summary>Type of the place on the model that was requested last, for error messages.</summary>
    eHangPoint type;

    public Placement[]? WeaponFireEffectPositions, WeaponTrajectoryEffectPositions;
    public Placement? ImpactEffectPosition, HeadshotEffectPosition, RedBeam, Projectile, Root;
    public Placement[]? RootTrajectory;
    public Placement? RootChest, RootBottom, FootL, FootR;

    /// <summary>Nodes that are shown and hidden with the model. Children of a node are not, unless they are in this list as well.</summary>
    public Placement[]? VisualNode;

    /// <summary>A bone that turns toward the aim after the animation has posed it.</summary>
    public Placement? ManualRotateNode;

    readonly List<Placement> allVisualNode = [], allAttachNode = [];

    public override void OnFirstFrame()
    {
        InsertAttachNodes(WeaponFireEffectPositions);
        InsertAttachNodes(WeaponTrajectoryEffectPositions);
        InsertAttachNode(ImpactEffectPosition);
        InsertAttachNode(HeadshotEffectPosition);
        InsertAttachNode(RedBeam);
        InsertAttachNode(Projectile);
        InsertAttachNode(Root);
        InsertAttachNodes(RootTrajectory);
        InsertAttachNode(RootChest);
        InsertAttachNode(RootBottom);
        InsertAttachNode(FootL);
        InsertAttachNode(FootR);
        foreach (Placement? node in VisualNode ?? []) InsertVisualNode(node);
    }

    /// <summary>Returns a place on the model. If the model has no such place, logs an error and returns the model itself.</summary>
    public Placement GetHangPoint(eHangPoint type, int index)
    {
        this.type = type;
        switch (type)
        {
            case eHangPoint.Fire: return GetTransform(WeaponFireEffectPositions, index);
            case eHangPoint.Trajectory: return GetTransform(WeaponTrajectoryEffectPositions, index);
            case eHangPoint.Impact: return GetTransform(ImpactEffectPosition);
            case eHangPoint.Headshot: return GetTransform(HeadshotEffectPosition);
            case eHangPoint.RedBeam: return GetTransform(RedBeam);
            case eHangPoint.Projectile: return GetTransform(Projectile);
            case eHangPoint.Root: return GetTransform(Root);
            case eHangPoint.RootTrajectory: return GetTransform(RootTrajectory, index);
            case eHangPoint.RootChest: return GetTransform(RootChest);
            case eHangPoint.RootBottom: return GetTransform(RootBottom);
            case eHangPoint.FootL: return GetTransform(FootL);
            case eHangPoint.FootR: return GetTransform(FootR);
            default:
                MDebug.LogError("Out of range! " + type);
                return Placement;
        }
    }

    /// <summary>Returns one of several places on the model, such as its muzzles. An index beyond the end means the last place.</summary>
    public Placement GetTransform(Placement[]? places, int index)
    {
        string? problem =
            places is null ? "_kTansform == null Name : "
            : places.Length == 0 ? "_kTansform.Length == 0 Name : "
            : index < 0 ? "_iIndex < 0 Name : "
            : null;
        if (problem is null)
        {
            if (places![Math.Min(index, places.Length - 1)].Live() is { } found) return found;
            problem = "kTransform == null Name : ";
        }
        MDebug.LogError($"{ERROR_MESSAGE}{problem}{Name} Index : {index} Type : {type}");
        return Placement;
    }

    public Placement GetTransform(Placement? place)
    {
        if (place.Live() is { } found) return found;
        MDebug.LogError($"{ERROR_MESSAGE}kTransform == null Name : {Name} Type : {type}");
        return Placement;
    }

    /// <summary>Shows or hides the model. A hidden model stays switched on, on a layer that no camera draws.</summary>
    public void SetVisible(bool isVisible)
    {
        foreach (Placement node in allVisualNode)
            if (!node.IsDestroyed) GameObjectHelper.SetLayerByVisible(node, isVisible);
        foreach (Placement node in allAttachNode)
            if (!node.IsDestroyed) GameObjectHelper.SetVisibleRecursively(node, isVisible);
    }

    public void InsertAttachNode(Placement? node)
    {
        if (node.Live() is { } live) allAttachNode.Add(live);
    }

    public void InsertVisualNode(Placement? node)
    {
        if (node.Live() is { } live) allVisualNode.Add(live);
    }

    void InsertAttachNodes(Placement[]? nodes)
    {
        foreach (Placement? node in nodes ?? []) InsertAttachNode(node);
    }
}
