/*
 * Hands BuildMine its summon and buff IDs, and preloads MaxSummon mines per pool entry to match
 * the limit.
 */
using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

public sealed class BuildItemBoomMine1() : BuildMine<ItemBoomMine1>(SummonID, 12302703)
{
    const int SummonID = 10066;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonID, poolCount * MaxSummon, skinId);
}
