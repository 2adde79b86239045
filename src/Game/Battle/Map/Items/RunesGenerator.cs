namespace DravGame;

/// <summary>A point of the map at which items appear, and again some time after they were taken.</summary>
public abstract partial class RunesGenerator : SceneComponent
{
    public enum GenerateType { UseItemEnum, UseItemId, UseLootId }

    public GenerateType GenType;
    public eItemID[] ItemEnumList = [];

    /// <summary>Seconds: from the start of the match, and from taking the last item.</summary>
    public int FirstTime, RefreshTime;

    public bool IsShowCd;
    public Colour ShowColor = Colour.White;
    public bool IsShowSmallMapIcon, IsShowCountDownTime;

    /// <summary>Unique on the map.</summary>
    public uint Id;

    public abstract void Init(BattleEngine engine);
    public abstract void Tick(VFixedPoint dt);
}
