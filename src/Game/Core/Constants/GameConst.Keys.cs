/*
 * Names fixed ids as compile-time integers, so changing one takes a rebuild of the code that uses
 * it.
 */
namespace DravGame;

// Ids of cues, and of single rows in other tables, that the code uses.
public static partial class GameConst
{
    public const int ExpPopupId = 3;
    public const int CmtLevelUp = 10000004;
    public const int CmtAddEXP = 10000001;
    public const int CmtCommonReload = 10000015;
    public const int CmtCommonShake = 10000016;
    public const int CmtEngineerBuildRobot = 70202;
    public const int CmtEngineerStrengthenRobot = 70902;
    public const int CmtFlamethrowerBump = 50302;
    /// <summary>
    /// Has the same id as CmtFlamethrowerBump, so both names lead to the same cue.
    /// </summary>
    public const int CmtFlamethrowerShake = 50302;
    public const int CmtSpiderWeb = 90311;
    public const int CmtSneakable = 10000039;
    public const int CmtBeSneaked = 10000040;
    public const int PulsedFieldAttack01 = 70302;
    public const int ScoutDrone_2ndTrg01 = 20203;
    public const int DeadEnergyBomb01 = 10000009;
    public const int BeRevivedStartCmtId = 10000029;
    public const int BeRevivedSuccessCmtId = 10000030;
    /// <summary>
    /// Takes the number that the ids of the Constant fields skip between 23 and 25, so do not give
    /// 24 to a new one.
    /// </summary>
    public const int MaxHitCmtConstKey = 24;
}
