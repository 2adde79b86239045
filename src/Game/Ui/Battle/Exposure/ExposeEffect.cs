using System;

namespace DravGame;

/// <summary>An effect that scripts can show for some seconds where an enemy has revealed himself.</summary>
public sealed class ExposeEffect : PoolCtrl
{
    float surviveTime;

    /// <summary>Called when the effect on the revealed enemy ends.</summary>
    Action<ExposeEffect>? OnPlayEnd;

    public Character? Owner { get; private set; }
    public BattleExposeCtrl.EffectType type { get; private set; } = BattleExposeCtrl.EffectType.UI_None;
    public string effectPath { get; private set; } = "";

    public void Init(Character owner, float surviveTime, BattleExposeCtrl.EffectType type, string effectPath, Action<ExposeEffect>? OnPlayEnd)
    {
        (Owner, this.type, this.effectPath, this.OnPlayEnd) = (owner, type, effectPath, OnPlayEnd);
        ResetSurviveTime(surviveTime);
        Object.Active = true;
    }

    /// <param name="seconds">Seconds that the effect on the revealed enemy lasts from now on.</param>
    public void ResetSurviveTime(float seconds) => surviveTime = seconds;

    protected override bool OnUpdate(float deltaTime)
    {
        surviveTime -= deltaTime;
        if (surviveTime >= 0) return true;
        OnPlayEnd?.Invoke(this);
        Object.Active = false;
        if (IsInitialized()) Release();
        return false;
    }
}
