/*
 * Ties tunable numbers to rows of the constant table through static Constant objects, each made
 * from a row's id and, in many cases, a fallback number. The field's name is not passed to the
 * object, so the id is the link to the row, and a changed id points to another one. The objects
 * are created once, when the class is initialized, and all readers share them. Fields are grouped
 * by subject and not strictly by id, so search the whole list before giving out a new id.
 */
namespace DravGame;

// Rows of the constant table: name, id, and the default that is used while the table lacks the row. The table itself says what
// each constant means.
public static partial class GameConst
{
    /// <summary>
    /// With the id as the only argument, the fallback is left to the constructor of Constant.
    /// EndCameraMoveTime on the next line passes its own, 1.
    /// </summary>
    public static readonly Constant ConstIORefreshDelay = new(1);
    public static readonly Constant EndCameraMoveTime = new(2, 1);
    public static readonly Constant EndCameraStayTime = new(3);
    public static readonly Constant MonsterBarTime = new(6, 5);
    public static readonly Constant LeastMemory = new(8);

    public static readonly Constant JoystickHintMaxLevel = new(9);
    public static readonly Constant JoystickHintMaxCount = new(10);
    public static readonly Constant JoystickHintPresses = new(11);
    public static readonly Constant JoystickHintDragTime = new(12);
    public static readonly Constant JoystickHintDrag = new(13);

    public static readonly Constant LeastExpShown = new(14, 1);
    public static readonly Constant MonsterIconVision = new(15, 12);

    /// <summary>
    /// Four ranges, each made of two separate rows. To move a range without changing its width,
    /// edit both its From row and its To row.
    /// </summary>
    public static readonly Constant SmallBallRangeFrom = new(16);
    public static readonly Constant SmallBallRangeTo = new(17);
    public static readonly Constant MiddleBallRangeFrom = new(18);
    public static readonly Constant MiddleBallRangeTo = new(19);
    public static readonly Constant BigBallRangeFrom = new(20);
    public static readonly Constant BigBallRangeTo = new(21);
    public static readonly Constant BiggestBallRangeFrom = new(22);
    public static readonly Constant BiggestBallRangeTo = new(23);

    public static readonly Constant MoveSendDistance = new(25, 1000);
    /// <summary>
    /// A cosine nearer to 1 means a smaller angle: 0.9995 belongs to about 1.8 degrees, and 0.999
    /// would already be about 2.6. Raising the value therefore narrows the angle.
    /// </summary>
    public static readonly Constant MoveSendCosine = new(26, 0.9995f);
    public static readonly Constant AimSendDistance = new(27, 0.1f);
    public static readonly Constant AimSendCosine = new(28, 0.9995f);

    public static readonly Constant ConstKeyEvolutionTimeIO = new(29);
    public static readonly Constant ConstKeyEvolutionBuffId = new(30);
    public static readonly Constant ConstKey1stMaxDieExpDropRate = new(31, 0.1f);
    public static readonly Constant ConstKey1stAdditionExpDropRate = new(32, 0.5f);
    public static readonly Constant ConstKeyBattleHUDInterval = new(33);

    public static readonly Constant PoolTrims = new(34, 1);
    public static readonly Constant PoolTrimsAtOnce = new(35);
    public static readonly Constant PoolTrimCount = new(36, 150);
    public static readonly Constant PoolTrimInterval = new(37, 30);
    public static readonly Constant PoolIdleTime = new(38, 90);
    public static readonly Constant PoolMostReleased = new(39, 5);
    public static readonly Constant PoolKeptShare = new(40, 1);
    public static readonly Constant PoolKeptObjects = new(41, 5);
    public static readonly Constant PoolReportCount = new(42, 300);
    public static readonly Constant PoolReportObjects = new(43, 200);

    public static readonly Constant GizmoHeight = new(44, 0.1f);
    /// <summary>
    /// Constant is built from numbers, so a constant named like a statement has 1 as its fallback
    /// and not true. FramesAreEven further down does the same.
    /// </summary>
    public static readonly Constant FramesAreSplit = new(45, 1);
    /// <summary>
    /// The fallback -1 equals no id that is zero or greater, so while the row is missing, a
    /// comparison with such an id finds no match.
    /// </summary>
    public static readonly Constant ForbiddenIO_ID = new(47, -1);

    public static readonly Constant KillExpRatio = new(48, 1);
    public static readonly Constant KillExpRatioFromMonster = new(49, 1);
    /// <summary>
    /// The fallbacks differ between a ratio and its FromMonster partner: 0.6 and 0.2 here, 0.6 and
    /// 1.5 for onlookers. As factors they turn 100 into 60, 20 and 150, so one cannot stand in for
    /// the other.
    /// </summary>
    public static readonly Constant AssistantExpRatio = new(50, 0.6f);
    public static readonly Constant AssistantExpRatioFromMonster = new(51, 0.2f);
    public static readonly Constant OnLookerExpRatio = new(52, 0.6f);
    public static readonly Constant OnLookerExpRatioFromMonster = new(53, 1.5f);
    /// <summary>
    /// Fallbacks carry no unit. This 40000 stands beside a MonsterIconVision of 12, so take the
    /// unit from the code that reads the constant before changing the number.
    /// </summary>
    public static readonly Constant OnLookerRange = new(54, 40000);
    public static readonly Constant KillFirstExp = new(55, 200);
    /// <summary>
    /// Both this and SerialKillAddExp fall back to a positive 30. The direction of the change is
    /// not in the number, so a negative row would turn its meaning around.
    /// </summary>
    public static readonly Constant SerialKillReduceExp = new(56, 30);
    public static readonly Constant SerialKillAddExp = new(57, 30);
    /// <summary>
    /// Lower and upper bound are independent rows, so keep this one no greater than PlayerMaxExp.
    /// The fallback of KillFirstExp, 200, lies between their 100 and 700.
    /// </summary>
    public static readonly Constant PlayerMinExp = new(58, 100);
    public static readonly Constant PlayerMaxExp = new(59, 700);

    public static readonly Constant ConstIOMonsterSpawnMinDist = new(62, 1);
    public static readonly Constant DyingBuffId = new(63);
    public static readonly Constant ConstKeyShowItemHudR = new(64);
    public static readonly Constant ConstKeyOutOfBattleThreshold = new(66);
    public static readonly Constant ConstKeyItemGlobalCooldown = new(69);
    public static readonly Constant TeachingLimit = new(70);

    public static readonly Constant MonsterLootRangeFrom = new(74);
    public static readonly Constant MonsterLootRangeTo = new(75, 1);
    public static readonly Constant ConstKeyPlayerItemLootMinRadius = new(76, 1);
    public static readonly Constant ConstKeyPlayerItemLootMaxRadius = new(77, 3);
    public static readonly Constant ConstKeyForceVisibleTimeWhenExpose = new(78, 1);
    public static readonly Constant ConstKeyMaxBagSize = new(79);
    public static readonly Constant ConstBeSneakedBuffId = new(80);
    public static readonly Constant ConstKeyPickItemCancelProtectTime = new(81);
    public static readonly Constant ConstKeySneakMinOutOfSightTime = new(82);
    public static readonly Constant ConstKeySneakCooldown = new(83);

    public static readonly Constant FramesAreEven = new(86, 1);
    /// <summary>
    /// Continues the joystick hint constants, whose first five rows have the ids 9 to 13. A change
    /// to the hints has to consider both places.
    /// </summary>
    public static readonly Constant JoystickHintPressTime = new(87);
    public static readonly Constant JoystickHintRefusals = new(88);
    public static readonly Constant ConstKeyNumItemDropAtMost = new(89);
    public static readonly Constant ConstKeyNumUnlockedTalentDrop = new(90);
    public static readonly Constant ConstKeySneakHoldMaxInSightTime = new(91);

    public static readonly Constant CatchUpSteps = new(92, 4);
    /// <summary>
    /// Together with CatchUpMostFrames this forms a range, 2 to 100 by fallback. The two rows are
    /// edited separately, so the order of the bounds has to be kept by hand.
    /// </summary>
    public static readonly Constant CatchUpLeastFrames = new(93, 2);
    public static readonly Constant CatchUpMostFrames = new(94, 100);
    public static readonly Constant FirstGroupSize = new(95);
    public static readonly Constant FirstGroupSizeInSurvival = new(96);

    public static readonly Constant ConstIOGodFireRandomRate1 = new(97);
    public static readonly Constant ConstIOGodFireRandomRate2 = new(98);
    public static readonly Constant ShadowHeight = new(100);

    public static readonly Constant PhantomCount = new(101);
    public static readonly Constant PhantomsFallFrom = new(102);
    public static readonly Constant PhantomsFallTo = new(103);
    public static readonly Constant PhantomLeastPlayers = new(104);
    public static readonly Constant PhantomSparedChance = new(105);
    /// <summary>
    /// Belongs to the phantom rows 101 to 105 by subject but has id 115, beyond the recruit rows
    /// 112 and 113 that follow.
    /// </summary>
    public static readonly Constant PhantomsFallAloneFrom = new(115);

    public static readonly Constant RecruitExpLimit = new(112);
    public static readonly Constant RecruitGoldLimit = new(113);

    public static readonly Constant ConstKeyAiLootInSurvivalTeachingMode = new(123);
    public static readonly Constant ConstKeySneakHoldMinOutOfSightTime = new(127);
    public static readonly Constant ConstKeySneakTriggerFxTime = new(128);
    public static readonly Constant ConstKeyCastFaildTipCd = new(129);

    /// <summary>
    /// Factors on the dead zone of a skill's stick, in which dragging does not change the aim: one for each of the sensitivity settings low, middle and high.
    /// </summary>
    public static readonly Constant[] DragSensibility = [new(141, 1), new(142, 1), new(143, 1)];

    /// <summary>
    /// A single row for all sensitivity settings, unlike the three factors above, which are picked
    /// by index. Those fall back to 1, which leaves a multiplied value unchanged; this one passes
    /// no fallback of its own.
    /// </summary>
    public static readonly Constant StickInsensitivity = new(144);
}
