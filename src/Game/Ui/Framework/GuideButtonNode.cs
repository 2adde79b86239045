namespace DravGame;

/// <summary>Darkens the screen but for one button, which the player is to press next.</summary>
public sealed class GuideButtonNode : SceneComponent
{
    public void AttachNode(TableGuideButtonNodeCfg cfg) { }

    public void HandleClick() => Destroy();
}
