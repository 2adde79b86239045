namespace DravGame;

/// <summary>Component that keeps its scene object when the scene changes.</summary>
public sealed class DontDestroy : SceneComponent
{
    public override void OnCreated() => Object.KeptAcrossScenes = true;
}
