using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>A bomb that leaves a puddle of fuel where it lands.</summary>
public sealed class FuelBomb : SkillScriptBase
{
    const int FuelID = 10103;

    /// <summary>Talent of the thrower for stronger fuel.</summary>
    const int Talent = 511100;
    /// <summary>Buff of the puddle of fuel when its thrower has the talent for stronger fuel.</summary>
    const int TalentFuel = 77;

    const int PlainFuel = 76;

    VFixedPoint LifeTime => Info.ScriptArg0;

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (ThrownOnGround is not { } place || Engine.CreateCharacter(FuelID, Caster.Camp, CharacterType.Monster, -1) is not Fuel fuel) return;
        fuel.SetOwner(Caster);
        fuel.LeftTime = LifeTime;
        Engine.BuffMgr.AddBuff(fuel, fuel, HasBuff(Caster, Talent) ? TalentFuel : PlainFuel, SkillId, false);
        fuel.SetPosition(place);
    }
}
