using DravGame;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class GeniusTests : LobbyRun
{
    static GeniusMgr Talents => GeniusMgr.Instance;

    [Fact]
    public void TalentsChangeTheHeroOrOneOfTheSkills()
    {
        TableTalentScriptable.Use(
            new TableTalent { ID = 1011, Level = 1, MaxLevel = 1, Attribute1 = "HPMax", Ratio1 = VFixedPoint.Create(2) },
            new TableTalent { ID = 1021, SlotID = 1, Level = 1, MaxLevel = 2, Attribute2 = "StdDamage", Ratio2 = VFixedPoint.Half });
        Talents.LoadConfig();
        var plain = new PlayerInfo { GeniusList = new int[12] };
        var gifted = new PlayerInfo { GeniusList = [1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0] };
        Assert.Equal(Talents.CreateCharacterInfoUI(1, plain)!.Base.GetPropertyValue("HPMax") * 2,
            Talents.CreateCharacterInfoUI(1, gifted)!.Base.GetPropertyValue("HPMax"));
        Assert.Equal(Damage(plain, 1) / 2, Damage(gifted, 1));
        Assert.Equal(Damage(plain, 2), Damage(gifted, 2));

        Assert.Equal([1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0], Talents.CalculateGeniusArray([1011, 1021], out bool isFull));
        Assert.False(isFull);
        Assert.Equal([1, 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0], Talents.CalculateGeniusArray(1, 3));

        static VFixedPoint Damage(PlayerInfo player, int slot) => Talents.CreateSkillInfoUI(1, player, 101, slot)!.Base.GetPropertyValue("StdDamage");
    }
}
