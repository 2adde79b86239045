using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Scenes;
using Engine.Ui;
using SmallMap;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>
/// Computer heroes play a match of each mode to its end, seen by the first of them. Whatever the tables say, everything that belongs to the mode must happen,
/// and the heroes, the statistics, the HUD and the result must tell the same story. If a change of balance keeps something from happening, another
/// <see cref="BattleSetupInfo.RandomSeed"/> may bring it back.
/// </summary>
public sealed class PlayedModeTests : IDisposable
{
    const int Second = 15, Level = 2, Ultimate = 4, Longest = 600;

    const string Everywhere = "CharacterHealed CharacterSkillMissTarget CharactercKillRecordBroadcast ExitTriggerArea "
        + "InBattleTalentsAvaliable MainPlayerBuffHUD MainPlayerSkillCountPlus MainPlayerSkillFinishAttack RunesGenerator Ultimate ";
    const string Growing = "CharacterExpCahnged CharacterLevelUp CharacterRevive ", InTeams = Growing + "CharacterAssistKill ";
    const string Surviving = "CountDownMonsterGenerate EquipItem EquipRuneStone FinishPickingItem InBattleDayNightSwitch "
        + "InBattleSurvivalCharacterTeleported Loot MonsterGenerate Panel_CharDieNotice UnloadItem UnloadRuneStone UseItem Worn ";

    const string Hud = "Root-UI/Canvas-MainUI/", Menu = "MenuBar/Canvas-Menu-Bar-Normal/Plate/", SurvivalMenu = "MenuBar/Canvas-Menu-Bar-Survival/Plate/";

    readonly Match match = new();
    readonly HashSet<string> happened = [];

    /// <summary>For how many seconds each element of the HUD was seen.</summary>
    readonly Dictionary<string, int> seen = [];

    int[] kills = [], falls = [];
    bool[] wasAlive = [];
    int items;

    BattleEngine Engine => match.Engine;
    IEnumerable<int> Players => Enumerable.Range(0, falls.Length);

    public void Dispose() => match.Dispose();

    /// <summary>
    /// The rows hold: the map, the events that must happen and the elements of the HUD that must be seen, elements that must be seen for less than half of the
    /// time, and the label that tells how the first player stands.
    /// </summary>
    [Theory]
    [InlineData(1, InTeams, "Held NoticeOfPlayer Opens RevivePanel", "Canvas-Occupy-Progress/Ours/Share")]
    [InlineData(3, Growing + "Loot JumpboardTrig", "NoticeOfPlayer RevivePanel Warning", "Rank/TopLeft_IO/List/Own/Row/Text_Score")]
    [InlineData(4, InTeams + "OverBattleRankingChange", "NoticeOfMatch NoticeOfPlayer RevivePanel", "Panel_OverThrow/Ours/Kills")]
    [InlineData(5, InTeams + "TurretIndicator", "Held NoticeOfMatch NoticeOfPlayer Opens RevivePanel", "Canvas-Occupy-Progress/Ours/Share")]
    [InlineData(6, InTeams + "Hint TeamBattleOccupyScoreChange", "NoticeOfPlayer", "Canvas-Treasure/Ours/Score")]
    [InlineData(7, Surviving, "DynamicButtonPanel Night NoticeOfMatch", SurvivalMenu + "Left/Text")]
    [InlineData(8, Surviving + "FinishRevieTeamPlayer", "DynamicButtonPanel Night NoticeOfMatch", SurvivalMenu + "Left/Text")]
    [InlineData(17, InTeams, "NoticeOfMatch NoticeOfPlayer", "Canvas-Score/Ours/Taken")]
    public void AMatchBringsWhatItsModePromises(int map, string events, string passingSigns, string standing)
    {
        Begin(map);
        while (Engine.State != BattleEngine.EState.End && Engine.Ticks < Longest * Second)
        {
            match.Step();
            NoteFalls();
            if (Engine.Ticks % Second == 0 && Engine.State == BattleEngine.EState.Running) Look(standing);
        }
        Assert.Equal(BattleEngine.EState.End, Engine.State);
        AssertAll(Everywhere + events, happened.Union(seen.Keys));
        AssertAll("Canvas-BattleCeremony Icons " + passingSigns, seen.Keys.Where(sign => seen[sign] < Engine.Ticks / Second / 2));

        var result = DravNetworkManager.Instance.BattleInfomation!.BattleMemInfoList;
        Assert.Equal(Players.Select(Deeds), result.Select(static row => $"{row.KillCount}/{row.DeathCount}/{row.AssistCount}"));
        Assert.Equal(Players.Select(Deeds), SettlementSystem.Instance.GetPlayerResults().Select(static row => $"{row.k}/{row.d}/{row.a}"));
        Assert.All(result, static row => Assert.True(row.MapScore >= 0));
    }

    static void AssertAll(string expected, IEnumerable<string> found) => Assert.Empty(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(found));

    void Begin(int map)
    {
        TableMap row = TableMapScriptable.Get()!.GetData(map)!;
        match.Setup.Mode = ProcessDebugLevel.ModeOf(map);
        match.Setup.RandomSeed = 6;
        match.OnMap(map);
        int[] heroes = [.. TableCharacterScriptable.Heroes.Select(static hero => hero.ID)];
        int count = row.CampCount * row.MaxPlayerPerCamp;
        for (int i = 0; i < count; i++) match.Add(heroes[i * 5 % heroes.Length], 1 + i / row.MaxPlayerPerCamp, PlayerType.AI);
        match.Start(withScene: true);
        (kills, falls, wasAlive) = (new int[count], new int[count], new bool[count]);
        foreach (BattleEvent kind in Enum.GetValues<BattleEvent>()) BattleEngine.RegisterEvent(kind, _ => happened.Add(kind.ToString()));
        BattleEvents.CharacterDie.Register((dead, killer, _, _) =>
        {
            if (dead.Type == CharacterType.Player && killer is { Type: CharacterType.Player } && killer.Camp != dead.Camp) kills[killer.PlayerIndex]++;
        });
        BattleEvents.CharacterCastPositiveSkill.Register(skill =>
        {
            if (skill.Slot == Ultimate) happened.Add("Ultimate");
        });
        foreach (int i in Players) BtAIManager.Instance.DealAICharacter(Heroes.Of(match, i), true, AIType.HangUpAI, Level);
        // In the growth mode computer heroes sleep until they meet a human player, so the first two heroes count as human players.
        if (Engine.Mode == LevelMode.IO) Heroes.Of(match, 0).IsHangUpAI = Heroes.Of(match, 1).IsHangUpAI = false;
        match.Run.Frames(3);
    }

    void NoteFalls()
    {
        int before = items;
        items = Engine.ItemMgr.GetItemList().Count;
        foreach (int i in Players)
        {
            bool isAlive = Heroes.Of(match, i).Alive;
            if (wasAlive[i] && !isAlive)
            {
                falls[i]++;
                // A single thing may have come from elsewhere in the same moment.
                if (items > before + 1) happened.Add("Loot");
            }
            wasAlive[i] = isAlive;
        }
    }

    /// <summary>Returns how many enemies a player has brought down, how often he has fallen, and how often he has helped.</summary>
    string Deeds(int player) => $"{kills[player]}/{falls[player]}/{Engine.Stats.GetPlayerStats(player)!.Assistant}";

    /// <summary>Lets a second pass on the screen, and compares what it shows with the match.</summary>
    void Look(string standing)
    {
        match.Run.Frames(1, 1);
        string[] lines = [.. match.Run.Picture.ToText().Split('\n').Where(static line => line.Contains(Hud))];
        HashSet<string> shown = [.. lines.SelectMany(static line => line.Split(' ')[1].Split('/'))];
        foreach (string notice in lines.Where(static line => line.Contains("Canvas-Notice") && line.StartsWith("Text")))
            shown.Add(Players.Any(i => notice.Contains("P" + i)) ? "NoticeOfPlayer" : "NoticeOfMatch");
        foreach (string sign in shown) seen[sign] = seen.GetValueOrDefault(sign) + 1;

        Assert.InRange(World.All<OccupyArea>().Count(), 0, 1);
        Character self = Heroes.Of(match, 0);
        Character[] team = [.. Players.Select(i => Heroes.Of(match, i)).Where(hero => hero.Alive && hero.Camp == self.Camp)];
        Assert.Equal(team, World.All<CharacterIndicator>().Select(static mark => mark.Character!).Where(hero => hero.Camp == self.Camp)
            .OrderBy(static hero => hero.PlayerIndex));
        if (self.Alive) Assert.Equal(Engine.MapScript switch
        {
            IoMode => self.GetIOExp().ToString(),
            SurvivalMode mode => (mode.SurvivalCount + mode.GetCheatSruvivalCount()).ToString("00"),
            var mode => mode.ScoreOf(self.Camp),
        }, Label(standing));
        if (Engine.Mode == LevelMode.Survival)
        {
            Assert.Equal(kills[0].ToString("00"), Label(SurvivalMenu + "Defeated/Text"));
            // The match ends when the first player has fallen.
            if (self.Alive) self.CurrHP = self.MaxHP;
            return;
        }
        Assert.Equal(Deeds(0), $"{Label(Menu + "Defeated/Text")}/{Label(Menu + "Fallen/Text")}/{Label(Menu + "Helped/Text")}");
        Assert.All(World.All<CharacterHeadUI>().Where(static head => head.Character is { Type: CharacterType.Player }),
            static head => Assert.Equal(head.Character!.Level.ToString(), head.TxtIOLevel.Content));
    }

    static string Label(string path) => World.Find(Hud + path)!.Get<Text>()!.Content;
}
