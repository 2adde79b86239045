using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class DamageTests
{
    // The rows hold: the damage, whether it is vital, attributes as "name=value" of the attacker, its owner and the victim, and the victim's health afterwards.
    [Theory]
    [InlineData(10, false, "", "", "", 90)]
    [InlineData(10, false, "ED=50", "", "RS=20", 88)]
    [InlineData(10, true, "VitalED=150", "", "", 85)]
    [InlineData(10, true, "VitalED=0", "", "", 100)]
    [InlineData(10, false, "", "", "RS=100", 100)]
    [InlineData(-10, false, "ED=100", "", "HPGainRatio=0.5 RS=50", 60)]
    [InlineData(10, false, "ED=900 MonsterDamageIncrease=900", "ED=100", "DecreaseDamageFromMonster=50", 90)]
    public void AttributesChangeTheDamageOfAHit(int amount, bool isVital, string own, string owner, string victim, int left)
    {
        using var match = Heroes.Start(1, 2);
        Character caster = Heroes.Of(match, 0), target = Heroes.Of(match, 1);
        if (owner != "")
        {
            Set(caster, owner);
            caster = caster.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        }
        Set(caster, own);
        Set(target, victim);
        if (amount < 0) target.CurrHP = VFixedPoint.Create(50);
        target.TakeDamage(new Damage { Amount = VFixedPoint.Create(amount), Caster = caster, IsVital = isVital });
        Assert.Equal(left, target.CurrHP.ToInt);
    }

    [Fact]
    public void ResistanceAboveAHundredHeals()
    {
        using var match = Heroes.Start(1, 2);
        Character target = Heroes.Of(match, 1);
        Set(target, "RS=150");
        target.CurrHP = VFixedPoint.Create(50);
        Hit(match, target, 10);
        Assert.Equal(55, target.CurrHP.ToInt);
    }

    [Fact]
    public void AnInvulnerableHeroCanBeHealed()
    {
        using var match = Heroes.Start(1, 2);
        Character target = Heroes.Of(match, 1);
        Hit(match, target, 40);
        target.TurnOnState(CharacterStateType.CannotDamage, VFixedPoint.One);
        Hit(match, target, 40);
        Assert.Equal(60, target.CurrHP.ToInt);
        Hit(match, target, -10);
        Assert.Equal(70, target.CurrHP.ToInt);
    }

    [Fact]
    public void HealingAndTimeReduceTheDamageOfAttackers()
    {
        using var match = Heroes.Start(1, 1, 2);
        Character target = Heroes.Of(match, 2);
        target.TakeDamage(new Damage { Amount = VFixedPoint.Create(60), Caster = Heroes.Of(match, 0) });
        match.Step(100);
        target.TakeDamage(new Damage { Amount = VFixedPoint.Create(30), Caster = Heroes.Of(match, 1) });
        target.AddHP(VFixedPoint.Create(45));
        Assert.Equal((30, 15), (target.TakeDamageLog[0].ToInt, target.TakeDamageLog[1].ToInt));

        match.Step(100);
        Assert.Equal((0, 15), (target.TakeDamageLog[0].ToInt, target.TakeDamageLog[1].ToInt));

        // The target's own healing is logged below zero, and must not let the next one take more from the attackers.
        target.TakeDamage(new Damage { Amount = VFixedPoint.Create(-5), Caster = target });
        target.AddHP(VFixedPoint.Create(6));
        Assert.Equal((4, -5), (target.TakeDamageLog[1].ToInt, target.TakeDamageLog[2].ToInt));
    }

    [Fact]
    public void ShieldsTakeNoMoreThanThereIs()
    {
        var damage = new Damage { Amount = VFixedPoint.Create(10) };
        damage.Shield(VFixedPoint.Create(4));
        damage.Shield(VFixedPoint.Create(40));
        Assert.Equal((0, 10, 10), (damage.Amount.ToInt, damage.AmountBeenShield.ToInt, damage.TotalAmount.ToInt));
    }

    internal static void Hit(Match match, Character target, int amount, int by = 0) =>
        target.TakeDamage(new Damage { Amount = VFixedPoint.Create(amount), Caster = Heroes.Of(match, by) });

    static void Set(Character character, string attributes)
    {
        foreach (string attribute in attributes.Split(' ', System.StringSplitOptions.RemoveEmptyEntries))
        {
            string[] pair = attribute.Split('=');
            VFixedPoint.TryParse(pair[1], out VFixedPoint value);
            character.Info.Base.SetPropertyValue(pair[0], value);
        }
    }
}
