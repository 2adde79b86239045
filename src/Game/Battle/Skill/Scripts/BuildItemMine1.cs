/*
 * Configures BuildMine for this mine; a poolCount of 2 preloads 10 mines, as MaxSummon is 5.
 */
using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

public sealed class BuildItemMine1() : BuildMine<ItemMine1>(SummonID, 12301403)
{
    const int SummonID = 10058;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonID, poolCount * MaxSummon, skinId);
}
