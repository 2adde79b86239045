using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Leaves a puddle of fuel where it lands.</summary>
public sealed class FuelBomb : SkillScriptBase
{
    const int FuelID = 10103;

    /// <summary>A talent, and the buff that tells the puddle of it.</summary>
    const int Talent = 511100, TalentFuel = 77;

    const int PlainFuel = 76;

    VFixedPoint LifeTime => Info.ScriptArg0;

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (ThrowTarget is not { } place || Engine.CreateCharacter(FuelID, Caster.Camp, CharacterType.Monster, -1) is not Fuel fuel) return;
        fuel.SetOwner(Caster);
        fuel.LeftTime = LifeTime;
        Engine.BuffMgr.AddBuff(fuel, fuel, HasBuff(Caster, Talent) ? TalentFuel : PlainFuel, SkillId, false);
        fuel.SetPosition(place);
    }
}
