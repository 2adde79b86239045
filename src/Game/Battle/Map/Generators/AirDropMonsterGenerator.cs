using Engine.Motion;

namespace DravGame;

/// <summary>Monster generator that shows an air drop for its monsters.</summary>
public sealed class AirDropMonsterGenerator : FixedTimeMonsterGenerator
{
    public SceneObject? AirDropEffect;
    public ClipPlayer? AirDropEffectAnim;
    public float AirDropEffectDur;
    public string ReadyDropAnim = "", EndDropAnim = "";
}
