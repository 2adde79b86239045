namespace DravGame;

/// <summary>Closes a small notice after a while.</summary>
public sealed class UITipsTimer : SceneComponent
{
    /// <summary>Seconds until the small notice closes.</summary>
    public float timeStamp = 2.5f;

    public override void OnFirstFrame() => Later(timeStamp, DravUIManager.Instance.CloseTips);
}
