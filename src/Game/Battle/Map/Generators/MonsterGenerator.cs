namespace DravGame;

/// <summary>Puts monsters into the match.</summary>
public abstract partial class MonsterGenerator : PlaceableObject
{
    public enum GeneratorType { FixedTime, Respawn, Survival, Trig }

    /// <summary>Unique on the map.</summary>
    public uint Id;

    public bool IsEnable = true;

    /// <summary>Alive at one time.</summary>
    public int MaxCount;

    /// <summary>Seconds; 0 for good.</summary>
    public float LifeTime;

    /// <summary>Rows of the monster table, in order.</summary>
    public int[] InfoIds = [];

    public int Camp;
    public bool IsShowTip;
    public int TipStringId;

    /// <summary>Seconds before a spawn in which it is announced.</summary>
    public int PresetTime;

    public int LifeEndTipStringId;
    public float LifeEndTipTime;
    public bool IsShowIcon, isShowSmallMapIcon = true, isShowCountDownTime = true;
    public Colour smallMapIcomColor = Colour.White, monsterDieColor = Colour.White;
    public bool IsPlaySpawnFx = true;
    public Config_AI_Type CfgAIType = Config_AI_Type.None;
    public string MonsterName = "";

    public abstract void Init(BattleEngine engine);
    public abstract void Tick(VFixedPoint dt);

    /// <summary>When the match goes.</summary>
    public abstract void OnDestroy();
}

public enum Config_AI_Type { NormalStateAI, PatrolStateAI, None }
