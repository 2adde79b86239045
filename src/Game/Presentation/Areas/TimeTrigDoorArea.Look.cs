namespace DravGame;

// Starts the animation of a timed door before the door opens or closes.
public sealed partial class TimeTrigDoorArea
{
    /// <summary>Seconds from the start of the door's animation until the door opens.</summary>
    const float PreOpenAnimTime = 2;

    /// <summary>Seconds from the start of the door's animation until the door closes.</summary>
    const float PreCloseAnimTime = 9;

    bool hasBegunToOpen, hasBegunToClose;

    /// <param name="ticksToKey">Number of logic frames until the door is triggered again.</param>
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
        // A door that is cooling down will not open when it is triggered, so its opening animation must not start either.
        if (hasBegunToOpen || State != DoorState.Closed || dt.ToFloat * ticksToKey >= PreOpenAnimTime) return;
        hasBegunToOpen = true;
        Door.Live()?.PrePlayOpenAnim();
    }
}
