/*
 * Fills the object pools for a skill's casts and chooses the calculator that aims it. Preload is
 * static and works from table rows, so it needs no SkillCondition. CreateCalculator runs in the
 * constructor, after Info is set, because it reads the rows through Info.
 */
namespace DravGame.Skill;

// Creation of a skill's parts, and preparation of the object pools.
public sealed partial class SkillCondition
{
    /// <summary>Fills the object pools with what casts of a skill will need.</summary>
    public static void Preload(int skillId, int skinId, int poolCount)
    {
        if (!PoolManager.PreLoadCharacterSkill || TableSkillScriptable.Get()?.GetData(skillId) is not { } row) return;
        int[] cues = [row.StartCMT, row.SecondTrgCMT, row.HeadshotCMT, row.BodyshotCMT, row.AimCMT, row.TriSkillCMT, row.ImpactCMT,
            row.RegainCMT, row.ShieldCMT];
        foreach (int cue in cues) CmtMgr.Preload(cue, skinId, poolCount, 0);
        if (TableSkillProjectileScriptable.Get()?.GetData(skillId) is { } projectile) Projectile.Preload(projectile, skinId, poolCount);
        foreach (int buff in row.BuffID) BuffMgr.Preload(buff, skinId, poolCount);
        // Script types without a preload function are skipped.
        SkillSystem.GetPreloadFunc(row.GetScriptType())?.Invoke(row, skinId, poolCount);
    }

    /// <summary>
    /// Without a target selection row, or with a type not listed, the result is null and
    /// PerformAimAssist does nothing.
    /// </summary>
    TrajectoryCalculator? CreateCalculator() => TargetSelection?.SelectType switch
    {
        PressOnly => new PressDownCalculator(),
        Shot => new StraightAimAssistCalculator(),
        ByArea => CreateTrajactoryCalculator(Aoe?.Location),
        Throw => new ParabolaCalculator(),
        ByLocation => CreateTrajactoryCalculator(TargetSelection.Location),
        SmartLock => new SmartLockCalculator(),
        _ => null,
    };

    public static TrajectoryCalculator? CreateTrajactoryCalculator(string? type)
    {
        switch (type)
        {
            // An empty location counts as a skill that is not aimed, so it is not logged as an
            // error.
            case null or "": return null;
            case "Self": return new HorizontalDirectionCalculator();
            case "Target": return new HorizontalPositionCalculator();
            case "Place": return new HorizontalPositionPlaceCalculator();
            case "Blink": return new BlinkCalculator();
        }
        // An unknown name is logged, but the skill is still created, without a calculator.
        MDebug.LogError("[skill] unknow trajactory calculator type " + type);
        return null;
    }
}
