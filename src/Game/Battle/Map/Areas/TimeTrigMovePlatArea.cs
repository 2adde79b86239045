namespace DravGame;

/// <summary>A platform that leaves by itself, again and again or once.</summary>
public sealed class TimeTrigMovePlatArea : TrigMovePlatArea
{
    public bool IsLoop;

    bool _isMove;

    public override bool IsActive()
    {
        if (_isMove && !IsLoop) return false;
        return _isMove = true;
    }

    /// <summary>For a switch of the map: it may leave once more.</summary>
    public void TriggerOn() => _isMove = false;

    public override AreaType GetAreaType() => AreaType.TimeTrigMovePlat;
}
