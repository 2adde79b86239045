using System;

namespace DravGame;

/// <summary>
/// Two camps fight for places on the map. Extra time follows if nobody has won when the time is up; at its end the leader
/// wins.
/// </summary>
public abstract class TwoCampMode : BaseMapScript
{
    const int ExtraTimeSecs = 120;

    /// <summary>A lead of one kill weighs more than the first one.</summary>
    static readonly VFixedPoint firstBloodLead = VFixedPoint.Create(0.1f);

    int camp1killCount, camp2killCount, firstBloodGetCamp;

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

    /// <summary>Stands still once a camp has won.</summary>
    public override int GetLeftTime() => mMatchStage switch
    {
        MatchStage.Normal => base.GetLeftTime(),
        MatchStage.End when Seconds < TimeTotalCount => base.GetLeftTime(),
        MatchStage.Overtime or MatchStage.End => Math.Max(0, TimeTotalCount + ExtraTimeSecs - Seconds),
        _ => 0,
    };

    public bool IsNormalTimeOver() => mMatchStage != MatchStage.Normal;

    /// <summary>Ends the match.</summary>
    public virtual void Finish(int camp) => (WinnerCamp, mMatchStage) = (camp, MatchStage.End);

    protected void Finish(int camp, ResultReason reason)
    {
        Reason = reason;
        Finish(camp);
    }

    /// <summary>When the time is over, and the extra time too.</summary>
    /// <param name="byScore">The reason when one camp has reached more.</param>
    protected void FinishByLead(ResultReason byScore) => Finish(Leader(),
        WholeScore(1) != WholeScore(2) ? byScore : camp1killCount != camp2killCount ? ResultReason.MoreKills
        : firstBloodGetCamp != 0 ? ResultReason.FirstKill : ResultReason.None);

    /// <summary>What a camp has reached counts most, then its kills, then who killed first.</summary>
    public VFixedPoint GetLeadingIndex(int camp)
    {
        if (camp is not (1 or 2)) return VFixedPoint.Zero;
        int kills = camp == 1 ? camp1killCount : camp2killCount;
        VFixedPoint index = VFixedPoint.Create(WholeScore(camp) * 100 + kills);
        return firstBloodGetCamp == camp ? index + firstBloodLead : index;
    }

    protected abstract int WholeScore(int camp);

    /// <summary>Among equals the first camp.</summary>
    protected int Leader() => GetLeadingIndex(1) >= GetLeadingIndex(2) ? 1 : 2;

    /// <summary>One step a frame, so that everybody meets each of them.</summary>
    protected void AdvanceMatchStage()
    {
        switch (mMatchStage)
        {
            case MatchStage.Normal when Seconds >= TimeTotalCount:
                mMatchStage = MatchStage.NormalFinish;
                break;
            case MatchStage.NormalFinish:
                mMatchStage = MatchStage.Overtime;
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
