namespace DravGame;

/// <summary>A platform that leaves by itself, again and again or once.</summary>
public sealed class TimeTrigMovePlatArea : TrigMovePlatArea
{
    public bool IsLoop;

    bool isMove;

    public override bool IsActive()
    {
        if (isMove && !IsLoop) return false;
        return isMove = true;
    }

    /// <summary>Called by a switch of the map: the platform may leave once more.</summary>
    public void TriggerOn() => isMove = false;

    public override AreaType GetAreaType() => AreaType.TimeTrigMovePlat;
}
