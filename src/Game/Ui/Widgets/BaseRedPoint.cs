namespace DravGame;

/// <summary>Base class of badges that are shown while something waits for the player, such as a friend request. Checks once a second whether it does.</summary>
public class BaseRedPoint : SceneComponent
{
    const float CheckPoint = 1;

    public SceneObject? RedPointInst;

    float deltaTime = CheckPoint;

    public override void OnFirstFrame() => Show(false);

    public override void OnFrame()
    {
        deltaTime += Clock.FrameTime;
        if (deltaTime < CheckPoint) return;
        deltaTime = 0;
        Show(CheckStatus());
    }

    public virtual bool CheckStatus() => false;

    void Show(bool isThere)
    {
        if (RedPointInst.Live() is { } badge) badge.Active = isThere;
    }
}

public sealed class FriendApplyBaseRedPoint : BaseRedPoint
{
    public override bool CheckStatus() => FriendModule.Instance.FriendApplyInfos.Count > 0;
}
