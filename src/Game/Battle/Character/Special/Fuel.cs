using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>A puddle of fuel. Puts harmful buffs on enemies who stand in it, until it dries up.</summary>
public sealed class Fuel : Character
{
    /// <summary>Buff that the puddle of fuel carries when its thrower has the talent for stronger fuel.</summary>
    const int Talent = 77;

    const int WetBuff = 75, TalentWetBuff = 511101, StickyBuff = 43;

    static readonly VFixedPoint radius = VFixedPoint.Create(4), longestTime = VFixedPoint.Create(5), stickyTime = VFixedPoint.Create(10);

    public Character Owner { get; private set; } = null!;

    /// <summary>Seconds until the puddle of fuel dries up.</summary>
    public VFixedPoint LeftTime { get; set; }

    /// <summary>Sets the owner of the puddle of fuel and starts its effect.</summary>
    public void SetOwner(Character owner)
    {
        Owner = owner;
        InitStates();
    }

    public override void InitStates() => ChangeSubState(AimState = new AimStateOn(this));

    public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        ISubState? step = Step;
        base.Update(dt, null);
        LeftTime -= dt;
        if (LeftTime <= VFixedPoint.Zero) Die(this, null, DieType.normal);
        step?.OnUpdate(dt);
    }

    sealed class AimStateOn(Fuel fuel) : ISubState
    {
        VFixedPoint enterTime;

        public void OnUpdate(VFixedPoint dt)
        {
            enterTime += dt;
            if (enterTime > longestTime)
            {
                enterTime = VFixedPoint.Zero;
                fuel.Die(fuel, null, DieType.normal);
            }
            BattleEngine engine = fuel.Engine;
            foreach (Character enemy in engine.GetCharacters(CharacterType.All))
            {
                if (enemy.Camp == fuel.Camp || !enemy.Alive || (enemy.Position - fuel.Position).magnitude >= radius) continue;
                int buff = fuel.FindBuff(Talent) is null ? WetBuff : TalentWetBuff;
                engine.BuffMgr.AddBuff(enemy, enemy, buff, VFixedPoint.Half, 0, false);
                engine.BuffMgr.AddBuff(enemy, enemy, StickyBuff, stickyTime, 0, false);
            }
        }
    }
}
