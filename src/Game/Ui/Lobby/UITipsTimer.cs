namespace DravGame;

/// <summary>Closes the small notice on which it stands after a while.</summary>
public sealed class UITipsTimer : SceneComponent
{
    /// <summary>Seconds until the notice closes.</summary>
    public float timeStamp = 2.5f;

    public override void OnFirstFrame() => Later(timeStamp, DravUIManager.Instance.CloseTips);
}
