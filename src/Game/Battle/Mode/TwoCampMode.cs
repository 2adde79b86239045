using System;

namespace DravGame;

/// <summary>
/// Base class of the modes in which two camps fight for places on the map. Extra time follows if no camp has won when the time is up;
/// at its end the leader wins.
/// </summary>
public abstract class TwoCampMode : BaseMapScript
{
    const int ExtraTimeSecs = 120;

    /// <summary>
    /// Bonus for the first kill of the match when camps are compared. Every kill counts 1, so the bonus decides only between otherwise equal camps.
    /// </summary>
    static readonly VFixedPoint firstBloodLead = VFixedPoint.Create(0.1f);

    int camp1killCount, camp2killCount, firstBloodGetCamp;

    /// <summary>True once the extra time has begun. The stage does not tell this after the match, when it is always End.</summary>
    bool hadExtraTime;

    public MatchStage mMatchStage { get; private set; }

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
    }

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicTeamGainExp());
    }

    /// <summary>Returns the whole seconds that are left of the normal time, or of the extra time once that has begun.</summary>
    public override int GetLeftTime() => hadExtraTime ? Math.Max(0, TimeTotalCount + ExtraTimeSecs - Seconds) : base.GetLeftTime();

    public bool IsNormalTimeOver() => mMatchStage != MatchStage.Normal;

    /// <summary>Ends the match with the given camp as the winner.</summary>
    public virtual void Finish(int camp) => (WinnerCamp, mMatchStage) = (camp, MatchStage.End);

    protected void Finish(int camp, ResultReason reason)
    {
        Reason = reason;
        Finish(camp);
    }

    /// <summary>Ends the match in favour of the leading camp when the extra time is over.</summary>
    /// <param name="byScore">Reason of the result when one camp has the higher score.</param>
    protected void FinishByLead(ResultReason byScore) => Finish(Leader(),
        WholeScore(1) != WholeScore(2) ? byScore : camp1killCount != camp2killCount ? ResultReason.MoreKills
        : firstBloodGetCamp != 0 ? ResultReason.FirstKill : ResultReason.None);

    /// <summary>Returns a number by which camps are compared: their score counts most, then their kills, then the first kill.</summary>
    public VFixedPoint GetLeadingIndex(int camp)
    {
        if (camp is not (1 or 2)) return VFixedPoint.Zero;
        int kills = camp == 1 ? camp1killCount : camp2killCount;
        VFixedPoint index = VFixedPoint.Create(WholeScore(camp) * 100 + kills);
        return firstBloodGetCamp == camp ? index + firstBloodLead : index;
    }

    protected abstract int WholeScore(int camp);

    /// <summary>Returns the leading camp; camp 1 when both are equal.</summary>
    protected int Leader() => GetLeadingIndex(1) >= GetLeadingIndex(2) ? 1 : 2;

    /// <summary>Advances the stage of the match by one step a frame at most, so that no other code misses a stage.</summary>
    protected void AdvanceMatchStage()
    {
        switch (mMatchStage)
        {
            case MatchStage.Normal when Seconds >= TimeTotalCount:
                mMatchStage = MatchStage.NormalFinish;
                break;
            case MatchStage.NormalFinish:
                mMatchStage = MatchStage.Overtime;
                hadExtraTime = true;
                BattleEvents.EnterOverTime.Trigger();
                break;
            case MatchStage.Overtime when Seconds >= TimeTotalCount + ExtraTimeSecs:
                mMatchStage = MatchStage.OvertimeFinish;
                break;
        }
    }

    int Seconds => (int)(Engine.Dt * Engine.Ticks).ToInt;

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (killer is not { Camp: 1 or 2 } || dead.Camp is not (1 or 2)) return;
        if (camp1killCount == 0 && camp2killCount == 0) firstBloodGetCamp = killer.Camp;
        if (killer.Camp == 1) camp1killCount++;
        else camp2killCount++;
    }
}
