using Kessbar;

namespace DravGame;

/// <summary>Tells the account what its player has learned.</summary>
static class LessonReport
{
    /// <summary>The first lesson counts by its steps.</summary>
    public static void NoviceStep(int step, bool isLast)
    {
        if (isLast) DravNetworkManager.Instance.SetNoviceTeachingFinish();
        else DravNetworkManager.Instance.SetNoviceTeachingStep(step);
    }

    /// <param name="clientEvent">0 for none.</param>
    public static void Mode(LevelMode mode, int clientEvent = 0)
    {
        Util.CallMethod("ProtoConst", "SendFinishTeaching", [(int)mode]);
        if (clientEvent != 0) MiscValues.ReportClientEvent(clientEvent);
    }
}
