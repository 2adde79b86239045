namespace DravGame;

/// <summary>Gives a buff for as long as one stays.</summary>
public abstract partial class AffectBuffArea : BaseArea
{
    public int AffectBuffId;
}
