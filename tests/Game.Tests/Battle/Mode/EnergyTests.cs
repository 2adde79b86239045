using System;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

public sealed class EnergyTests
{
    /// <summary>Two heroes fire without pause, aiming about as well as the computer. A fallen hero comes back after the usual time.</summary>
    [Theory]
    [InlineData(1, 4), InlineData(4, 1), InlineData(19, 4)]
    public void AnUltimateIsReadyAfterAboutAMinuteOfFighting(int hero, int enemy)
    {
        using var match = new Match().Add(hero, camp: 1).Add(enemy, camp: 2).Start();
        var error = new System.Random(1);
        VInt3[] places = [VInt3.zero, new VInt3(0, 0, 5)];
        int frames = 0;
        while (!Heroes.Of(match, 0).IsBigSkillReady && frames++ < 2000)
        {
            for (int i = 0; i < 2; i++)
            {
                if (Heroes.Of(match, i).Alive) Heroes.Of(match, i).SetPosition(places[i]);
                VInt3 aim = FMath.Trig.CalcAnotherVector(places[1 - i] - places[i], VFixedPoint.Create(error.Next(-30, 30)));
                match.Use(i, 1, InputType.Drag, aim);
            }
            match.Step();
        }
        Assert.InRange(frames / 15, 45, 75);
    }

    [Fact]
    public void HeroesGainEnergyFromDamageKillsAndExperience()
    {
        using var match = Heroes.Start(1, 2);
        Character hero = Heroes.Of(match, 0), enemy = Heroes.Of(match, 1);
        Character summon = hero.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        match.Engine.MapScript.TableSkillCharge = new TableCharacterUltChargeScriptable();
        match.Engine.MapScript.TableSkillCharge.Add(new TableCharacterUltCharge
        {
            ID = Heroes.Hero, Time = VFixedPoint.One, Power = VFixedPoint.One, Assist = VFixedPoint.Create(7),
            DamagePlayer = VFixedPoint.Two, Harm = VFixedPoint.Create(3), KillPlayer = VFixedPoint.Create(50),
        });
        Assert.Equal((20, 30), Gained(() => Hit(hero, 10)));
        Assert.Equal((20, 30), Gained(() => Hit(summon, 10)));
        Assert.Equal((0, 0), Gained(() => Hit(hero, 0.9)));
        Assert.Equal((0, 0), Gained(() => Hit(hero, 10, skill: 5)));
        Assert.Equal((4, 0), Gained(() => hero.AddExp(4, false)));
        Assert.Equal((7, 0), Gained(() => BattleEvents.CharacterAssistKill.Trigger(hero, summon, enemy)));
        Assert.Equal((6, 6), Gained(() => match.Step(50)));
        hero.Info.Base[CharacterPropertyType.EnergyGainRateWhenHurtOther] = VFixedPoint.Create(50);
        hero.Info.Base[CharacterPropertyType.EnergyGainRateWhenKillOther] = VFixedPoint.Create(100);
        Assert.Equal((400, 300), Gained(() => Hit(summon, 100)));

        void Hit(Character from, double amount, int skill = 0) =>
            enemy.TakeDamage(new Damage { Amount = Heroes.Fixed(amount), Caster = from, SkillID = skill, BuffID = 1 });

        (long, long) Gained(Action what)
        {
            hero.Info.Energy = enemy.Info.Energy = VFixedPoint.Zero;
            what();
            return (hero.Info.Energy.ToInt, enemy.Info.Energy.ToInt);
        }
    }
}
