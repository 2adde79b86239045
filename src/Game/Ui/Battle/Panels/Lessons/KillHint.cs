namespace DravGame;

/// <summary>A hint of a lesson that is destroyed at the end of its animation.</summary>
public sealed class KillHint : SceneComponent
{
    public void DestroySelf() => Object.Destroy();
}
