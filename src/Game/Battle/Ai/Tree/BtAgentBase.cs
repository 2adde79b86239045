namespace DravGame;

/// <summary>Base class of AIs. Runs one behaviour tree, and remembers for a moment who has damaged the character.</summary>
public abstract class BtAgentBase : TreeAgent
{
    static readonly VFixedPoint beAttackRememberTime = VFixedPoint.One;

    /// <summary>Characters who have damaged the AI's character lately, by character index.</summary>
    readonly PlaceMap<AIBeAttackInfo> attackers = new();

    bool runsTree;

    public virtual void InitForBTree(string btreeName)
    {
        if (!string.IsNullOrEmpty(btreeName)) runsTree = LoadTree(btreeName);
    }

    public void StopBTree()
    {
        if (runsTree) UnloadTree();
        runsTree = false;
    }

    /// <summary>Runs one step of the behaviour tree. Called once a logic frame.</summary>
    public virtual void UpdateBTree(VFixedPoint dt)
    {
        if (runsTree)
        {
            UpdateParameters();
            StepTree(BattleEngine.Current!.Ticks);
        }
        ForgetAttackers(dt);
    }

    public virtual void UpdateParameters() { }

    public virtual void Release() => StopBTree();

    public virtual void OnRevive() { }

    public void OnTakeDamaged(Damage damageInfo)
    {
        if (damageInfo.Amount <= VFixedPoint.Zero || damageInfo.Caster is not { } caster) return;
        if (!attackers.Contains(caster.CharacterIndex)) attackers.Add(caster.CharacterIndex, new AIBeAttackInfo { Caster = caster });
        ref AIBeAttackInfo attacker = ref attackers[attackers.Find(caster.CharacterIndex)];
        attacker.Damage += damageInfo.Amount;
        attacker.RemainTime = beAttackRememberTime;
    }

    /// <summary>
    /// Whether the AI may attack a character: anyone who has damaged its own character lately, or anyone at all while there is no such attacker.
    /// </summary>
    public bool CheckCharacterIsAttacked(Character? cha)
    {
        if (cha is not { IsLiving: true }) return false;
        return attackers.Count == 0 || attackers.Contains(cha.CharacterIndex);
    }

    /// <summary>Returns the character who has lately dealt the most damage to the AI's character; null for none.</summary>
    public Character? GetAttackMeChar()
    {
        (Character? worst, VFixedPoint damage) = (null, VFixedPoint.Zero);
        for (int i = 0; i < attackers.Places; i++)
        {
            if (attackers.IsTaken(i) && attackers[i].Damage > damage) (worst, damage) = (attackers[i].Caster, attackers[i].Damage);
        }
        return worst;
    }

    void ForgetAttackers(VFixedPoint dt)
    {
        for (int i = 0; i < attackers.Places; i++)
        {
            if (!attackers.IsTaken(i)) continue;
            ref AIBeAttackInfo attacker = ref attackers[i];
            attacker.RemainTime -= dt;
            if (!attacker.Caster.IsLiving || attacker.RemainTime <= VFixedPoint.Zero) attackers.RemoveAt(i);
        }
    }
}

public struct AIBeAttackInfo
{
    public Character Caster;

    /// <summary>Damage that the attacker has dealt to the AI's character since the AI first remembered the attacker.</summary>
    public VFixedPoint Damage;

    /// <summary>Seconds until the AI forgets the attacker.</summary>
    public VFixedPoint RemainTime;
}
