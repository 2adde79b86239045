namespace DravGame.Skill.SkillScript;

/// <summary>Fires the whole magazine of the revolver in a fan, each shot a little farther to one side.</summary>
public sealed class QuickShot : SkillScriptBase
{
    const int RevolverID = 2301, QuickShotID = 2303, Bullet = 2302, ShotCue = 230201;

    /// <summary>Index, counted from 0, of the last shot in the fan that plays the shot cue. Later shots play none.</summary>
    const int LastShotWithCue = 4;

    /// <summary>Buff of the caster that counts hits in a row.</summary>
    const int Streak = 23011;
    /// <summary>Talent: hits in a row make the shots of this skill vital.</summary>
    const int StreakTalent = 2315200;

    const int FullMagazineTalent = 2307100, LightTalent = 2307200, RegainTalent = 15230520;

    static readonly VFixedPoint regained = VFixedPoint.Create(2), fullMagazineRatio = VFixedPoint.Create(1.3f), lightRatio = VFixedPoint.Create(1.18f);

    /// <summary>Number of shots in the revolver when the fan of shots began.</summary>
    VFixedPoint AmmoNum;

    bool IsSpecialA, IsSpecialB;

    Ammo? Magazine => Caster.GetSkillByID(RevolverID)?.Ammo;

    public override bool CanCast()
    {
        bool canCast = base.CanCast();
        AmmoNum = Magazine?.CurAmmo ?? VFixedPoint.Zero;
        return AmmoNum == VFixedPoint.Zero ? Refuse(CastFailure.OutOfAmmo) : canCast;
    }

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        VInt3 velocity = GetProjectileVelocity();
        ExposeCheck();
        if (currentAttackFrame == 0) BeginBurst();
        if (VFixedPoint.Create(currentAttackFrame) >= AmmoNum) return false;
        int offset = Whole(HasBuff(Caster, 2309200) || HasBuff(Caster, 15230510) ? Info.ScriptArg1 : Info.ScriptArg0);
        Magazine?.Consume(VFixedPoint.One);
        EmitProjectile(Bullet, GetFirePosition(), Turn(velocity, VFixedPoint.Create(currentAttackFrame * offset)));
        if (currentAttackFrame <= LastShotWithCue) PlayCue(ShotCue, Caster);
        return false;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        if (IsSpecialA) ratio *= fullMagazineRatio;
        else if (IsSpecialB) ratio *= lightRatio;
        int count = StackCount(Caster, Streak);
        damage.IsVital = count > 3 && HasBuff(Caster, StreakTalent);
        if (damage.IsVital) ratio *= count > 5 ? Info.ScriptArg3 : Info.ScriptArg2;
        base.GenerateDamage(ref damage, target, statics, ratio);
        FireBuff(Caster, Streak);
    }

    void BeginBurst()
    {
        AmmoNum = Magazine?.CurAmmo ?? VFixedPoint.Zero;
        if (HasBuff(Caster, RegainTalent) && Caster.GetSkillByID(QuickShotID)?.Ammo is { } own) own.LeftRegainTime -= regained;
        IsSpecialA = AmmoNum > VFixedPoint.Create(3) && HasBuff(Caster, FullMagazineTalent);
        IsSpecialB = !IsSpecialA && HasBuff(Caster, LightTalent);
    }
}
