using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>Computes once a logic frame which camps see which characters, and tells who can aim at whom.</summary>
public sealed class VisionManager : BattleSystemBase
{
    /// <summary>For each character index, whether each camp sees the character. Characters without an entry are seen by all camps.</summary>
    readonly Dictionary<int, bool[]> sightFlagTable = [];

    /// <summary>Characters who can see, and how far. Only filled during an update. Most objects that skills set up cannot see.</summary>
    readonly List<(Character Character, VInt3 Eye, VFixedPoint SquareRange)> viewers = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterSpawn.Register(OnSpawn);
    }

    public override void OnDestroy() => BattleEvents.CharacterSpawn.Unregister(OnSpawn);

    public override void OnUpdate(VFixedPoint dt)
    {
        foreach (Character character in Engine.GetCharacters(CharacterType.All))
        {
            VFixedPoint range = character.VRange;
            if (character.Alive && range > VFixedPoint.Zero) viewers.Add((character, character.EyePos, range * range));
        }
        foreach (Character target in Engine.GetCharacters(CharacterType.All)) CalculateSightArray(target);
        viewers.Clear();
    }

    public bool IsInSight(Character? viewer, Character? target)
    {
        if (viewer is not null) return IsInSight(viewer.Camp, target);
        MDebug.LogError("IsInSight : argument [viewer] is null.");
        return false;
    }

    /// <summary>Whether a camp sees a character, as of the last logic frame. True for camp numbers below 0, which stand for no camp.</summary>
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

    /// <summary>Whether one character can aim at another. For targets that stand lower, only the distance on the ground counts.</summary>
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
        bool isMarked = target.IsStatsActive(CharacterStateType.ForceVisible) || target.IsStatsActive(CharacterStateType.Expose);
        VInt3 eye = target.EyePos;
        foreach (var (viewer, from, squareRange) in viewers)
        {
            if (seenBy[viewer.Camp]) continue;
            VInt3 way = eye - from;
            VFixedPoint squareDistance = way.SetV3Y(VFixedPoint.Zero).sqrMagnitude;
            seenBy[viewer.Camp] = isMarked && IsGivenAway(target, viewer.Camp, squareDistance)
                || squareDistance < squareRange && IsInView(viewer, target, way);
        }
    }

    /// <summary>True when a buff on the target reveals it to a camp, whatever lies between them.</summary>
    static bool IsGivenAway(Character target, int viewerCamp, VFixedPoint squareDistance) =>
        target.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible) is { IsActive: true } forced
            && BattleUtilities.CheckCampMask(forced.CampMask, viewerCamp)
        || target.GetBuffState<ExposeState>(CharacterStateType.Expose) is { IsActive: true } exposed
            && exposed.ExposeDist * exposed.ExposeDist >= squareDistance;

    bool IsInView(Character viewer, Character target, VInt3 way)
    {
        VFixedPoint highest = Engine.MapConfig?.InvisibleDeltaHeight ?? VFixedPoint.Zero;
        if (highest > VFixedPoint.Zero && way.y > highest) return false;
        if (target.IsStatsActive(CharacterStateType.Transparent) && !viewer.IsStatsActive(CharacterStateType.AntiTransparent)) return false;
        if (target.IsInGrass && target.GrassID != viewer.GrassID) return false;
        return !Rays.Nearest(viewer.EyePos.vec3, way.vec3, way.magnitude.ToFloat, LayerManager.Mask.AllBlockSight, out _);
    }
}
