using DravGame;
using Engine.Scenes;
using Pellmar;
using Xunit;

namespace Game.Tests.Ui.Battle;

public sealed class TalentReminderTests
{
    [Fact]
    public void AnOfferThatWaitsIsRemindedOf()
    {
        using var arena = new PlayedArena(map: 16);
        SceneObject panel = TemplateHelper.InstantiateAndReset("Prefabs/UI/Canvas-Select-Buff", arena.Hud!.Placement)!;
        SceneObject reminder = panel.Placement.Find("Reminder")!.Object;
        BattleEvents.TalentBuffUpdateUI.Trigger(new TableIOExp());
        arena.Run.Frames(290);
        Assert.False(reminder.Active);
        arena.Run.Frames(20);
        Assert.True(reminder.Active);
        BattleEvents.TalentBuffUpdateUI.Trigger(null);
        Assert.False(reminder.Active);
    }
}
