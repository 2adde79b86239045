namespace DravGame.Skill.SkillScript;

/// <summary>A long leap. A leap towards an enemy hero nearby gives the caster a buff.</summary>
public sealed class Vault : SkillScriptBase
{
    const int HunterBuff = 24021;

    static readonly VFixedPoint PushDuration = VFixedPoint.Half, stopTime = VFixedPoint.Create(0.1f), distance = VFixedPoint.Create(8);

    /// <summary>Largest distance in units to an enemy hero at which a leap towards that hero gives the caster a buff.</summary>
    static readonly VFixedPoint huntRange = VFixedPoint.Create(10);
    /// <summary>Largest angle in degrees between a leap and the way to an enemy hero at which the leap gives the caster a buff.</summary>
    static readonly VFixedPoint huntAngle = VFixedPoint.Create(45);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame != 0 || !Caster.IsOnGround) return false;
        bool isHunting = IsHunting();
        Caster.SetFaceDirection(Caster.SkillCastDir);
        Dash(Caster.SkillCastDir, distance, PushDuration, stopTime);
        if (isHunting) FireBuff(Caster, HunterBuff);
        return false;
    }

    bool IsHunting()
    {
        foreach (Character player in Engine.GetCharacters(CharacterType.Player))
        {
            if (player.Camp == Caster.Camp || DistanceTo(player) > huntRange) continue;
            VInt3 way = (player.Position - Caster.Position).SetV3Y(VFixedPoint.Zero);
            if (VInt3.Angle(Result.MainVector, way) * FMath.Trig.Rag2Deg < huntAngle) return true;
        }
        return false;
    }
}
