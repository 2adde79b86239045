using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Xunit;
using static DravGame.CharacterPropertyType;
using static Game.Tests.Battle.BuffRows;

namespace Game.Tests.Battle.Buff;

/// <summary>Buffs of the first heroes, tried on a Ranger, a Breacher five units away, and a Confectioner beside the Ranger.</summary>
public sealed class HeroBuffTests : IDisposable
{
    readonly Match match = new Match().Add(hero: 1, camp: 1).Add(hero: 4, camp: 2).Add(hero: 19, camp: 1).Start();

    public HeroBuffTests() => Breacher.SetPosition(Ranger.Position + new VInt3(5, 0, 0));

    Character Ranger => Heroes.Of(match, 0);
    Character Breacher => Heroes.Of(match, 1);
    Character Confectioner => Heroes.Of(match, 2);

    public void Dispose() => match.Dispose();

    // The rows hold: a buff, and the shield, damage bonus and speed that it gives a Breacher with 1000 health, the health after a second,
    // and the last second in which the Breacher has the buff (0: it ends within the first).
    [Theory]
    [InlineData(4001, 0, 0, 5.2, 1000, 0)]
    [InlineData(4002, 269, 15, 5.2, 1000, 5)]
    [InlineData(19003, 0, 0, 3.12, 1000, 2)]
    [InlineData(286, 0, 0, 5.2, 1134, 0)]
    [InlineData(285, 0, 0, 5.2, 676, 0)]
    [InlineData(30001, 0, 0, 5.2, 1350, 0)]
    public void HeroBuffsDoWhatTheirTablesSay(int buff, int shield, int strength, double speed, int health, int last)
    {
        Breacher.CurrHP = VFixedPoint.Create(1000);
        match.Engine.BuffMgr.AddBuff(null, Breacher, buff, 0, false);
        Assert.Equal((shield, strength), (Breacher.Info.Shield.ToInt, Breacher.Info[ED].ToInt));
        Assert.Equal(speed, Breacher.Info[SPD].ToFloat, 0.02);
        match.Step(15);
        Assert.Equal(health, Breacher.CurrHP.ToInt);
        match.Step(15 * Math.Max(last - 1, 0));
        Assert.Equal(last > 0, match.Engine.BuffMgr.IsCharacterHasBuff(Breacher, buff));
        match.Step(20);
        Assert.Equal((0, false), (Breacher.Info.Shield.ToInt, match.Engine.BuffMgr.IsCharacterHasBuff(Breacher, buff)));
    }

    // The rows hold: a buff script that both characters carry, the skill with which the Ranger hits the Breacher for 100, what is special about the hit,
    // the health that the Breacher loses, and the health that the Ranger gets back.
    [Theory]
    [InlineData("TS1D3 0.5", 121, "critical", 100, 50)]
    [InlineData("TS1D3 0.5", 121, "vital", 100, 0)]
    [InlineData("GS115A 2", 121, "slowed", 200, 0)]
    [InlineData("GS115A 2", 121, "", 100, 0)]
    [InlineData("GS115A 2", 102, "slowed", 100, 0)]
    [InlineData("SGS_Commando_Purple_2 0.5 0.25", 121, "vital", 100, 50)]
    [InlineData("SGS_Commando_Purple_2 0.5 0.25", 102, "vital", 100, 0)]
    [InlineData("SGS_Commando_Red_1 0.5", 121, "marked", 150, 0)]
    [InlineData("SGS_Commando_Red_1 0.5", 121, "", 100, 0)]
    [InlineData("GS411A 5 0.5", 121, "", 50, 0)]
    [InlineData("GS411B 5 0.5", 121, "", 50, 0)]
    [InlineData("GS411A 4 0.5", 121, "", 100, 0)]
    [InlineData("SGS_Shotgunner_Purple_1 6 0.25", 121, "", 75, 0)]
    [InlineData("SGS_Shotgunner_Purple_2 4 1.5", 121, "", 0, 0)]
    [InlineData("SGS_Shotgunner_Red_2 0.9 0.5 0.25", 121, "", 100, 50)]
    [InlineData("SGS_Shotgunner_Red_2 0.25 0.5 0.25", 121, "", 100, 0)]
    [InlineData("Unknown", 121, "", 100, 0)]
    public void HeroBuffsChangeAHit(string script, int skill, string how, int lost, int regained)
    {
        Use(Script(script), Row(13, 9));
        Carry(Ranger, Breacher);
        if (how == "marked") match.Engine.BuffMgr.AddBuff(null, Breacher, 13, 0, false);
        if (how == "slowed") Breacher.Info.Buff[SPD] = -VFixedPoint.One;
        Ranger.CurrHP = VFixedPoint.Create(600);
        Hit(skill, how == "critical", how == "vital");
        Assert.Equal((lost, 600 + regained), ((Breacher.MaxHP - Breacher.CurrHP).ToInt, Ranger.CurrHP.ToInt));
    }

    // Letters for hits: c is a critical one, v one on the head, n neither, x a critical one with another skill.
    [Theory]
    [InlineData("GS115B 25 2", "cccnc", 125, 150, 150, 100, 125)]
    [InlineData("GS115B 25 2", "cxcvc", 125, 100, 150, 100, 125)]
    [InlineData("SGS_Commando_Yellow_1 0.25 2", "cvvnc", 125, 150, 150, 100, 125)]
    public void CriticalHitsInARow(string script, string hits, params int[] damage)
    {
        Use(Script(script));
        Carry(Ranger);
        Assert.Equal(damage, hits.Select(hit => Hit(hit == 'x' ? 102 : 121, hit is 'c' or 'x', hit == 'v')));
    }

    [Theory]
    [InlineData("TS4D3 30", 421, 499431)]
    [InlineData("GS415A 0.3", 401, 415101)]
    public void ChanceIsDrawnForEveryHitOfTheSkillAndNoOther(string script, int skill, int mark)
    {
        Use(Script(script), Row(mark, 9));
        Carry(Ranger);
        ulong seed = match.Engine.RandomGenerator.Seed;
        Hit(121);
        Assert.Equal(seed, match.Engine.RandomGenerator.Seed);
        int marked = 0;
        for (int i = 0; i < 1000; i++)
        {
            Breacher.CurrHP = Breacher.MaxHP;
            Hit(skill);
            if (match.Engine.BuffMgr.IsCharacterHasBuff(Breacher, mark)) marked++;
            match.Engine.BuffMgr.RemoveBuff(Breacher, mark);
        }
        Assert.InRange(marked, 250, 330);
    }

    // The rows hold: a buff script, an attribute, and its values with a quarter, half and all of the health, then without the buff.
    [Theory]
    [InlineData("SurGS415B 2", SPD, 1.75, 1.5, 1.0, 1.0)]
    [InlineData("SGS_Shotgunner_Yellow_2 100 40", SPD, 1.75, 1.5, 1.0, 1.0)]
    [InlineData("SGS_Shotgunner_Yellow_2 100 40", AD, 30.0, 20.0, 0.0, 0.0)]
    public void LostHealthRaisesAttributes(string script, CharacterPropertyType attribute, params double[] values)
    {
        TableSkillBuff row = Script(script);
        row.EffectTrgInterval = VFixedPoint.Half;
        Use(row);
        float unit = attribute == SPD ? Breacher.Info.Base[SPD].ToFloat : 1;
        Breacher.CurrHP = Breacher.MaxHP / 4;
        Carry(Breacher);
        Assert.Equal(values[0] * unit, Breacher.Info[attribute].ToFloat, 0.02);
        for (int i = 1; i <= 2; i++)
        {
            Breacher.CurrHP = Breacher.MaxHP * i / 2;
            match.Step(10);
            Assert.Equal(values[i] * unit, Breacher.Info[attribute].ToFloat, 0.02);
        }
        Breacher.CurrHP = Breacher.MaxHP / 4;
        match.Engine.BuffMgr.RemoveBuff(Breacher, 1);
        Assert.Equal(values[3] * unit, Breacher.Info[attribute].ToFloat, 0.02);
    }

    [Fact]
    public void TheRangersBarFillsDrainsAndPays()
    {
        TableSkillBuff row = Script("M4SpeedUpBuff 4 1");
        row.EffectTrgInterval = VFixedPoint.One;
        Use(row, Row(37, 9));
        Carry(Ranger);
        for (int i = 0; i < 3; i++) Hit(121);
        match.Step(20);
        Hit(121);
        Assert.False(match.Engine.BuffMgr.IsCharacterHasBuff(Ranger, 37));
        Hit(121, isCritical: true);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(Ranger, 37));
    }

    [Fact]
    public void ABreacherOutOfReachHeals()
    {
        TableSkillBuff row = Script("GS415B 5 100");
        row.EffectTrgInterval = VFixedPoint.One;
        Use(row);
        Breacher.CurrHP = VFixedPoint.Create(1000);
        Confectioner.SetPosition(Breacher.Position + new VInt3(4, 0, 0));
        Carry(Breacher);
        Assert.Equal(1000, Breacher.CurrHP.ToInt);
        Confectioner.SetPosition(Breacher.Position + new VInt3(5, 0, 0));
        match.Step(20);
        Assert.Equal(1100, Breacher.CurrHP.ToInt);
    }

    [Fact]
    public void SkillsComeBackSoonerAndMagazinesStayFull()
    {
        Use(Script("SGS_Commando_Yellow_2 3 1"));
        Carry(Ranger);
        Ammo grenade = Ranger.GetSkillBySlot(2)!.Ammo!, marks = Ranger.GetSkillBySlot(3)!.Ammo!;
        grenade.Consume(VFixedPoint.One);
        VFixedPoint left = grenade.LeftRegainTime, untouched = marks.LeftRegainTime;
        Hit(121, isCritical: true);
        Assert.Equal((left - VFixedPoint.Create(3), untouched), (grenade.LeftRegainTime, marks.LeftRegainTime));

        Use(Script("SGS_SugarBomb_Yellow_2"));
        Carry(Confectioner);
        Ammo bombs = Confectioner.GetSkillBySlot(1)!.Ammo!;
        bombs.Consume(VFixedPoint.One);
        Assert.True(bombs.IsFull());
    }

    /// <summary>Of a hero's two buffs, the newer one is called first. When the hero kills, it ends the older buff, which gets no more calls.</summary>
    [Fact]
    public void BuffScriptsAreToldWhatTheirCarrierDoes()
    {
        Use(Row(1, -1), Row(2, -1));
        var heard = new List<string>();
        Listen(1, new Listener("old", heard));
        Listen(2, new Listener("new", heard));
        match.Use(0, 3, InputType.Up, VInt3.forward);
        match.Step(10);
        Breacher.CurrHP = VFixedPoint.One;
        Hit(121);
        BattleEvents.CharacterAssistKill.Trigger(Ranger, Confectioner, Breacher);
        Ranger.PropertyComp.IOLevel++;
        Assert.Equal(["new cast 103", "old cast 103", "new ammo -1", "old ammo -1", "new finish 103", "old finish 103",
            "new hit", "old hit", "new kill 4", "new assist 19 4", "new level"], heard);

        void Listen(int id, Listener script)
        {
            var buff = new BuffInstance(match.Engine, ended => Ranger.SkillComp.RemoveBuff(ended));
            buff.Init(BuffMgr.GetBuffInfo(id)!, Ranger, script);
            Ranger.Addbuff(buff);
            buff.Stack(-VFixedPoint.One, null, 0);
        }
    }

    sealed class Listener(string name, List<string> heard) : BaseBuffScript
    {
        public override void OnCastSkill(int slot, int skillId) => Note("cast " + skillId);
        public override void OnFinishSkill(int slot, int skillId) => Note("finish " + skillId);
        public override void OnAmmoChanged(int slot, VFixedPoint ammoChanged) => Note("ammo " + ammoChanged);
        public override void OnMakeDamage(Damage damage) => Note("hit");
        public override void OnAssist(Character? killer, Character victim) => Note($"assist {killer?.CharacterID} {victim.CharacterID}");
        public override void OnLevelUp() => Note("level");

        public override void OnKill(Character victim)
        {
            Note("kill " + victim.CharacterID);
            RemoveBuff(Target, 1);
        }

        void Note(string what) => heard.Add($"{name} {what}");
    }

    /// <summary>SkillMod names a skill by its id and stays with that skill. SlotMod names a slot and changes whichever skill is in the slot.</summary>
    [Fact]
    public void BuffsChangeSkills()
    {
        TableSkillBuff byId = Row(1, 9, "SkillMod Delta 10 StdDamage"), bySlot = Row(2, 9, "SlotMod Percent 50 StdDamage");
        (byId.EffectArg0, bySlot.EffectArg0) = (121, 1);
        Use(byId, bySlot);
        SkillCondition rifle = Ranger.GetSkillByID(121)!, grenade = Ranger.GetSkillByID(102)!;
        Carry(Ranger);
        match.Engine.BuffMgr.AddBuff(null, Ranger, 2, 0, false);
        Ranger.ExchangeSkill(1, 1);
        Assert.Equal((30, 0), (rifle.Info.Buff.StdDamage.ToInt, grenade.Info.Buff.StdDamage.ToInt));
        Ranger.ExchangeSkill(1, 2);
        Assert.Equal((10, 82), (rifle.Info.Buff.StdDamage.ToInt, grenade.Info.Buff.StdDamage.ToInt));
        match.Engine.BuffMgr.RemoveBuff(Ranger, 1);
        match.Engine.BuffMgr.RemoveBuff(Ranger, 2);
        Assert.Equal((0, 0), (rifle.Info.Buff.StdDamage.ToInt, grenade.Info.Buff.StdDamage.ToInt));
    }

    /// <summary>The two skills change back when the buff ends. An event handler that is told of the exchange may end the buff at once.</summary>
    [Fact]
    public void TwoSkillsChangePlacesForABuff()
    {
        TableSkillBuff row = Row(1, 9, "CharMod Delta 10 AP");
        (row.SwitchWeaponFrom, row.SwitchWeaponTo) = (121, 102);
        Use(row);
        Carry(Ranger);
        Assert.Equal((102, 121, 10), Seen());
        match.Engine.BuffMgr.RemoveBuff(Ranger, 1);
        Assert.Equal((121, 102, 0), Seen());
        BattleEvents.MainPlayerSkillAttached.Register(skill =>
        {
            if (skill is { SkillID: 102, Slot: 1 }) match.Engine.BuffMgr.RemoveBuff(Ranger, 1);
        });
        Carry(Ranger);
        Assert.Equal((121, 102, 0), Seen());

        (int, int, int) Seen() =>
            (Ranger.GetSkillBySlot(1)!.SkillID, Ranger.GetSkillBySlot(2)!.SkillID, (int)Ranger.Info.Buff[AP].ToInt);
    }

    /// <summary>
    /// A buff exchanges two skills and adds damage to one. At its end, the damage must be taken from that skill, not from the one in its slot.
    /// </summary>
    [Fact]
    public void NeitherOfTwoExchangedSkillsKeepsWhatTheBuffAdded()
    {
        TableSkillBuff row = Row(1, 9, "SlotMod Delta 10 StdDamage");
        (row.EffectArg0, row.SwitchWeaponFrom, row.SwitchWeaponTo) = (1, 121, 102);
        Use(row);
        Carry(Ranger);
        match.Engine.BuffMgr.RemoveBuff(Ranger, 1);
        Assert.All([121, 102], skill => Assert.Equal(0, Ranger.GetSkillByID(skill)!.Info.Buff.StdDamage.ToInt));
    }

    /// <summary>Returns an endless buff with a script, given as its name and arguments: "TS1D3 0.5".</summary>
    static TableSkillBuff Script(string script)
    {
        string[] words = script.Split(' ');
        VFixedPoint[] args = [.. words.Skip(1).Select(word => Heroes.Fixed(double.Parse(word))), default, default, default];
        TableSkillBuff row = Row(1, -1);
        (row.BuffScript, row.bScriptArg0, row.bScriptArg1, row.bScriptArg2) = (words[0], args[0], args[1], args[2]);
        return row;
    }

    void Carry(params Character[] carriers) =>
        Array.ForEach(carriers, carrier => match.Engine.BuffMgr.AddBuff(carrier, carrier, 1, 0, false));

    /// <summary>Lets the Ranger hit the Breacher for 100. Returns the health that the Breacher loses.</summary>
    int Hit(int skill, bool isCritical = false, bool isVital = false)
    {
        VFixedPoint before = Breacher.CurrHP;
        Breacher.TakeDamage(new Damage
        {
            Amount = VFixedPoint.Create(100), Caster = Ranger, SkillID = skill, IsCritical = isCritical, IsVital = isVital,
        });
        return (int)(before - Breacher.CurrHP).ToInt;
    }
}
