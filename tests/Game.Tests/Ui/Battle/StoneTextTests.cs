using DravGame;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests.Ui.Battle;

public sealed class StoneTextTests
{
    /// <summary>Stones 21011, 21012 and 21091 are boots, 21031 are glasses, 21061 and 21062 are belts, 22001 is a feather, and 22017 a first-aid tin.</summary>
    [Theory]
    [InlineData(21012, 0, "<color=#7df97c>Speed +4% (new)</color>")]
    [InlineData(21012, 21011, "<color=#7df97c>Speed +4% (↑2%)</color>")]
    [InlineData(21011, 21091, "<color=#fc733a>Speed +2% (↓8%)</color>")]
    [InlineData(21011, 21011, "<color=white>Speed +2%</color>")]
    [InlineData(21031, 21011, "<color=#7df97c>Skills come back 3% sooner (new)</color>\n<color=#fc733a>Speed +2% (lost)</color>")]
    [InlineData(21062, 21061, "<color=#7df97c>Healing +10% (↑5%)</color>")]
    [InlineData(22001, 0, "<color=#7df97c>Speed +3% (new)</color>")]
    [InlineData(22017, 21062, "<color=#fc733a>Healing +5% (↓5%)</color>\n<color=#7df97c>Helps team-mates up 40% sooner (new)</color>")]
    public void AStoneIsComparedWithTheOneThatIsWorn(int stone, int worn, string text)
    {
        using Match match = new Match().Add(hero: 1, camp: 1).Start();
        Assert.Equal(text, RuneStoneCompareUtil.GetRuneStoneDesc(Make(stone)!, Make(worn)));

        Item? Make(int id) =>
            TableItemInBattleScriptable.Get()!.GetData(id) is { } row ? new Item(match.Engine, row, default, match.Engine.ItemMgr, null) : null;
    }
}
