using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Updates all casts and projectiles of a match. Every hit of a skill reaches its victim through this class.</summary>
public sealed partial class SkillSystem : BattleSystemBase
{
    const int InitialSize = 100, InitialSkillPool = 64, InitialProjectilePool = 64;

    readonly List<SkillInstance> states = new(InitialSize);
    readonly List<Projectile> projectiles = new(InitialSize);
    CommonPool<SkillInstance> skillPool = null!;
    CommonPool<Projectile> projectilePool = null!;

    /// <summary>Index of the projectile that is being updated.</summary>
    int moving;

    /// <summary>Exceptions that were already logged in this match, since most of them would repeat in every frame.</summary>
    readonly HashSet<string> failures = [];

    /// <summary>The projectiles in the air, oldest first.</summary>
    public IReadOnlyList<Projectile> Projectiles => projectiles;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        skillPool = CommonPool.CreatePool<SkillInstance>(InitialSkillPool);
        projectilePool = CommonPool.CreatePool<Projectile>(InitialProjectilePool);
    }

    /// <summary>Updates casts and projectiles. A finished cast stays in the list until the next frame; a new one is added at the end.</summary>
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

    /// <summary>Starts a cast. Null when the skill's script refuses.</summary>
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
        // Projectiles are updated from the last to the first, and an update may end others. Removing one with a lower index moves the updated one down by one.
        if (index < moving) moving--;
        projectilePool.Recycle(projectile);
    }

    /// <summary>Updates a cast or projectile. An exception in one does not stop the others.</summary>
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
