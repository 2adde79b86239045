namespace DravGame;

/// <summary>A platform that leaves by itself, once or again and again.</summary>
public sealed class TimeTrigMovePlatArea : TrigMovePlatArea
{
    public bool IsLoop;

    bool isMove;

    public override bool IsActive()
    {
        if (isMove && !IsLoop) return false;
        return isMove = true;
    }

    /// <summary>Lets the platform leave once more. Called by a switch on the map.</summary>
    public void TriggerOn() => isMove = false;

    public override AreaType GetAreaType() => AreaType.TimeTrigMovePlat;
}
