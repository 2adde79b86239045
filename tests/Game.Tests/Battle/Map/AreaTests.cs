using System.Collections.Generic;
using DravGame;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

public sealed class AreaTests
{
    const int Slow = 19003;

    [Fact]
    public void AreasThatOverlapShareOneBuff()
    {
        using Match match = new Match().Add(hero: 1, camp: 1).Start();
        Character hero = Heroes.Of(match, 0);
        AffectBuffArea[] areas = [Area(), Area()];
        foreach (AffectBuffArea area in areas) area.Enter(hero);
        match.Step(200);
        areas[0].Exit(hero);
        Assert.Equal(1, match.Engine.BuffMgr.GetBuffCount(hero, Slow));
        areas[1].Exit(hero);
        Assert.Equal(0, match.Engine.BuffMgr.GetBuffCount(hero, Slow));

        static AffectBuffArea Area()
        {
            var area = new SceneObject("Area").Add<AffectBuffArea>();
            area.AffectBuffId = Slow;
            return area;
        }
    }

    /// <summary>Frames of a tenth of a second; the second entry ends before it begins.</summary>
    [Fact]
    public void ABuffWorksAtAPlaceForItsTime()
    {
        using Match match = new Match().Add(hero: 1, camp: 1);
        match.Setup.FrameInterval = 100;
        MapOf.Size(1, 1, map => map.BattleBuffs.AddRange([Plan(2, 5), Plan(4, 3)]));
        match.Start(new MatchEngine { Rules = new EmptyMapScript() });
        var carriers = new List<int>();
        for (int second = 1; second <= 6; second++)
        {
            match.Step(10);
            int count = 0;
            foreach (Character carrier in match.Engine.GetCharacters(CharacterType.Virtual))
                if (match.Engine.BuffMgr.GetBuffCount(carrier, Slow) == 1) count++;
            carriers.Add(count);
        }
        Assert.Equal([0, 0, 1, 1, 1, 0], carriers);

        static BattleBuffConfig Plan(float begin, float end) => new() { BeginTime = begin, FinishTime = end, BuffId = Slow, Center = MapOf.Point(3, 0) };
    }
}
