using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>Works out once a logic frame which camps see whom, and tells who can aim at whom.</summary>
public sealed class VisionManager : BattleSystemBase
{
    /// <summary>By character index, then by camp. Who has no entry is seen by all.</summary>
    readonly Dictionary<int, bool[]> sightFlagTable = [];

    /// <summary>Those of this frame who see at all. Most things that skills put up do not.</summary>
    readonly List<Character> viewers = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterSpawn.Register(OnSpawn);
    }

    public override void OnDestroy() => BattleEvents.CharacterSpawn.Unregister(OnSpawn);

    public override void OnUpdate(VFixedPoint dt)
    {
        viewers.Clear();
        foreach (Character character in Engine.GetCharacters(CharacterType.All))
        {
            if (character.Alive && character.VRange > VFixedPoint.Zero) viewers.Add(character);
        }
        foreach (Character target in Engine.GetCharacters(CharacterType.All)) CalculateSightArray(target);
    }

    public bool IsInSight(Character? viewer, Character? target)
    {
        if (viewer is not null) return IsInSight(viewer.Camp, target);
        MDebug.LogError("IsInSight : argument [viewer] is null.");
        return false;
    }

    /// <summary>As it was after the last logic frame. Below camp 0 are those who see everything.</summary>
    public bool IsInSight(int viewerCamp, Character? target)
    {
        if (target is null)
        {
            MDebug.LogError("IsInSight : argument [target] is null.");
            return false;
        }
        if (target is { InheritHostSight: true, SummonOwner: { } owner }) target = owner;
        return viewerCamp < 0 || !sightFlagTable.TryGetValue(target.CharacterIndex, out bool[]? seenBy)
            || viewerCamp >= seenBy.Length || seenBy[viewerCamp];
    }

    /// <summary>Downward only the distance on the ground counts.</summary>
    public bool IsAimable(Character viewer, Character target, VFixedPoint maxDistance, bool throughWall)
    {
        if (!TrajectoryCalculator.IsBlindShot && !target.CanBeAimmedBy(viewer)) return false;
        VInt3 way = viewer.EyePos - target.EyePos;
        if (way.y > VFixedPoint.Zero) way = way.SetV3Y(VFixedPoint.Zero);
        VFixedPoint distance = way.magnitude;
        if (distance > maxDistance) return false;
        if (throughWall) return true;
        Vec3 from = viewer.EyePos.vec3, along = (target.EyePos - viewer.EyePos).vec3;
        return !Rays.Nearest(from, along, distance.ToFloat, LayerManager.Mask.AllBlockPhysics, out RayHit hit)
            || target.PhysicsEntity?.HasCollider(hit.Collider) == true;
    }

    void OnSpawn(Character character)
    {
        if (!character.Info.IsAlwaysVisible) sightFlagTable[character.CharacterIndex] = new bool[Engine.CampCount + 1];
    }

    void CalculateSightArray(Character target)
    {
        if (!sightFlagTable.TryGetValue(target.CharacterIndex, out bool[]? seenBy)) return;
        for (int camp = 0; camp < seenBy.Length; camp++) seenBy[camp] = camp == target.Camp;
        foreach (Character viewer in viewers)
        {
            if (!seenBy[viewer.Camp]) seenBy[viewer.Camp] = CalculateSight(viewer, target);
        }
    }

    /// <summary>The first rule that decides counts.</summary>
    bool CalculateSight(Character viewer, Character target)
    {
        VFixedPoint range = viewer.VRange;
        if (target.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible) is { IsActive: true } forced
            && BattleUtilities.CheckCampMask(forced.CampMask, viewer.Camp)) return true;

        VInt3 way = target.EyePos - viewer.EyePos;
        VFixedPoint squareDistance = way.SetV3Y(VFixedPoint.Zero).sqrMagnitude;
        if (target.GetBuffState<ExposeState>(CharacterStateType.Expose) is { IsActive: true } exposed
            && exposed.ExposeDist * exposed.ExposeDist >= squareDistance) return true;

        VFixedPoint highest = Engine.MapConfig?.InvisibleDeltaHeight ?? VFixedPoint.Zero;
        if (highest > VFixedPoint.Zero && way.y > highest) return false;
        if (squareDistance >= range * range) return false;
        if (target.IsStatsActive(CharacterStateType.Transparent) && !viewer.IsStatsActive(CharacterStateType.AntiTransparent)) return false;
        if (target.IsInGrass && target.GrassID != viewer.GrassID) return false;
        return !Rays.Nearest(viewer.EyePos.vec3, way.vec3, way.magnitude.ToFloat, LayerManager.Mask.AllBlockSight, out _);
    }
}
