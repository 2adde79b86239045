namespace DravGame;

/// <summary>Its object stays from scene to scene.</summary>
public sealed class DontDestroy : SceneComponent
{
    public override void OnCreated() => Object.KeptAcrossScenes = true;
}
