using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>A match of two against one. Each notice stays for at least a second, and for two if no other waits.</summary>
public sealed class NoticeTests : IDisposable
{
    const int Ally = 1, Enemy = 2;

    readonly Match match = new Match().Add(hero: 1, camp: 1).Add(hero: 4, camp: 1).Add(hero: 4, camp: 2);

    public NoticeTests()
    {
        TableBattleInfomationScriptable.Use([.. Enumerable.Range(1, 6)
            .Select(id => new TableBattleInfomation { ID = id, InfoType = id, Args = [0], Configs = [id, id == 6 ? -1 : 0] }),
            new TableBattleInfomation { ID = 7, InfoType = 7, Args = [5, 10], Configs = [1] },
            new TableBattleInfomation { ID = 8, InfoType = 7, Args = [10, 20], Configs = [1] }]);
        TableBattleInfomationInfoConfigScriptable.Use(
            Look(1, priority: 1), Look(2, priority: 5), Look(3, priority: 9, delay: 2), Look(4, priority: 5, scope: 2),
            Look(5, priority: 5, delay: 9, isMutex: true), Look(6));
        match.Start(withScene: true).Run.Frames(60);
    }

    public void Dispose() => match.Dispose();

    [Fact]
    public void TheMostImportantComesFirstUnlessItHasToWait()
    {
        foreach (int notice in new[] { 1, 2, 3 }) AddNotice(notice, Enemy);
        Assert.Equal(["2", "1", "3", ""], Watch(0.5f, 1, 1, 2));
    }

    /// <summary>Notice 4 is only for the sender's side, 6 is switched off in this mode, and a second notice 5 replaces the first.</summary>
    [Fact]
    public void NoticesReachOnlyThePlayersConcerned()
    {
        AddNotice(4, Enemy);
        AddNotice(6, Enemy);
        Assert.Equal([""], Watch(0.1f));
        AddNotice(4, Ally);
        AddNotice(5, Ally);
        AddNotice(5, Ally);
        Assert.Equal(["4", "", "5", ""], Watch(0.1f, 2, 7.5f, 3));
    }

    /// <summary>Notice 4 says "we" to the sender's side. Another one waits.</summary>
    [Fact]
    public void ViewersWhoChangeSidesDoNotReadWhatWasForTheOthers()
    {
        AddNotice(4, Ally);
        AddNotice(4, Ally);
        Assert.Equal(["4"], Watch(0.1f));
        BattleEvents.InBattleMainPlayerSwitch.Trigger(Ally);
        Assert.Equal(["4"], Watch(0.1f));
        BattleEvents.InBattleMainPlayerSwitch.Trigger(Enemy);
        Assert.Equal(["", ""], Watch(0.1f, 1));
    }

    /// <summary>One milestone is reached with 5 to 10 treasures, the next with 10 to 20. Each is told only once.</summary>
    [Fact]
    public void AMilestoneIsToldWhenItsRangeIsEntered()
    {
        var told = new List<string>();
        foreach (int amount in new[] { 3, 4, 1, 3, 1 })
        {
            if (told.Count == 3) BattleEvents.InBattleAchievementAdd_NotShow.Trigger(InBattleAchieveType.TotalTreasures, amount, Ally);
            else BattleEvents.InBattleAchievementAdd.Trigger(InBattleAchieveType.TotalTreasures, amount, Ally, [told.Count]);
            told.AddRange(Watch(0.5f));
            Watch(2);
        }
        Assert.Equal(["", "1", "", "", "4"], told);
    }

    /// <summary>The number of treasures changes while a hint is shown. A number of 4 belongs to no milestone.</summary>
    [Theory]
    [InlineData("8", 12, 8), InlineData("", 12, 8, 4)]
    public void AWaitingMilestoneIsDroppedOnceItsRangeIsLeft(string shown, params int[] counts)
    {
        NoticeManager.Instance!.AddNotice(eStringTypeEnum.BattleItem, 5001);
        Watch(0.1f);
        foreach (int count in counts) BattleEvents.InBattleAchievementSet.Trigger(InBattleAchieveType.TotalTreasures, count, Ally, [count]);
        Assert.Equal([shown, ""], Watch(1, 2));
    }

    [Fact]
    public void AHintNeedsNoRow()
    {
        NoticeManager.Instance!.AddNotice(eStringTypeEnum.BattleItem, 5001);
        Assert.Equal(["Your", ""], Watch(0.1f, 1.1f));
    }

    static void AddNotice(int notice, int sender) => NoticeManager.Instance!.AddNotice(notice, sender, NoticeType.Common, notice);

    /// <summary>Returns the first word of the notice that is shown after each of these waits, in seconds; empty for no notice.</summary>
    string[] Watch(params float[] seconds) => Array.ConvertAll(seconds, time =>
    {
        match.Run.Frames((int)(time * 60) + 1, 1 / 60f);
        return DravUIManager.Instance.m_BattleMainUI!.RootBattleNotice!.Placement.Children.Where(banner => banner.Object.Active)
            .Select(banner => banner.Object.Get<UIBattleNotice>()!.texts[0].Content.Split(' ')[0]).SingleOrDefault("");
    });

    static TableBattleInfomationInfoConfig Look(int id, int priority = 0, int delay = 0, int scope = 1, bool isMutex = false) => new()
    {
        ID = id, DefTime = 2, MinTime = 1, Priority = priority, StringID1 = 209, DelayTime = delay, EffectRec = scope, IsMutex = isMutex,
        IconName_Neutral = "", SoundCMT = "",
    };
}
