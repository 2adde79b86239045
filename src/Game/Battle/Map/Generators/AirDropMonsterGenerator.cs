using Engine.Motion;

namespace DravGame;

/// <summary>Monster generator whose scene object can also name the effect and animations of an air drop. The game does not play them.</summary>
public sealed class AirDropMonsterGenerator : FixedTimeMonsterGenerator
{
    public SceneObject? AirDropEffect;
    public ClipPlayer? AirDropEffectAnim;
    public float AirDropEffectDur;
    public string ReadyDropAnim = "", EndDropAnim = "";
}
