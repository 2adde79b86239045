namespace DravGame;

public partial class IoMode
{
    readonly CmtMgr cmtMgr = new();

    /// <summary>Grown ones are larger.</summary>
    static void ScaleToLevel(Character monster, int level)
    {
        if (monster.Actor.Live() is { } actor && TableIOCharGrowthScriptable.Get()?.GetData(GameConst.GetCharacterGrowthKey(monster.CharacterID, level)) is { } row)
            actor.Placement.LocalScale = Vec3.One * row.ModelSize.ToFloat;
    }

    void ShowDeath(Character dead) => cmtMgr.PlayCMT(GameConst.DeadEnergyBomb01, new CinematicInfo { Owner = dead }, 0);
}
