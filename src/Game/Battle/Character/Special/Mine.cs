namespace DravGame.CharacterScript;

/// <summary>Lies and waits until an enemy comes near.</summary>
public abstract class Mine : Summon
{
    /// <summary>From then on it waits.</summary>
    public virtual void SetOwner(Character owner) { }
}
