using System;

namespace DravGame;

/// <summary>
/// Dying state of a hero in a survival team: the hero dies after some time unless a team-mate stays with it and revives it.
/// Each revival that was started, finished or not, makes the next ones harder.
/// </summary>
public sealed class DyingComponent : CharComponent
{
    const int RevivingCue = GameConst.BeRevivedStartCmtId, RevivedCue = GameConst.BeRevivedSuccessCmtId;

    /// <summary>Percent of the maximum health with which a revived hero stands up.</summary>
    const int RevivedHpPercent = 5;

    static readonly VFixedPoint None = VFixedPoint.Create(-1);

    readonly int dyingBuffID = GameConst.DyingBuffId.Whole;

    VFixedPoint dyingTotalSecs, dyingLeftSecs = None, revivingTotalSecs, revivingStartTick = None;
    int revivedCount;
    Character? reviveMePlayer, killer;

    public DyingComponent(Character owner) : base(owner, ComponentType.OutOfBattleCheck)
    {
        this.CallSafely(static _ =>
        {
            CmtMgr.Preload(RevivingCue, 0, 1, 0);
            CmtMgr.Preload(RevivedCue, 0, 1, 0);
        });
    }

    public bool IsDying { get; set; }
    public bool IsBeReviving => reviveMePlayer is not null;

    /// <summary>True when a team-mate can start to revive the hero. A standing hero must not be revived: it would lose most of its health.</summary>
    public bool AwaitsHelp => IsDying && Owner.Alive && !IsBeReviving;

    public int RevivedCount => revivedCount;

    /// <summary>Returns the seconds until the hero dies; -1 when it is not dying.</summary>
    public VFixedPoint GetDyingLeftSecs() => dyingLeftSecs;

    public bool IsDyingFinish() => dyingLeftSecs <= VFixedPoint.Zero;

    public float GetDyingPercent() => IsDying ? Share(dyingTotalSecs - dyingLeftSecs, dyingTotalSecs) : 0;
    public float GetRevivingPercent() => IsBeReviving ? Share(Now - revivingStartTick, revivingTotalSecs) : 0;

    VFixedPoint Now => Owner.Engine.Dt * Owner.Engine.Ticks;

    /// <summary>Table row with the durations of the next dying state and the next revival.</summary>
    TableCharacterDying? Times => TableCharacterDyingScriptable.Get()?.GetData(revivedCount + 1);

    public override void Init()
    {
        revivedCount = 0;
        Reset();
        BattleEvents.StartRevieTeamPlayer.Register(OnStartRevieTeamPlayer);
        BattleEvents.CharacterDie.Register(OnTeamPlayerDie);
    }

    public override void OnDestroy() => UnRegisterMessages();

    public void UnRegisterMessages()
    {
        BattleEvents.StartRevieTeamPlayer.Unregister(OnStartRevieTeamPlayer);
        BattleEvents.CharacterDie.Unregister(OnTeamPlayerDie);
    }

    public void StartDying(Character? killer)
    {
        Owner.Engine.BuffMgr.AddBuff(null, Owner, dyingBuffID, 0, false);
        Reset();
        dyingTotalSecs = dyingLeftSecs = Times?.DeadTime ?? VFixedPoint.Zero;
        IsDying = true;
        this.killer = killer;
        Owner.SkillComp.StopAllSkills();
    }

    /// <summary>Counts down to the hero's death, except while a team-mate revives the hero.</summary>
    public override void Update(VFixedPoint dt)
    {
        if (reviveMePlayer is { } reviver)
        {
            if (!Owner.Alive) StopBeRevive(false);
            // The length of the revival may be the largest number there is, so adding it to the start could overflow.
            else if (Now - revivingStartTick >= revivingTotalSecs) StopBeRevive(true);
            else if (!reviver.Alive || reviver.IsDying) StopBeRevive(false);
        }
        else if (IsDying)
        {
            dyingLeftSecs -= dt;
            if (!IsDyingFinish()) return;
            Owner.Die(killer, null, Character.DieType.normal);
            Reset();
        }
    }

    public void StartBeRevive(Character teamPlayer)
    {
        revivingStartTick = Now;
        revivingTotalSecs = Times is { } times
            ? times.SaveTime * (VFixedPoint.One - teamPlayer.Info[CharacterPropertyType.SurvivalSaveTeamateTimeDecRatio] / 100)
            : VFixedPoint.MaxValue;
        reviveMePlayer = teamPlayer;
        revivedCount++;
        teamPlayer.Hold(Activity.HelpingUp);
        Owner.Actor.CallSafely(static actor => actor.OnStartReviving());
    }

    public void StopBeRevive(bool success)
    {
        BattleEvents.FinishRevieTeamPlayer.Trigger(reviveMePlayer, Owner, success);
        Owner.Actor.CallSafely(static actor => actor.OnStopReviving());
        ResetReviveInfo();
        if (success) OnSuccessRevive();
    }

    public void Reset()
    {
        dyingLeftSecs = None;
        IsDying = false;
        killer = null;
        ResetReviveInfo();
    }

    void ResetReviveInfo()
    {
        reviveMePlayer?.SetFree(Activity.HelpingUp);
        reviveMePlayer = null;
        revivingStartTick = None;
    }

    void OnSuccessRevive()
    {
        Reset();
        Owner.SetVisibleRecursively(false);
        Owner.OnBeRevive();
        Owner.DidRevive();
        Owner.CurrHP = Owner.MaxHP * RevivedHpPercent / 100;
        Owner.Actor.CallSafely(static actor => actor.OnSuccessReviving());
    }

    void OnStartRevieTeamPlayer(Character reviver, Character fallen)
    {
        if (fallen == Owner) StartBeRevive(reviver);
    }

    /// <summary>Lets a dying hero die when no team-mate is left to revive it.</summary>
    void OnTeamPlayerDie(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (!IsDying || dead == Owner || dead.Camp != Owner.Camp) return;
        if (Owner.IsTeamAllDyingOrDie()) dyingLeftSecs = VFixedPoint.Zero;
    }

    /// <summary>Returns the part of a time span that has passed, 0 to 1; 1 when the span is zero.</summary>
    static float Share(VFixedPoint passed, VFixedPoint total) =>
        total > VFixedPoint.Zero ? Math.Clamp(passed.ToFloat / total.ToFloat, 0, 1) : 1;
}
