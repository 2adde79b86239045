using System.Collections.Generic;

namespace DravGame;

/// <summary>Agent of the opponents in a player's first match.</summary>
public sealed class AITutorialNewbie1Agent : AITutorialAgent
{
    const int Corners = 8, StirringSkill = 2000605, StirredBuff = 258;
    static readonly VFixedPoint turn = VFixedPoint.Create(22.5f), endless = VFixedPoint.Create(-1);

    readonly List<VInt3> circle = new(Corners);
    VFixedPoint showTime, onceAttackTime, cdFleeTime;
    bool onceAttackFlag, cdFleeFlag, isInterrputHeal;

    public AITutorialNewbie1Agent(string aiName, Character puppet) : base(aiName, puppet) => IsActived = true;

    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTutorialNewbie1(this, Puppet);

    public override void OnUpdate(VFixedPoint dt)
    {
        base.OnUpdate(dt);
        showTime += dt;
        if (onceAttackFlag) onceAttackTime += dt;
        if (cdFleeFlag) cdFleeTime += dt;
    }

    /// <summary>Remembers the attacker. A hit by the lesson's grenade also makes the character fight instead of retreating to heal.</summary>
    public override void OnTakeDamaged(Damage damageInfo)
    {
        base.OnTakeDamaged(damageInfo);
        if (damageInfo.SkillID != StirringSkill || Puppet.FindBuff(StirredBuff) is null) return;
        (cdFleeFlag, cdFleeTime, isInterrputHeal) = (true, VFixedPoint.Zero, true);
    }

    public void NavigateToEnemy() => FollowEnemy();
    public bool IsShowTimeEnd(VFixedPoint showTime) => this.showTime > showTime;

    public void OnceAttack()
    {
        AttackUnit.TrigAttack();
        onceAttackFlag = true;
    }

    /// <summary>
    /// True when the character's single attacks have lasted more than <paramref name="attackTime"/> seconds in total. The count then pauses until the next <see
    /// cref="OnceAttack"/>.
    /// </summary>
    public bool IsOnceAttackEnd(VFixedPoint attackTime)
    {
        if (onceAttackTime <= attackTime) return false;
        onceAttackFlag = false;
        return true;
    }

    public void ClearAttackDisplacement() => AttackUnit.AttackPosition = VInt3.zero;

    /// <summary>
    /// True when the character's health is below <paramref name="hpPercent"/> and no grenade has interrupted its retreat in the last <paramref name="cdTime"/>
    /// seconds.
    /// </summary>
    public bool IsCanFlee(VFixedPoint cdTime, int hpPercent)
    {
        if (cdFleeFlag && cdFleeTime <= cdTime) return false;
        if (cdFleeFlag) (cdFleeFlag, cdFleeTime) = (false, VFixedPoint.Zero);
        return GetHpPercent() < hpPercent;
    }

    public bool IsCanFight(int hpPercent) => GetHpPercent() >= hpPercent || isInterrputHeal;

    /// <summary>Makes the character walk along half a circle and straight back, without end.</summary>
    public void Circling(VFixedPoint radius)
    {
        VInt3 ahead = Puppet.FaceDirection.NormalizeXZ();
        circle.Clear();
        for (int i = 0; i < Corners; i++) circle.Add(Puppet.Position + FMath.Trig.CalcAnotherVector(ahead, turn * i) * radius);
        MoveUnit.FollowNode(MovePurpose.Wander, circle, null, FollowNodeMode.Loop, VFixedPoint.Zero, 0);
        isInterrputHeal = false;
    }

    public void WanderAround(VFixedPoint walkTime, VFixedPoint restTime) => Wander(MovePurpose.Wander, endless, walkTime, restTime);
}
