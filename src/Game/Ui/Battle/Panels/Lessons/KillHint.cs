namespace DravGame;

/// <summary>A hint whose animation ends it.</summary>
public sealed class KillHint : SceneComponent
{
    public void DestroySelf() => Object.Destroy();
}
