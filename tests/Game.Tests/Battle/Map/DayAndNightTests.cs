using DravGame;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Map;

public sealed class DayAndNightTests
{
    /// <summary>
    /// The rows hold: the clock's start and the time since then in seconds, the full days, the phase, and the seconds that it has lasted. A day has 60 seconds,
    /// a night 30.
    /// </summary>
    [Theory]
    [InlineData(0, 60, 0, DayAndNight.DayOrNight.Day, 60)]
    [InlineData(0, 61, 0, DayAndNight.DayOrNight.Night, 1)]
    [InlineData(0, 90, 1, DayAndNight.DayOrNight.Day, 0)]
    [InlineData(70, 0, 0, DayAndNight.DayOrNight.Night, 10)]
    public void NightFollowsDay(float start, int time, int days, DayAndNight.DayOrNight phase, int seconds)
    {
        using var match = new Match().Add(1, 1);
        match.Start();
        var clock = new SceneObject("Clock").Add<DayAndNight>();
        (clock.DayDuration, clock.NightDuration, clock.StartTime, clock.MonsterNightVRangeScale) = (60, 30, start, 0.5f);
        clock.Init(match.Engine);
        clock.Tick(match.Engine.Dt);
        Assert.Equal(start < 60 ? 1 : 0.5f, clock.MonsterVRangeScale.ToFloat);
        clock.CalCurTime(VFixedPoint.Create(time), out int dayCount, out var dayOrNight, out VFixedPoint subTime);
        Assert.Equal((days, phase, VFixedPoint.Create(seconds)), (dayCount, dayOrNight, subTime));
    }

    [Fact]
    public void HeroesSeeLessAtNight()
    {
        using var arena = new PlayedArena(map: 2);
        arena.Run.Frames(5);
        Assert.Equal(11.2f, arena.Hero.VRange.ToFloat, 0.01f);
        Assert.Equal(11.2f, arena.Hero.Actor!.Object.Get<FOWRevealer>()!.range.Y, 0.01f);
    }
}
