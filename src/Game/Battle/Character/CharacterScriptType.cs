/*
 * Selects a character's class: CharacterCategoryTypeExtension looks the class up by the member's
 * name and uses the member's value as an array index, so the values must run from 0 without gaps
 * or duplicates.
 */
namespace DravGame;

/// <summary>Names in the script column of the character table.</summary>
public enum CharacterScriptType
{
    None = 0,
    Default = 1,
    ScoutDrone = 2,
    BTower = 3,
    EngineerRobot = 4,
    PulsedField = 5,
    SpiderWeb = 6,
    EVE = 7,
    Monster = 8,
    PatrolMonster = 9,
    Turret = 10,
    SubstitudeAssassin = 11,
    Funnel = 12,
    BananaPeel = 13,
    Fuel = 14,
    Barrel = 15,
    FlameBarrel = 16,
    CureArea = 17,
    PoisonGas = 18,
    CureRobot = 19,
    PuppetMainRobot = 20,
    Shield = 21,
    ItemMine1 = 22,
    WatchTower = 23,
    ItemBoomMine1 = 24,
    ItemCureRobot = 25,
    ItemEye = 26,
    Count = 27,
}
