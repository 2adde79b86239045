/*
 * Gives names to the int ids of battle items, so that code can refer to a row without a bare
 * number. The ids fall into separate blocks: general pickups from 1, score balls from 10001, runes
 * from 20000, rune stones from 21011 and carried props from 30006. Only the first member of a run
 * has its number written out, and each following one is one higher, so the order of the names is
 * part of the data. No member is 0, so a default value of this type names no item.
 */
namespace DravGame;

/// <summary>Ids of items in the table ItemInBattle.</summary>
public enum eItemID
{
    /// <summary>
    /// Counts up without a break from 1 to GeniusStone15 at 43. A name inserted or removed in the
    /// middle shifts every later id of this block, so a new one belongs at the end.
    /// </summary>
    SmallCandy_Drop = 1, MiddleCandy_Drop, BigCandy_Drop, ScoreBall1, ScoreBall5, ScoreBall10,
    ScoreBall20, ScoreBall50, PVP_SmallCandy, PVP_MiddleCandy, PVP_BigCandy, BaseScoreBall1,
    BaseScoreBall5, BaseScoreBall10, BaseScoreBall20, BaseScoreBall50, Blink, Spring,
    Funnel, SpeedAdd, AttackAdd, Shield, RandomRune, TemSpeedAdd,
    TeamAttackAdd, TeamShield, TeamRandomRune, SmallExpItem_Generate, MiddleExpItem_Generate, BigExpItem_Generate,
    SmallExpItem_Drop, MiddleExpItem_Drop, BigExpItem_Drop, IOSpeedAdd, IOAttackAdd, IOShield,
    IORandomRune, GeniusStone4, GeniusStone7, GeniusStone9, GeniusStone11, GeniusStone13,
    GeniusStone15,

    // Score balls that a dying character scatters.
    ScoreBall_DieDrop1 = 10001, ScoreBall_DieDrop2, ScoreBall_DieDrop3, ScoreBall_DieDrop4, ScoreBall_DieDrop5,
    /// <summary>
    /// The number in the name is not an offset into the block: after ScoreBall_DieDrop5 at 10005
    /// this line continues with 10006, so ScoreBall_DieDrop100 is 10009.
    /// </summary>
    ScoreBall_DieDrop10, ScoreBall_DieDrop20, ScoreBall_DieDrop50, ScoreBall_DieDrop100,

    // Runes by colour and level; the last number tells apart those of one colour and level.
    Rune_Red_lv1_1 = 20000, Rune_Red_lv1_2, Rune_Red_lv1_3, Rune_Red_lv1_4, Rune_Red_lv1_5, Rune_Red_lv1_6, Rune_Red_lv1_7, Rune_Red_lv1_8,
    /// <summary>
    /// Each run starts right after the previous one ends: Rune_Red_lv1_8 is 20007 and this one
    /// 20008. A ninth level 1 name would also get 20008, and C# accepts two names for one value
    /// without an error.
    /// </summary>
    Rune_Red_lv2_1 = 20008, Rune_Red_lv2_2, Rune_Red_lv2_3, Rune_Red_lv2_4, Rune_Red_lv2_5, Rune_Red_lv2_6, Rune_Red_lv2_7, Rune_Red_lv2_8,
    Rune_Red_lv3_1 = 20016, Rune_Red_lv3_2, Rune_Red_lv3_3, Rune_Red_lv3_4, Rune_Red_lv3_5, Rune_Red_lv3_6, Rune_Red_lv3_7, Rune_Red_lv3_8,
    Rune_Red_lv4_1 = 20024, Rune_Red_lv4_2, Rune_Red_lv4_3, Rune_Red_lv4_4, Rune_Red_lv4_5, Rune_Red_lv4_6,
    Rune_Red_lv5_1 = 20030, Rune_Red_lv5_2, Rune_Red_lv5_3, Rune_Red_lv5_4, Rune_Red_lv5_5,
    /// <summary>
    /// Runs differ in length, from five to eight names, so an id can't be computed from colour and
    /// level; the written start of each run has to be used.
    /// </summary>
    Rune_Green_lv1_1 = 20035, Rune_Green_lv1_2, Rune_Green_lv1_3, Rune_Green_lv1_4, Rune_Green_lv1_5, Rune_Green_lv1_6, Rune_Green_lv1_7,
    Rune_Green_lv2_1 = 20042, Rune_Green_lv2_2, Rune_Green_lv2_3, Rune_Green_lv2_4, Rune_Green_lv2_5, Rune_Green_lv2_6, Rune_Green_lv2_7, Rune_Green_lv2_8,
    Rune_Green_lv3_1 = 20050, Rune_Green_lv3_2, Rune_Green_lv3_3, Rune_Green_lv3_4, Rune_Green_lv3_5, Rune_Green_lv3_6, Rune_Green_lv3_7,
    Rune_Green_lv4_1 = 20057, Rune_Green_lv4_2, Rune_Green_lv4_3, Rune_Green_lv4_4, Rune_Green_lv4_5, Rune_Green_lv4_6, Rune_Green_lv4_7,
    Rune_Green_lv5_1 = 20064, Rune_Green_lv5_2, Rune_Green_lv5_3, Rune_Green_lv5_4, Rune_Green_lv5_5, Rune_Green_lv5_6,
    Rune_Blue_lv1_1 = 20070, Rune_Blue_lv1_2, Rune_Blue_lv1_3, Rune_Blue_lv1_4, Rune_Blue_lv1_5, Rune_Blue_lv1_6, Rune_Blue_lv1_7,
    Rune_Blue_lv2_1 = 20077, Rune_Blue_lv2_2, Rune_Blue_lv2_3, Rune_Blue_lv2_4, Rune_Blue_lv2_5, Rune_Blue_lv2_6, Rune_Blue_lv2_7, Rune_Blue_lv2_8,
    Rune_Blue_lv3_1 = 20085, Rune_Blue_lv3_2, Rune_Blue_lv3_3, Rune_Blue_lv3_4, Rune_Blue_lv3_5, Rune_Blue_lv3_6, Rune_Blue_lv3_7,
    Rune_Blue_lv4_1 = 20092, Rune_Blue_lv4_2, Rune_Blue_lv4_3, Rune_Blue_lv4_4, Rune_Blue_lv4_5, Rune_Blue_lv4_6, Rune_Blue_lv4_7,
    Rune_Blue_lv5_1 = 20099, Rune_Blue_lv5_2, Rune_Blue_lv5_3, Rune_Blue_lv5_4, Rune_Blue_lv5_5, Rune_Blue_lv5_6, Rune_Blue_lv5_7, Rune_Blue_lv5_8,
    Rune_Yellow_lv1_1 = 20107, Rune_Yellow_lv1_2, Rune_Yellow_lv1_3, Rune_Yellow_lv1_4, Rune_Yellow_lv1_5, Rune_Yellow_lv1_6,
    /// <summary>
    /// Continues the run of the line above, so Rune_Yellow_lv1_7 is 20113 and Rune_Yellow_lv1_8 is
    /// 20114, just before the next start.
    /// </summary>
    Rune_Yellow_lv1_7, Rune_Yellow_lv1_8,
    Rune_Yellow_lv2_1 = 20115, Rune_Yellow_lv2_2, Rune_Yellow_lv2_3, Rune_Yellow_lv2_4, Rune_Yellow_lv2_5, Rune_Yellow_lv2_6, Rune_Yellow_lv2_7,
    Rune_Yellow_lv3_1 = 20122, Rune_Yellow_lv3_2, Rune_Yellow_lv3_3, Rune_Yellow_lv3_4, Rune_Yellow_lv3_5, Rune_Yellow_lv3_6,
    Rune_Yellow_lv3_7, Rune_Yellow_lv3_8,
    Rune_Yellow_lv4_1 = 20130, Rune_Yellow_lv4_2, Rune_Yellow_lv4_3, Rune_Yellow_lv4_4, Rune_Yellow_lv4_5, Rune_Yellow_lv4_6,
    Rune_Yellow_lv5_1 = 20136, Rune_Yellow_lv5_2, Rune_Yellow_lv5_3, Rune_Yellow_lv5_4, Rune_Yellow_lv5_5, Rune_Yellow_lv5_6,
    Rune_Black_lv1_1 = 20142, Rune_Black_lv1_2, Rune_Black_lv1_3, Rune_Black_lv1_4, Rune_Black_lv1_5, Rune_Black_lv1_6, Rune_Black_lv1_7, Rune_Black_lv1_8,
    Rune_Black_lv2_1 = 20150, Rune_Black_lv2_2, Rune_Black_lv2_3, Rune_Black_lv2_4, Rune_Black_lv2_5, Rune_Black_lv2_6, Rune_Black_lv2_7, Rune_Black_lv2_8,
    Rune_Black_lv3_1 = 20158, Rune_Black_lv3_2, Rune_Black_lv3_3, Rune_Black_lv3_4, Rune_Black_lv3_5, Rune_Black_lv3_6, Rune_Black_lv3_7, Rune_Black_lv3_8,
    Rune_Black_lv4_1 = 20166, Rune_Black_lv4_2, Rune_Black_lv4_3, Rune_Black_lv4_4, Rune_Black_lv4_5, Rune_Black_lv4_6, Rune_Black_lv4_7, Rune_Black_lv4_8,
    Rune_Black_lv5_1 = 20174, Rune_Black_lv5_2, Rune_Black_lv5_3, Rune_Black_lv5_4, Rune_Black_lv5_5, Rune_Black_lv5_6, Rune_Black_lv5_7,
    /// <summary>
    /// 20181 closes the unbroken rune range that began at 20000, while Rune_Skill_1 jumps to 29001,
    /// beyond the rune stones. A range check on runes must treat it separately.
    /// </summary>
    Rune_New_lv5_7 = 20181, Rune_Skill_1 = 29001,

    // Rune stones by the part of the body on which they are worn.
    Equip_Foot_Lv1 = 21011, Equip_Foot_Lv2, Equip_Foot_Lv3, Equip_Foot_Lv4,
    /// <summary>
    /// Each part starts ten after the previous one and the last digit is the level, so
    /// Equip_Head1_Lv3 is 21023.
    /// </summary>
    Equip_Head1_Lv1 = 21021, Equip_Head1_Lv2, Equip_Head1_Lv3, Equip_Head1_Lv4,
    Equip_Head2_Lv1 = 21031, Equip_Head2_Lv2, Equip_Head2_Lv3, Equip_Head2_Lv4,
    Equip_Body1_Lv1 = 21041, Equip_Body1_Lv2, Equip_Body1_Lv3, Equip_Body1_Lv4,
    Equip_Body2_Lv1 = 21051, Equip_Body2_Lv2, Equip_Body2_Lv3, Equip_Body2_Lv4,
    Equip_Waist1_Lv1 = 21061, Equip_Waist1_Lv2, Equip_Waist1_Lv3, Equip_Waist1_Lv4,
    Equip_Waist2_Lv1 = 21071, Equip_Waist2_Lv2, Equip_Waist2_Lv3, Equip_Waist2_Lv4,
    Equip_Hand_Lv1 = 21081, Equip_Hand_Lv2, Equip_Hand_Lv3, Equip_Hand_Lv4,
    /// <summary>
    /// Here the last digit tells apart five separate stones, 21091 to 21095, and not levels.
    /// </summary>
    Equip_Special1 = 21091, Equip_Special2, Equip_Special3, Equip_Special4, Equip_Special5,

    // Props that a character carries and uses, such as mines and shields.
    Item_HealSlow_lv1 = 30006, Item_HealSlow_lv2, Item_HealSlow_lv3, Item_HealSlow_lv4, Item_Radar_lv1, Item_Radar_lv2,
    /// <summary>
    /// Carries on from Item_Radar_lv2 at 30011, so Item_Mine1 is 30014.
    /// </summary>
    Item_Radar_lv3, Item_Radar_lv4, Item_Mine1, Item_Mine2, Item_Mine3, Item_Mine4,
    Item_RobotMine, Item_SpeedUp1, Item_SpeedUp2, Item_SpeedUp3, Item_PowerUp1, Item_PowerUp2,
    Item_PowerUp3, Item_Invisible1, Item_Invisible2, Item_BoomMine1, Item_BoomMine2, Item_BoomMine3,
    Item_Shield1, Item_Shield2, Item_Shield3, Item_Jump, Item_SearchMine, Item_Boost,
    /// <summary>
    /// Ends the run at 30040; the last two names carry the final digits of their ids, 30039 and
    /// 30040, which holds only while nothing is inserted before them.
    /// </summary>
    Item_InvisibleMist, Item_CureRobot, Item_EnergyWall, Item_39, Item_40,
}
