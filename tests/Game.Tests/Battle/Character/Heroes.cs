using DravGame;

namespace Game.Tests.Battle;

/// <summary>Characters for tests: they float, so that they need no ground, and have 100 health.</summary>
static class Heroes
{
    public const int Hero = 1, Summon = 2;

    /// <summary>A match of heroes in the given camps, all at the origin.</summary>
    public static Match Match(LevelMode mode, params int[] camps)
    {
        var match = new Match(withContent: false);
        TableCharacterScriptable.Use(Row(Hero, ""), Row(Summon, "CureArea"));
        TableSkinScriptable.Use(new TableSkin { ID = 1 });
        TableIOVariableBalanceScriptable.Use(new TableIOVariableBalance());
        match.Setup.Mode = mode;
        foreach (int camp in camps) match.Add(Hero, camp);
        return match;
    }

    public static Match Start(params int[] camps) => Match(LevelMode.Team, camps).Start();

    public static Character Of(Match match, int player) => match.Engine.GetPlayerCharacter(player)!;

    public static VFixedPoint Fixed(double number) => VFixedPoint.Create((float)number);

    static TableCharacter Row(int id, string script) => new()
    {
        ID = id,
        CharacterScript = script,
        OriginalSkinID = 1,
        HPMax = VFixedPoint.Create(100),
        MoveSpeed = VFixedPoint.Create(5),
        VRange = VFixedPoint.Create(10),
        RecycleTime = VFixedPoint.One,
        IsCanMove = true,
    };
}
