using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Two camps fight for one point. It opens after a while; a camp that has taken it must hold it until its control is
/// complete. When the time is up there is always extra time, after which the leader wins.
/// </summary>
[ModeName("Occupy")]
public partial class OccupyMode : BaseMapScript, IOccupyProgressReceiver
{
    /// <summary>What happens at the point.</summary>
    public enum OccupyModeStageType { Start, Active, Occupy, Control, End }

    const int ExtraTimeSecs = 120, MaxCamps = 8;

    /// <summary>A lead of one kill weighs more than the first one.</summary>
    static readonly VFixedPoint firstBloodLead = VFixedPoint.Create(0.1f);

    /// <summary>By camp number.</summary>
    readonly VFixedPoint[] campControlProgress = new VFixedPoint[MaxCamps];

    int camp1killCount, camp2killCount, mFirstBloodGetCamp;

    public MatchStage mMatchStage { get; private set; }

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
        PlacePoint(engine);
        ShowPoint();
    }

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicTeamGainExp());
    }

    public override void OnTick(VFixedPoint dt)
    {
        if (Engine is not { State: BattleEngine.EState.Running, RunWithScene: true }) return;
        TickPoint(dt);
        AdvanceMatchStage();
        UpdatePoint();
    }

    public override bool CheckShouldBattleEnd()
    {
        if (mMatchStage == MatchStage.OvertimeFinish)
        {
            Finish(Leader());
            return true;
        }
        for (int camp = 0; mMatchStage != MatchStage.End && camp < MaxCamps; camp++)
        {
            if (campControlProgress[camp] >= OccupyConfig.MaxControlProgress) Finish(camp);
        }
        return mMatchStage == MatchStage.End;
    }

    /// <summary>How far its control was, in percent.</summary>
    public override string ScoreOf(int camp) => $"{MathF.Round((camp == 1 ? ControlProcess1 : ControlProcess2).ToFloat * 100)}%";

    public override int GetLeftTime() => mMatchStage switch
    {
        MatchStage.Normal => base.GetLeftTime(),
        MatchStage.Overtime => Math.Max(0, TimeTotalCount + ExtraTimeSecs - Seconds),
        _ => 0,
    };

    public override void OnDestroy()
    {
        base.OnDestroy();
        StopSounds();
    }

    /// <summary>The area reports them, but this mode looks for itself.</summary>
    public virtual void OnHeroIsOccupying(Character character) { }

    public bool IsNormalTimeOver() => mMatchStage != MatchStage.Normal;

    /// <summary>Ends the match.</summary>
    public void Finish(int camp) => (WinnerCamp, mMatchStage) = (camp, MatchStage.End);

    public VFixedPoint GetControlProgress(int camp)
    {
        MDebug.CheckRange(camp, 0, MaxCamps - 1);
        return (uint)camp < MaxCamps ? campControlProgress[camp] : VFixedPoint.Zero;
    }

    /// <summary>Control counts most, then kills, then who killed first.</summary>
    public VFixedPoint GetLeadingIndex(int camp)
    {
        if (camp is not (1 or 2)) return VFixedPoint.Zero;
        int kills = camp == 1 ? camp1killCount : camp2killCount;
        VFixedPoint index = VFixedPoint.Create((int)campControlProgress[camp].ToInt * 100 + kills);
        return mFirstBloodGetCamp == camp ? index + firstBloodLead : index;
    }

    int Seconds => (int)(Engine.Dt * Engine.Ticks).ToInt;

    int Leader()
    {
        if (campControlProgress[1] != campControlProgress[2]) return campControlProgress[1] > campControlProgress[2] ? 1 : 2;
        return GetLeadingIndex(1) >= GetLeadingIndex(2) ? 1 : 2;
    }

    /// <summary>One step a frame, so that everybody meets each of them.</summary>
    void AdvanceMatchStage()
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

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (killer is not { Camp: 1 or 2 } || dead.Camp is not (1 or 2)) return;
        if (camp1killCount == 0 && camp2killCount == 0) mFirstBloodGetCamp = killer.Camp;
        if (killer.Camp == 1) camp1killCount++;
        else camp2killCount++;
    }
}
