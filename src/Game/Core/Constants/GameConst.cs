using DravGame.Framework;

namespace DravGame;

/// <summary>Fixed numbers and names of the client, and the constants that the constant table can override.</summary>
public static partial class GameConst
{
    public const int BattleEngineTicksInSecond = 15;
    public const int LocalFrameDeliverInterval = 66;
    public const float BattlePingInterval = 0.5f;
    public const int MaxPingObserved = 460;
    public const int BeginnerLevelHeroChooseTime = 20;
    public const int TrainHeroChooseTime = 60;
    public const int KillTimesWhenBecomeRevengeCandidate = 2;
    public const int InvalidPlayerIndex = -1;

    public const int CharacterCount = 13;
    public const int HeroMaxLevel = 15;
    public const int CharacterGrowthTableKeyOffset = 1000;
    public const int NewPlayerLevelGuideMapID = 9;
    public const int NewPlayerTeachLevelMapID = 10;
    public const int TeachingMapId = 10;

    public static VFixedPoint ContinusKillValidDuration => VFixedPoint.Create(12);
    public static VFixedPoint RandomMax => VFixedPoint.Create(1000);

    public const string ExpTablePrefix = "IOExp";
    public const string ChargeTablePrefix = "CharacterUltCharge";

    public const float VitalHitIndicateDamageAmount = 150f;
    public const float VitalHitIndicateFillAmount = 0.02f;
    public const float VitalHitIndicateScale = 1.2f;
    public const float VitalHitIndicateAlpha = 0.8f;
    public const float VitalHitIndicateDuration = 0.8f;
    public const float NormalHitIndicateDuration = 1f;

    public const int DefaultProtocolPoolSize = 64;
    public const int NetUpdateInterval = 15;
    public const int OpCodeSize = 4;
    public const int LengthBitSize = 2;
    public const ushort UdpMTU = 1400;
    public const int UdpDataSegmentHeaderSize = 9;
    public const int UdpHeaderSize = 10;
    public const int UdpWindSize = 128;
    public const int TcpMaxReconnectTimes = 5;

    public const int LogJournalSize = 300;
    public const int LogReportMaxSize = 150;
    public const int LogReportSize = 10;
    public const int LogMaxLineLength = 1024;
    public const string LogFolder = "/Records";
    public const string LogFilenamePattern = "/Records/{0}_{1}_{2}_{3}_{4}_{5}_.{6}";
    public const string LogSuffix = ".dump";
    public const string DebugPlayerName = "任性的名字";
    public const int MemoryCheckSum = 65536;
    public const string LogTab = "\t";

    /// <summary>Folder of the behaviour trees, below the content folder.</summary>
    public const string BehaviourTreeWorkSpacePath = "ai";

    static int battleHUDInterval = -1;

    static GameConst() => StaticState.OnReset(static () => battleHUDInterval = -1);

    /// <summary>Least number of logic frames between two damage numbers over the same character. Read from the constant table on first use.</summary>
    public static int BattleHUDInterval
    {
        get
        {
            if (battleHUDInterval < 1)
                battleHUDInterval = ConstKeyBattleHUDInterval.Whole;
            return battleHUDInterval;
        }
        set => battleHUDInterval = value;
    }

    /// <summary>Returns the value of a constant by its id in the constant table, for ids that come from data.</summary>
    public static VFixedPoint GetConst(int key, VFixedPoint defaultValue) =>
        TableConstantScriptable.Get()?.GetData(key)?.Value ?? defaultValue;

    /// <summary>Returns the key of a hero's level in the growth table.</summary>
    public static int GetCharacterGrowthKey(int characterID, int level) => characterID * CharacterGrowthTableKeyOffset + level;

    public static bool isInNewPlayerMap(int mapID) => mapID is NewPlayerLevelGuideMapID or NewPlayerTeachLevelMapID;
}
