namespace DravGame;

// What cues and rows of the constant table are called.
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
    public const int CmtFlamethrowerShake = 50302;
    public const int CmtSpiderWeb = 90311;
    public const int CmtSneakable = 10000039;
    public const int CmtBeSneaked = 10000040;
    public const int PulsedFieldAttack01 = 70302;
    public const int ScoutDrone_2ndTrg01 = 20203;
    public const int DeadEnergyBomb01 = 10000009;
    public const int BeRevivedStartCmtId = 10000029;
    public const int BeRevivedSuccessCmtId = 10000030;
    public const int MaxHitCmtConstKey = 24;

    public const int ConstIORefreshDelay = 1;
    public const int ConstKeyEvolutionTimeIO = 29;
    public const int ConstKeyEvolutionBuffId = 30;
    public const int ConstKey1stMaxDieExpDropRate = 31;
    public const int ConstKey1stAdditionExpDropRate = 32;
    public const int ForbiddenIO_ID = 47;
    public const int KillExpRatio = 48;
    public const int KillExpRatioFromMonster = 49;
    public const int AssistantExpRatio = 50;
    public const int AssistantExpRatioFromMonster = 51;
    public const int OnLookerExpRatio = 52;
    public const int OnLookerExpRatioFromMonster = 53;
    public const int OnLookerRange = 54;
    public const int KillFirstExp = 55;
    public const int SerialKillReduceExp = 56;
    public const int SerialKillAddExp = 57;
    public const int PlayerMinExp = 58;
    public const int PlayerMaxExp = 59;
    public const int ConstIOMonsterSpawnMinDist = 62;
    public const int ConstKeyShowItemHudR = 64;
    public const int ConstKeyOutOfBattleThreshold = 66;
    public const int ConstKeyItemGlobalCooldown = 69;
    public const int ConstKeyPlayerItemLootMinRadius = 76;
    public const int ConstKeyPlayerItemLootMaxRadius = 77;
    public const int ConstKeyForceVisibleTimeWhenExpose = 78;
    public const int ConstKeyMaxBagSize = 79;
    public const int ConstBeSneakedBuffId = 80;
    public const int ConstKeyPickItemCancelProtectTime = 81;
    public const int ConstKeySneakMinOutOfSightTime = 82;
    public const int ConstKeySneakCooldown = 83;
    public const int ConstKeyNumItemDropAtMost = 89;
    public const int ConstKeyNumUnlockedTalentDrop = 90;
    public const int ConstKeySneakHoldMaxInSightTime = 91;
    public const int ConstIOGodFireRandomRate1 = 97;
    public const int ConstIOGodFireRandomRate2 = 98;
    public const int ConstKeyAiLootInSurvivalTeachingMode = 123;
    public const int ConstKeySneakHoldMinOutOfSightTime = 127;
    public const int ConstKeySneakTriggerFxTime = 128;
    public const int ConstKeyCastFaildTipCd = 129;
}
