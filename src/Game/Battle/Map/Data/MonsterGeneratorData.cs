namespace DravGame.MapData;

/// <summary>A monster generator as a map's record keeps it.</summary>
public sealed class MonsterGeneratorData : PlacedData
{
    /// <summary>Type of the monster generator. The settings for this type are used in addition to those for all types.</summary>
    public MgType mgType;

    public MapData_BaseMonsterGenerator mg = new();
    public MapData_RespawnMonsterGenerator rmg = new();
    public MapData_SurvivalMonsterGenerator smg = new();
    public MapData_FixedTimeMonsterGenerator fmg = new();
}

/// <summary>Types of monster generators in map records. The numbers differ from those of <see cref="MonsterGenerator.GeneratorType"/>.</summary>
public enum MgType { Base, Respawn, Survival, FixedTime }

public sealed class MapData_BaseMonsterGenerator
{
    public bool bEna;
    public int mc;
    public float ltime;
    public int[] info = [];
    public int Camp;
    public bool bTip;
    public int tipID, tPre, endTipID;
    public float endTipT;
    public bool bIcon, bSIcon, bCTime;
    public MapColor IconC, DieC;
    public bool bFx;
    public Config_AI_Type AIType;
    public string mName = "";
}

public sealed class MapData_RespawnMonsterGenerator
{
    public int t0, cd;
}

public sealed class MapData_SurvivalMonsterGenerator
{
    public int[] ft = [];
    public int cmt;
    public float tr, tg;
}

public sealed class MapData_FixedTimeMonsterGenerator
{
    public int[] ft = [];
}
