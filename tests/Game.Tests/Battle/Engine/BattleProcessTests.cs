using System.Collections.Generic;
using DravGame;
using Engine.Scenes;
using Xunit;
using static DravGame.BattleProcess;

namespace Game.Tests.Battle;

public sealed class BattleProcessTests
{
    readonly List<string> stages = [];

    [Fact]
    public void CeremoniesOpenCountDownAndClose()
    {
        using var match = new Match(false);
        match.Setup.FrameInterval = 125;
        TableMapUIScriptable.Use(new TableMapUI { ID = 1, Ceremony_List = [0, 7, 8], Ceremony_Time = [0, 1, 1, 5] });
        TableMapCeremonyScriptable.Use(new TableMapCeremony { ID = 7, Start_Duration = 2, CountDown_Duration = 2, End_Duration = 1 });
        match.Run.Expect("can not fount CeremonyCfg : 8");
        match.Start();
        Show(match, isPanelThere: true);
        match.Step(8 * 8);
        Assert.Equal(
            ["8 Init", "8 Open_StartEffect", "8 Init", "24 Close_StartEffect", "24 UpdateCountDown 2", "32 UpdateCountDown 1",
             "40 UpdateCountDown 0", "40 Open_EndEffect", "48 Close_EndEffect"], stages);
    }

    [Fact]
    public void ACeremonyWithoutAPanelIsOnlyAnnounced()
    {
        using var match = new Match(false);
        TableMapCeremonyScriptable.Use(new TableMapCeremony { ID = 7, Start_Duration = 2, CountDown_Duration = 2 });
        match.Start();
        Show(match, isPanelThere: false);
        match.Engine.Process.PlayCeremony(7);
        match.Step(100);
        Assert.Equal(["0 Init"], stages);
    }

    void Show(Match match, bool isPanelThere) => BattleEvents.PlayBattleCeremony.Register((stage, ceremony) =>
    {
        stages.Add($"{match.Engine.Ticks} {stage}{(stage == CeremonyMsgType.UpdateCountDown ? " " + ceremony.countDown.curTime : "")}");
        ceremony.isInitUI = isPanelThere;
        ceremony.startEffect.UIRoot ??= new SceneObject("start");
        ceremony.endEffect.UIRoot ??= new SceneObject("end");
    });
}
