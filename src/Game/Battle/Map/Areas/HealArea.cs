namespace DravGame;

/// <summary>Heals one camp and hurts the others.</summary>
public abstract partial class HealArea : BaseArea
{
    /// <summary>0 switches it off.</summary>
    public int Camp;

    public float HPR = 200;
    public int HealBuffID = 286, AttackBuffID = 285;
}
