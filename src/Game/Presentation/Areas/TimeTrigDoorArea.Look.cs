namespace DravGame;

/// <summary>The door begins to move before its time comes.</summary>
public sealed partial class TimeTrigDoorArea
{
    /// <summary>Seconds.</summary>
    const float PreOpenAnimTime = 2, PreCloseAnimTime = 9;

    bool hasBegunToOpen, hasBegunToClose;

    /// <param name="ticksToKey">Until it is set off again.</param>
    void Swing(VFixedPoint dt, long ticksToKey)
    {
        if (IsOpen)
        {
            hasBegunToOpen = false;
            if (hasBegunToClose || TimeToClosing(dt) >= PreCloseAnimTime) return;
            hasBegunToClose = true;
            Door.Live()?.PrePlayCloseAnim();
            return;
        }
        hasBegunToClose = false;
        // While it rests it misses its time, and must not look open.
        if (hasBegunToOpen || State != DoorState.Closed || dt.ToFloat * ticksToKey >= PreOpenAnimTime) return;
        hasBegunToOpen = true;
        Door.Live()?.PrePlayOpenAnim();
    }
}
