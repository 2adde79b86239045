using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>A mine: waits until an enemy comes near, then strikes all enemies around it for a moment and disappears.</summary>
public abstract class Mine(Mine.Kind kind) : Summon
{
    /// <summary>Values of one sort of mine: times in seconds, distances in units of the world, and the ids of the buff and the cue of its attack.</summary>
    public readonly record struct Kind(int ArmTime, int AimRadius, int AttackTime, int AttackRadius, int AttackBuff, int AttackCue);

    /// <summary>Buff that the mine itself carries while it waits for enemies.</summary>
    const int ReadyBuff = 14;

    protected readonly Kind kind = kind;

    /// <summary>Arms the mine.</summary>
    public void SetOwner(Character owner) => InitStates();

    public override void InitStates()
    {
        (AimState, AtkState, DieState) = (new AimStateOn(this), new AtkStateOn(this), new DieStateOn(this));
        ChangeSubState(AimState);
    }

    public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        ISubState? step = Step;
        base.Update(dt, null);
        step?.OnUpdate(dt);
    }

    protected virtual void Strike(Character enemy) => Engine.BuffMgr.AddBuff(this, enemy, kind.AttackBuff, 0, false);

    sealed class AimStateOn(Mine field) : ISubState
    {
        VFixedPoint aimTime;

        public void OnUpdate(VFixedPoint dt)
        {
            aimTime += dt;
            if (aimTime < VFixedPoint.Create(field.kind.ArmTime)) return;
            field.Engine.BuffMgr.AddBuff(field, field, ReadyBuff, 0, false);
            VFixedPoint radius = VFixedPoint.Create(field.kind.AimRadius);
            for (var enemy = field.NextEnemyAround(null, radius); enemy is not null; enemy = field.NextEnemyAround(enemy, radius))
            {
                if (!enemy.Alive) continue;
                field.ChangeSubState(field.AtkState);
                return;
            }
        }
    }

    sealed class AtkStateOn(Mine field) : ISubState
    {
        VFixedPoint enterTime;

        public void OnEnter() => field.AnimComp.CallSafely(static (model, cue) => model.Spring(cue), field.kind.AttackCue);

        public void OnUpdate(VFixedPoint dt)
        {
            enterTime += dt;
            if (enterTime > VFixedPoint.Create(field.kind.AttackTime)) field.ChangeSubState(field.DieState);
            // The mine also strikes in the frame in which its attack ends.
            VFixedPoint radius = VFixedPoint.Create(field.kind.AttackRadius);
            for (var enemy = field.NextEnemyAround(null, radius); enemy is not null; enemy = field.NextEnemyAround(enemy, radius))
            {
                if (enemy.Alive) field.Strike(enemy);
            }
        }
    }
}

public sealed class ItemMine1()
    : Mine(new Kind(ArmTime: 2, AimRadius: 4, AttackTime: 1, AttackRadius: 4, AttackBuff: 12301401, AttackCue: GameConst.PulsedFieldAttack01));

public sealed class ItemBoomMine1() : Mine(new Kind(ArmTime: 2, AimRadius: 3, AttackTime: 1, AttackRadius: 4, AttackBuff: 12302701, AttackCue: 90000008));

/// <summary>Mine that is armed as soon as it is placed. Its damage counts as dealt by the victims themselves, so that no player gets the credit.</summary>
public sealed class PulsedField()
    : Mine(new Kind(ArmTime: 0, AimRadius: 3, AttackTime: 3, AttackRadius: 3, AttackBuff: 11, AttackCue: GameConst.PulsedFieldAttack01))
{
    /// <summary>Buff that the pulsed field itself carries when its builder has the talent for a stronger field.</summary>
    const int Talent = 711201;
    /// <summary>Buff that a pulsed field strengthened by the talent gives to enemies, in place of the usual one.</summary>
    const int TalentBuff = 711202;

    protected override void Strike(Character enemy) =>
        Engine.BuffMgr.AddBuff(enemy, enemy, FindBuff(Talent) is null ? kind.AttackBuff : TalentBuff, 0, false);
}
