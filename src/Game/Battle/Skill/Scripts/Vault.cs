namespace DravGame.Skill.SkillScript;

/// <summary>A long leap. A leap towards an enemy hero gives the caster a buff for the hunt.</summary>
public sealed class Vault : SkillScriptBase
{
    const int HunterBuff = 24021;

    static readonly VFixedPoint PushDuration = VFixedPoint.Half, stopTime = VFixedPoint.Create(0.1f), distance = VFixedPoint.Create(8);

    /// <summary>Distance in units within which an enemy hero counts for the buff.</summary>
    static readonly VFixedPoint huntRange = VFixedPoint.Create(10);
    /// <summary>Angle to the aim in degrees within which an enemy hero counts for the buff.</summary>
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
