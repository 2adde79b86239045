/*
 * Numbers the attributes, and these numbers serve as array indices in the attribute classes.
 * FixedPropertyData sizes its array by the count of names and finds a name's index by its
 * position, so the values must run from 0 without gaps or duplicates.
 */
namespace DravGame;

/// <summary>Attributes of a character.</summary>
public enum CharacterPropertyType
{
    RS = 0,
    ED = 1,
    VitalED = 2,
    VIT = 3,
    AD = 4,
    AP = 5,
    HPMax = 6,
    HPR = 7,
    HPRWhenOutOfBattle = 8,
    CDR = 9,
    VRange = 10,
    SPD = 11,
    HPGainRatio = 12,
    SPD_Mod = 13,
    EXP_Coef = 14,
    LevelExpCoef = 15,
    FloatHeight = 16,
    ChargeRatioWhenTakeDamage = 17,
    EnergyRecover = 18,
    EnergyGainRateWhenHurtOther = 19,
    EnergyGainRateWhenKillOther = 20,
    SneakAttackDamage = 21,
    MonsterDamageIncrease = 22,
    SurvivalSaveTeamateTimeDecRatio = 23,
    DecreaseDamageFromMonster = 24,
    /// <summary>
    /// The next member must be 26: with 27 the array would have 27 entries, and index 27 would be
    /// out of range.
    /// </summary>
    LootQuality = 25,
}
