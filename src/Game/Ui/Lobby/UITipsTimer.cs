namespace DravGame;

/// <summary>Closes the small notice on which it stands.</summary>
public sealed class UITipsTimer : SceneComponent
{
    /// <summary>Seconds.</summary>
    public float timeStamp = 2.5f;

    public override void OnFirstFrame() => Later(timeStamp, DravUIManager.Instance.CloseTips);
}
