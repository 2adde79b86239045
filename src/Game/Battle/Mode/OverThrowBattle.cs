using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>
/// Mode in which several camps hunt one another. The first camp with enough kills wins, or the leading camp when the time is up.
/// </summary>
[ModeName("OverThrowBattle")]
public sealed partial class OverThrowBattle : BaseMapScript
{
    /// <summary>The camps by rank, the leading camp first.</summary>
    readonly List<CampInfo> camps = [];

    public int CampMaxCount => camps.Count;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        // A camp without players, as a room may have it, comes last. Otherwise it could win a match without kills.
        camps.AddRange(Enumerable.Range(1, engine.CampCount).OrderBy(camp => Array.TrueForAll(engine.Info.PlayerList, player => player?.Camp != camp))
            .Select((camp, ranking) => new CampInfo(engine, camp) { Ranking = ranking }));
        BattleEvents.CharacterDie.Register(OnCharacterDie);
    }

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicTeamGainExp());
    }

    public bool IsPlayerCamp(int camp) => camp >= 1 && camp <= CampMaxCount;

    public CampInfo? GetCampInfo(int camp)
    {
        for (int i = 0; i < camps.Count; i++)
        {
            if (camps[i].Camp == camp) return camps[i];
        }
        return null;
    }

    public override void OnTick(VFixedPoint dt)
    {
        camps.Sort(CampInfo.Compare);
        for (int i = 0; i < camps.Count; i++)
        {
            if (camps[i].Ranking == i) continue;
            camps[i].Ranking = i;
            BattleEvents.OverBattleRankingChange.Trigger(camps[i].Camp, i);
        }
    }

    public override bool CheckShouldBattleEnd()
    {
        if (camps is not [{ } first, ..]) return false;
        bool isOutOfTime = Engine.Dt * Engine.Ticks > VFixedPoint.Create(TimeTotalCount);
        if (!isOutOfTime && (KillTotalCount <= 0 || first.KillCount < KillTotalCount)) return false;
        (WinnerCamp, Reason) = (first.Camp, !isOutOfTime ? ResultReason.EnoughKills
            : first.KillCount > 0 && camps.Count > 1 && camps[1].KillCount == first.KillCount ? ResultReason.FirstThere : ResultReason.Lead);
        return true;
    }

    public override string? ScoreOf(int camp) => GetCampInfo(camp)?.KillCount.ToString();
    public override int PlaceOf(int camp) => GetCampInfo(camp)?.Ranking ?? -1;

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (dead.Type != CharacterType.Player || !IsPlayerCamp(dead.Camp) || (killer?.SummonOwner ?? killer) is not { } winner) return;
        if (winner.Camp == dead.Camp || GetCampInfo(winner.Camp) is not { } camp) return;
        camp.KillCount++;
        this.CallSafely(static (mode, camp, winner) => mode.InnerArchievement(camp, winner), camp, winner.PlayerIndex);
    }

    /// <summary>Kills and rank of a camp.</summary>
    public sealed class CampInfo(BattleEngine engine, int camp)
    {
        public int Camp => camp;
        public int KillCount { get; internal set; }

        /// <summary>Rank of the camp, counted from 0.</summary>
        public int Ranking { get; internal set; }

        /// <summary>Number of the camp's colour on this client: 0 for the camp of the played or watched hero; the other camps follow in order.</summary>
        public int OBTeam => engine.GetFocusedCharacter()?.Camp is not { } mine || camp > mine ? camp - 1 : camp == mine ? 0 : camp;

        /// <summary>Compares camps by kills. Of camps with equal kills, the one that was ahead stays ahead.</summary>
        internal static int Compare(CampInfo one, CampInfo other) =>
            one.KillCount != other.KillCount ? other.KillCount.CompareTo(one.KillCount) : one.Ranking.CompareTo(other.Ranking);
    }
}
