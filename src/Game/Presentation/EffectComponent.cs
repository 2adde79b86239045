namespace DravGame;

/// <summary>Plays a character's effect cues.</summary>
public partial class EffectComponent(Character owner) : CharComponent(owner, ComponentType.Effect)
{
    public void PlayIoLevelUp() { }
}
