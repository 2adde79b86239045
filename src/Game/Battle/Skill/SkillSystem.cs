using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>All casts and projectiles of a match, and the one road by which a skill's hit reaches its victim.</summary>
public sealed partial class SkillSystem : BattleSystemBase
{
    const int InitialSize = 100, InitialSkillPool = 64, InitialProjectilePool = 64;

    readonly List<SkillInstance> states = new(InitialSize);
    readonly List<Projectile> projectiles = new(InitialSize);
    CommonPool<SkillInstance> skillPool = null!;
    CommonPool<Projectile> projectilePool = null!;

    /// <summary>Index of the projectile that is being moved.</summary>
    int moving;

    /// <summary>What has been reported in this match. Whatever fails in one frame mostly fails in the next too.</summary>
    readonly HashSet<string> failures = [];

    /// <summary>Those in the air, the oldest first.</summary>
    public IReadOnlyList<Projectile> Projectiles => projectiles;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        skillPool = CommonPool.CreatePool<SkillInstance>(InitialSkillPool);
        projectilePool = CommonPool.CreatePool<Projectile>(InitialProjectilePool);
    }

    /// <summary>A cast that finishes stays listed until the next frame; one that begins joins at the end.</summary>
    public override void OnUpdate(VFixedPoint dt)
    {
        for (int i = states.Count - 1; i >= 0; i--)
        {
            SkillInstance cast = states[i];
            if (!cast.IsFinish())
            {
                Update(cast, static (cast, dt) => cast.OnUpdate(dt), dt);
                continue;
            }
            states.RemoveAt(i);
            cast.Reset();
            skillPool.Recycle(cast);
        }
        for (moving = projectiles.Count - 1; moving >= 0; moving--)
            Update(projectiles[moving], static (projectile, dt) => projectile.Update(dt), dt);
        for (int i = projectiles.Count - 1; i >= 0; i--)
            Update(projectiles[i], static (projectile, dt) => projectile.LateUpdateMoveByStuckOnTerrain(dt), dt);
    }

    public override void OnDestroy()
    {
        states.Clear();
        projectiles.Clear();
        skillPool.Clear();
    }

    /// <summary>Null when the skill's script refuses.</summary>
    public SkillInstance? CreateSkill(SkillCondition condition, ISkillStateCallback stateCallback)
    {
        SkillInstance cast = skillPool.Spawn();
        if (cast.Init(condition, stateCallback))
        {
            states.Add(cast);
            return cast;
        }
        cast.Reset();
        skillPool.Recycle(cast);
        return null;
    }

    public Projectile? CreateProjectile(in Projectile.ProjectileInfo info, IProjectileStateCallback stateCallback)
    {
        if (TableSkillProjectileScriptable.Get()?.GetData(info.Id) is not { } row)
        {
            MDebug.LogError("[skill] projectile define mismatch: " + info.SkillId);
            return null;
        }
        Projectile projectile = projectilePool.Spawn();
        projectile.Init(Engine, info, row, stateCallback);
        AddProjectile(projectile);
        return projectile;
    }

    public void AddProjectile(Projectile projectile) => projectiles.Add(projectile);

    public void RemoveProjectile(Projectile projectile)
    {
        int index = projectiles.IndexOf(projectile);
        if (index < 0) return;
        projectiles.RemoveAt(index);
        // The hit of one may end others: those still to be moved have come one place nearer.
        if (index < moving) moving--;
        projectilePool.Recycle(projectile);
    }

    /// <summary>One that fails does not hold up the others.</summary>
    void Update<T>(T member, Action<T, VFixedPoint> update, VFixedPoint dt)
    {
        try
        {
            update(member, dt);
        }
        catch (Exception failure)
        {
            if (failures.Add(failure.ToString())) MDebug.LogError(failure);
        }
    }
}
