using DravGame;
using Xunit;

namespace Game.Tests.Presentation.Cues;

public sealed class CmtMgrTests(CueStage stage) : IClassFixture<CueStage>
{
    const string Path = "Effects/Cmt_Univerisal_Buff01.prefab";

    /// <summary>
    /// The cue plays 5 units from the watched hero. Range: how far it is seen, in units; -1 for everywhere, 0 for the hero's own sight.
    /// Level: the lowest picture quality that shows the cue; the client has 3. The client keeps up with its match only while the lockstep runs.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, false, true)]
    [InlineData(-1, 4, false, false)]
    [InlineData(20, 0, false, false)]
    [InlineData(20, 0, true, true)]
    [InlineData(4, 0, true, false)]
    [InlineData(0, 0, true, true)]
    public void ACuePlaysOnlyWhereItIsSeen(int range, int level, bool keepsUp, bool plays)
    {
        GameSetting.Instance.IRealRenderLevel = 3;
        if (keepsUp) Lockstep.Instance.CreateServer(LevelType.Teaching);
        Cinematic? cue = stage.Player.InternalPlay(7, Path, 1, true, level, VFixedPoint.Create(range), false,
            new CinematicInfo { Owner = stage.Enemy }, null);
        Assert.Equal((plays, plays ? 1 : 0), (cue is not null, stage.Player.GetCmtCount()));
        stage.Player.RemoveAll();
        Assert.Equal((false, 0), (cue?.IsInitialized() == true, stage.Player.GetCmtCount()));
        Lockstep.Instance.Close();
    }
}
