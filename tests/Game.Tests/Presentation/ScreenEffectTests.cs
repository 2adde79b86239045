using DravGame;
using Engine.Scenes;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class ScreenEffectTests
{
    /// <summary>
    /// Screen effect 1 is more important than 0, and 7 has no picture. The rows hold what is asked for, then which effects are
    /// shown: "+1" shows number 1, "-1" hides it, and "all" hides every effect.
    /// </summary>
    [Theory]
    [InlineData("+0", "0")]
    [InlineData("+0 +0 -0", "")]
    [InlineData("+0 +1", "1")]
    [InlineData("+1 +0", "1")]
    [InlineData("+0 +1 -1", "0")]
    [InlineData("+1 +0 -0 -1", "")]
    [InlineData("+7 +0", "0")]
    [InlineData("+0 +1 all", "")]
    public void TheMostImportantScreenEffectIsShown(string asked, string shown)
    {
        using var match = new Match().Add(1, 1);
        match.Start();
        var object0 = new SceneObject("0") { Active = false };
        var object1 = new SceneObject("1") { Active = false };
        var holder = new SceneObject("Effects") { Active = false };
        holder.Add<ScreenEffectManager>().EffectConfigs =
        [
            new() { EffectType = ScreenEffectType.OutSurvivalCircle, EffectObject = object0, Priority = 2 },
            new() { EffectType = ScreenEffectType.Dying, EffectObject = object1, Priority = 1 },
        ];
        holder.Active = true;
        foreach (string word in asked.Split(' '))
        {
            if (word == "all") BattleEvents.InBattleScreenEffectHide.Trigger(-1);
            else if (word[0] == '+') BattleEvents.InBattleScreenEffectShow.Trigger(word[1] - '0');
            else BattleEvents.InBattleScreenEffectHide.Trigger(word[1] - '0');
        }
        Assert.Equal(shown, (object0.Active ? "0" : "") + (object1.Active ? "1" : ""));
    }
}
