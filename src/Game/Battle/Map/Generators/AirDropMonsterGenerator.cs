using Engine.Motion;

namespace DravGame;

/// <summary>One whose monsters come with something from the sky.</summary>
public sealed class AirDropMonsterGenerator : FixedTimeMonsterGenerator
{
    public SceneObject? AirDropEffect;
    public ClipPlayer? AirDropEffectAnim;
    public float AirDropEffectDur;
    public string ReadyDropAnim = "", EndDropAnim = "";
}
