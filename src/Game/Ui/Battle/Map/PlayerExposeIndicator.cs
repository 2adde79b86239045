namespace SmallMap;

/// <summary>Flashes on the map where a radar has found a character.</summary>
public sealed class PlayerExposeIndicator : BaseIndicator
{
    /// <summary>Seconds for which the map flashes where a radar has found a character.</summary>
    public float duration = 1;

    Vec3 place;
    float left;

    public void Init(SmallMapMgr smallMap, Vec3 worldPosition)
    {
        (SmallMapManager, place, left) = (smallMap, worldPosition, duration);
        PutAt(place);
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is not PlayerExposeIndicator flash) return;
        (SmallMapManager, place, left) = (flash.SmallMapManager, flash.place, flash.left);
        PutAt(place);
    }

    public override void DoUpdate(float dt)
    {
        left -= dt;
        if (left <= 0) TakeOff();
    }
}
