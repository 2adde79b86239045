using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Gives experience for the kill of a hero or monster: to the killer, to team-mates who hurt the victim, and to team-mates nearby. Heroes
/// who die again and again are worth less, heroes on a killing streak more.
/// </summary>
public sealed class GameLogicTeamGainExp : GameLogicBase
{
    const int HeroRow = 1, MonsterRow = 4;

    /// <summary>How often each player has died since their own last kill of a hero, by player index.</summary>
    int[] SerialDieCount = [];
    /// <summary>Kills of each player since the last death, by player index.</summary>
    int[] SerialKillCount = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        SerialDieCount = new int[engine.MaxPlayerCount];
        SerialKillCount = new int[engine.MaxPlayerCount];
        BattleEvents.CharacterDie.Register(OnCharacterDie);
    }

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (killer is not { Type: CharacterType.Player } || !IsWorthExp(dead, killer)) return;
        if (Engine.MapScript.GetExpTableItem(dead.CharacterID, dead.Level) is not { } row)
        {
            LogMissing("IOCharGrowth", dead);
            return;
        }
        int baseExp = dead.Type == CharacterType.Player ? WorthOfHero(dead.PlayerIndex, killer.PlayerIndex, row.ExpDrop) : row.ExpDrop;
        AddExpForKiller(dead, killer, baseExp);
        AddExpForAssistants(dead, killer, baseExp);
        AddExpForOnLookers(dead, killer, baseExp);
    }

    static bool IsWorthExp(Character dead, Character killer) =>
        TableCharacterScriptable.Get()?.GetData(dead.CharacterID)?.Type is HeroRow or MonsterRow
        && dead.PlayerIndex != killer.PlayerIndex && dead.Camp != killer.Camp;

    int WorthOfHero(int dead, int killer, int baseExp)
    {
        int streak = SerialKillCount[dead], deaths = ++SerialDieCount[dead];
        SerialDieCount[killer] = SerialKillCount[dead] = 0;
        SerialKillCount[killer]++;
        baseExp += streak * GameConst.SerialKillAddExp.Whole - (deaths - 1) * GameConst.SerialKillReduceExp.Whole;
        return Math.Min(Math.Max(baseExp, GameConst.PlayerMinExp.Whole), GameConst.PlayerMaxExp.Whole);
    }

    void AddExpForKiller(Character dead, Character killer, int baseExp)
    {
        if (!ScaleByLevel(dead, killer, ref baseExp)) return;
        int hero = Part(GameConst.KillExpRatio, baseExp), monster = Part(GameConst.KillExpRatioFromMonster, baseExp);
        int exp = dead.Type == CharacterType.Player ? hero : monster;
        killer.AddExp(Engine.MapScript.IsFirstKill ? hero + GameConst.KillFirstExp.Whole : exp, false);
        Record(dead, killer, exp);
    }

    /// <summary>Gives experience to team-mates of the killer who hurt the victim recently. Dead team-mates get their share, too.</summary>
    void AddExpForAssistants(Character dead, Character killer, int baseExp)
    {
        var gainers = new List<Character>();
        for (int i = 0; i < dead.TakeDamageLog.Length; i++)
        {
            if (i == killer.PlayerIndex || dead.TakeDamageLog[i] <= VFixedPoint.Zero || dead.DamageLogTimes[i] <= VFixedPoint.Zero) continue;
            if (Engine.GetPlayerCharacter(i) is { } helper && helper.Camp == killer.Camp) gainers.Add(helper);
        }
        Share(gainers, dead, dead.Type == CharacterType.Player
            ? Part(GameConst.AssistantExpRatio, baseExp) : Part(GameConst.AssistantExpRatioFromMonster, baseExp), false);
    }

    /// <summary>Gives experience to heroes of the killer's camp near the victim, the killer and the assistants included.</summary>
    void AddExpForOnLookers(Character dead, Character killer, int baseExp)
    {
        VFixedPoint range = GameConst.OnLookerRange.Value;
        var gainers = new List<Character>();
        for (int i = 0; i < Engine.MaxPlayerCount; i++)
        {
            if (Engine.GetPlayerCharacter(i) is { Alive: true } near && near.Camp == killer.Camp
                && (near.Position - dead.Position).sqrMagnitude <= range) gainers.Add(near);
        }
        Share(gainers, dead, dead.Type == CharacterType.Player
            ? Part(GameConst.OnLookerExpRatio, baseExp) : Part(GameConst.OnLookerExpRatioFromMonster, baseExp), true);
    }

    /// <summary>
    /// Divides the experience for a kill equally among heroes. A hero who gains a level by it may kill another character, which calls this method again.
    /// </summary>
    void Share(List<Character> gainers, Character dead, int exp, bool isSalary)
    {
        foreach (Character gainer in gainers)
        {
            int share = exp / gainers.Count;
            if (!ScaleByLevel(dead, gainer, ref share)) return;
            gainer.AddExp(share, isSalary);
            Record(dead, gainer, share);
        }
    }

    /// <summary>
    /// Scales the experience for a killed hero by the difference between the levels of the receiver and the victim. False when the table IOLevelSub has no row
    /// for that difference.
    /// </summary>
    static bool ScaleByLevel(Character dead, Character gainer, ref int exp)
    {
        if (dead.Type != CharacterType.Player) return true;
        if (TableIOLevelSubScriptable.Get()?.GetData(gainer.Level - dead.Level) is not { } row)
        {
            LogMissing("IOLevelSub", dead);
            return false;
        }
        exp = (int)(row.ExpRateTB * exp).ToInt;
        return true;
    }

    void Record(Character dead, Character gainer, int exp)
    {
        if (dead.Type == CharacterType.Player) Engine.Stats.OnGainExpFromKillHero(gainer, exp);
        else if (dead.Type == CharacterType.Monster) Engine.Stats.OnGainExpFromKillMonster(gainer, exp);
    }

    static int Part(Constant ratio, int exp) => (int)(ratio.Value * exp).ToInt;

    static void LogMissing(string table, Character dead) =>
        MDebug.LogError($"{table} table is not found, with CharacterID:{dead.CharacterID}  IOLevel:{dead.Level}!");
}
