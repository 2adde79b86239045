using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Drops a banana peel at the aimed place.</summary>
public sealed class Banana : SkillScriptBase
{
    const int PeelID = 10016;

    public override bool CanCast() => Caster.IsOnGround && base.CanCast();

    /// <summary>Drops one banana peel and ends the attack at once, even when attack frames are still to come.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        if (!Caster.IsOnGround) return true;
        StandStill(Info.Duration);
        base.OnRealAttackUpdate(dt);
        if (Engine.CreateCharacter(PeelID, Caster.Camp, CharacterType.Monster, -1) is BananaPeel peel)
        {
            peel.SetOwner(Caster);
            peel.SetPosition(AimedPlace);
        }
        return true;
    }
}
