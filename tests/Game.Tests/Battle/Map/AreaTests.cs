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
}
