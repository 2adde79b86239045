using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Buff;

/// <summary>Buff scripts, tried on a hero who carries the buff and on a Ranger five units away.</summary>
public sealed partial class BuffScriptTests : IDisposable
{
    const int Other = 1;

    readonly Match match = new();
    Character carrier = null!, other = null!;

    public void Dispose() => match.Dispose();

    // The rows hold: a hero, a buff script with its arguments, what both characters have before, a hit for 100, and what the hit changes.
    // A hit is the id of the skill, with "<" in front when the Ranger hits the carrier; c is a critical hit, v a vital one, s one from behind, o the storm.
    // A change is the health of the carrier and the Ranger ("0/-100"), then the buffs that came, or went ("-"): "own" of the carrier, "other" of the Ranger.
    // In the fourth row, a critical hit of the Marksman with the skill 221 costs the Ranger 100 health and brings him the buff 299431.
    [Theory]
    [InlineData(3, "HeavyHitBuff 1.5", "", "321", "0/-100")]
    [InlineData(3, "HeavyHitBuff 1.5", "hidden", "321", "0/-150")]
    [InlineData(3, "TS3D3 0.1", "", "331", "0/-226")]
    [InlineData(2, "TS2D3", "", "221c", "0/-100 other:299431")]
    [InlineData(2, "TS2D3", "", "221", "0/-100")]
    [InlineData(6, "TS6D3", "", "601", "0/-100 own:699431")]
    [InlineData(9, "TS9D3 0.5", "", "921", "50/-100")]
    [InlineData(9, "TS9D3 0.5", "", "909", "0/-100")]
    [InlineData(11, "DoubleGunPassiveBuff", "", "1102", "0/-100 other:64")]
    [InlineData(11, "DoubleGunPassiveBuff", "other:64", "1101", "0/-100 other:-64 other:65")]
    [InlineData(11, "DoubleGunPassiveBuff", "other:64 own:110051 own:110101", "1101", "0/-200 other:-64 other:110053")]
    [InlineData(11, "DoubleGunPassiveBuff", "own:110101", "1101", "0/-100")]
    [InlineData(12, "TS12D3 1.5", "other:slow", "1201", "0/-150")]
    [InlineData(16, "TS16D3 25", "own:16011", "1601", "0/-125")]
    [InlineData(16, "TS16D3 25", "", "1601", "0/-100")]
    [InlineData(20, "ChainsawLFS 0.25", "", "2001", "25/-100")]
    [InlineData(20, "ChainsawLFS 0.25", "own:2015100", "2001", "0/-100")]
    [InlineData(20, "ReflectBuff 0.5", "", "<121", "-100/-50")]
    [InlineData(20, "ReflectBuff 0.5", "", "<102", "-100/0")]
    [InlineData(20, "ReflectBuff 0.5 0.5 0.8", "own:2011200 own:2011100", "<121", "-60/-80")]
    [InlineData(23, "BooyahDuelEnemy", "", "2301", "0/-50")]
    [InlineData(2, "SniperReveal", "own:2032 own:3 hidden", "<121", "-100/0 own:-2032 own:-3 seen")]
    [InlineData(4, "RuneSkill3 30 50", "", "401", "0/-100")]
    [InlineData(4, "RuneSkill3 90 50", "", "401", "0/-150")]
    [InlineData(4, "RuneSkill5 5 20", "", "401", "0/-120")]
    [InlineData(4, "RuneSkill6 5 20", "", "401", "0/-100")]
    [InlineData(4, "RuneSkill6 4 20", "", "401", "0/-120")]
    [InlineData(4, "TutorialBuff_CannotDie 0.2", "", "<121", "-75/0")]
    [InlineData(4, "TutorialBuff_CannotDie 1", "", "<121", "-100/0")]
    [InlineData(4, "TutorialBuff_OnlySkill 121 13", "", "<102", "0/0 own:13")]
    [InlineData(4, "TutorialBuff_OnlySkill 121 13", "", "<121", "-100/0")]
    [InlineData(4, "TutorialBuff_OnlySkill_new 121", "", "<121", "-100/0 own:-1")]
    [InlineData(4, "TutorialBuff_OnlyVital", "", "<121", "0/0 own:263")]
    [InlineData(4, "TutorialBuff_OnlyVital", "", "<121v", "-100/0")]
    [InlineData(4, "TutorialBuff_Reflect 0.5", "", "<121", "-100/-50")]
    [InlineData(4, "TutorialBuff_RobotHeal_Call 0 121", "", "<102", "0/0")]
    [InlineData(26, "IntoShadow", "own:26013 hidden", "2601", "0/-100 own:-26013 seen")]
    public void BuffsChangeAHit(int hero, string script, string before, string hit, string expected)
    {
        Meet(hero, script);
        carrier.CurrHP = carrier.MaxHP * Heroes.Fixed(0.8);
        other.CurrHP = other.MaxHP * Heroes.Fixed(0.8);
        foreach (string given in before.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Prepare(given);
        Assert.Equal(expected, Watch(() => Hit(hit)));
    }

    // The rows hold: a hero, a buff script with its arguments, what happens, a slot, and the id of the skill that the slot has afterwards.
    // Casts of skills ("+": the cast is broken off, "*": it still runs), a "wait" of 30 frames or the "end" of the buff can happen. In the first row, slot 1
    // has the skill 1031 after a cast of 1021.
    [Theory]
    [InlineData(10, "CommonComboSkills 1021 1031 1041", "1021", 1, 1031)]
    [InlineData(10, "CommonComboSkills 1021 1031 1041", "1021 1031", 1, 1041)]
    [InlineData(10, "CommonComboSkills 1021 1031 1041", "1021 1031 1041", 1, 1021)]
    [InlineData(10, "CommonComboSkills 1021 9 1041", "1021", 1, 1041)]
    [InlineData(10, "CommonComboSkills 1021 1031 1041", "1021 wait", 1, 1021)]
    [InlineData(10, "CommonComboSkills 1021 1031 1041", "1021 +1031 wait", 1, 1021)]
    [InlineData(10, "CommonComboSkills 1021 1031 1041", "1021 end", 1, 1021)]
    [InlineData(10, "CommonComboSkills 1021 1031 1041", "1021 *1031 end", 1, 1021)]
    [InlineData(3, "AssassinCombo 321 331", "321 wait", 1, 331)]
    [InlineData(3, "AssassinCombo 321 331", "321 wait 331 wait", 1, 321)]
    [InlineData(26, "TranslocatorTag 2603 2604", "", 3, 2604)]
    [InlineData(26, "TranslocatorTag 2603 2604", "end", 3, 2603)]
    [InlineData(25, "SuperWeapon 2501 2521 2541 2504 2503", "", 1, 2541)]
    [InlineData(25, "SuperWeapon 2501 2521 2541 2504 2503", "", 3, 2504)]
    [InlineData(25, "SuperWeapon 2501 2521 2541 2504 2503", "end", 1, 2501)]
    [InlineData(25, "SuperWeapon 2501 2521 2541 2504 2503", "end", 3, 2503)]
    public void WhichSkillAButtonHas(int hero, string script, string happening, int slot, int skill)
    {
        Meet(hero, script, interval: 0.1);
        foreach (string what in happening.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (what == "wait") match.Step(30);
            else if (what == "end") match.Engine.BuffMgr.RemoveBuff(carrier, 1);
            else if (what[0] == '*') Begin(int.Parse(what[1..]));
            else if (what[0] == '+') Fire(BuffMgr.EventEnterAttack, int.Parse(what));
            else Cast(int.Parse(what));
        }
        Assert.Equal(skill, carrier.GetSkillBySlot(slot)!.SkillID);
        Assert.All(carrier.SkillComp.GetAllSkills(), held => Assert.Equal(held, carrier.GetSkillBySlot(held.Slot)));
    }

    /// <summary>A hero with the rifle 2521 looks through its scope, the buff 25011. The large weapon 2541 has none, but learns from a talent.</summary>
    [Fact]
    public void ALargeWeaponTakesThePlaceOfARifleAndItsScope()
    {
        Meet(25, "SuperWeapon 2501 2521 2541 2504 2503");
        match.Engine.BuffMgr.RemoveBuff(carrier, 1);
        carrier.ExchangeSkill(1, carrier.GetSkillByID(2521)!.Slot);
        foreach (string given in new[] { "own:25011", "own:2515200", "own:2507100" }) Prepare(given);
        Assert.Equal("0/0 own:-25011 own:1 own:2515201", Watch(() => match.Engine.BuffMgr.AddBuff(carrier, carrier, 1, 0, false)));
        Assert.Equal(2541, carrier.GetSkillBySlot(1)!.SkillID);
        Assert.Equal("0/0 own:-1 own:25011", Watch(() => match.Engine.BuffMgr.RemoveBuff(carrier, 1)));
        Assert.Equal(2521, carrier.GetSkillBySlot(1)!.SkillID);
    }

    // The rows hold: a hero, a buff script with its arguments, hits for 100 and kills ("k"), a skill, the damage that the buff adds to its next cast,
    // and whether the hero gets a reward. In the fifth row, two hits with 321 double the damage of 303.
    [Theory]
    [InlineData(6, "ArrowBuff 200 0", "601 602", 601, 0, false)]
    [InlineData(6, "ArrowBuff 200 0", "601 602 601", 601, 0, true)]
    [InlineData(8, "NursePassiveBuff 2 0", "801 801", 801, 0, true)]
    [InlineData(3, "AssassinBuff 4 0", "321 303", 303, 0, false)]
    [InlineData(3, "AssassinBuff 4 0", "321 321", 303, 1, false)]
    [InlineData(3, "AssassinBuff 4 0", "331", 303, 1, false)]
    [InlineData(9, "SpiderPassiveBuff 40 0", "k k k", 909, 6, false)]
    public void ChargeBarsGiveARewardOrStrengthenOneSkill(int hero, string script, string hits, int skill, int more, bool isPaid)
    {
        Meet(hero, script, interval: 1);
        foreach (string hit in hits.Split(' ')) Strike(hit);
        SkillInfo strong = carrier.GetSkillByID(skill)!.Info;
        VFixedPoint others = strong.Buff.StdDamage = Heroes.Fixed(5);
        for (int cast = 0; cast < 2; cast++)
        {
            Fire(BuffMgr.EventEnterAttack, skill);
            VFixedPoint expected = cast > 0 ? VFixedPoint.Zero : hero == 3 ? strong.Base.StdDamage * more : VFixedPoint.Create(more);
            Assert.Equal(expected, strong.Buff.StdDamage - others);
            Fire(BuffMgr.EventFinishAttack, skill);
            Assert.Equal(others, strong.Buff.StdDamage);
        }
        Assert.Equal(isPaid, new[] { 46, 53 }.Any(reward => match.Engine.BuffMgr.IsCharacterHasBuff(carrier, reward)));
    }

    /// <summary>A cast that is broken off after its strike has a beginning, but no end.</summary>
    [Theory]
    [InlineData(3, "AssassinBuff 4 0", "331", 303)]
    [InlineData(3, "AssassinBuff 4 0", "331 331", 309)]
    [InlineData(9, "SpiderPassiveBuff 40 0", "k", 909)]
    public void ACastThatIsBrokenOffDoesNotStrengthenTheNext(int hero, string script, string hits, int skill)
    {
        Meet(hero, script, interval: 1);
        foreach (string hit in hits.Split(' ')) Strike(hit);
        SkillAttributeBase bonus = carrier.GetSkillByID(skill)!.Info.Buff;
        Fire(BuffMgr.EventEnterAttack, skill);
        VFixedPoint once = bonus.StdDamage + bonus.ScriptArg0;
        Assert.NotEqual(VFixedPoint.Zero, once);
        Fire(BuffMgr.EventEnterAttack, skill);
        Assert.Equal(once, bonus.StdDamage + bonus.ScriptArg0);
    }

    [Fact]
    public void ACastUsesUpTheChargeOfItsOwnKills()
    {
        Meet(9, "SpiderPassiveBuff 40 0", interval: 1);
        Fire(BuffMgr.EventEnterAttack, 909);
        match.Engine.BuffMgr.FireBuffEvents(carrier, BuffMgr.EventKill, other);
        Fire(BuffMgr.EventFinishAttack, 909);
        Fire(BuffMgr.EventEnterAttack, 909);
        Assert.Equal(0, carrier.GetSkillByID(909)!.Info.Buff.StdDamage.ToInt);
    }

    // The rows hold: a buff script with its arguments, the distance that the carrier moves in a second, its sight range, its states ("ended": the buff
    // is over), and the states that are left when the buff has ended.
    [Theory]
    [InlineData("WildMove", 5.0, 16, "Disarm WildMove", "")]
    [InlineData("JetpackBuff", 0, 16, "Push ForceStopWalk", "")]
    [InlineData("RecoverVRangeBuff", 0, 2, "", "")]
    [InlineData("GradualBlindBuff 4 5", 0, 11, "", "")]
    [InlineData("MoonWalking_Common", 0, 16, "ended", "")]
    public void BuffsChangePaceSightAndStates(string script, double moved, int sight, string states, string after)
    {
        Meet(4, script, interval: 0.25, caster: () => other);
        VInt3 start = carrier.Position;
        match.Step(15);
        Assert.InRange(VInt3.DistanceXZ(carrier.Position, start).ToFloat, moved * 0.8, moved);
        Assert.Equal(sight, (int)carrier.VRange.Round().ToInt);
        if (states == "ended") Assert.False(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 1));
        else Assert.All(states.Split(' ', StringSplitOptions.RemoveEmptyEntries),
            state => Assert.True(carrier.IsStatsActive(Enum.Parse<CharacterStateType>(state)), state));
        match.Engine.BuffMgr.RemoveBuff(carrier, 1);
        match.Step(60);
        Assert.Equal((16, after), ((int)carrier.VRange.Round().ToInt, string.Join(' ', Enum.GetValues<CharacterStateType>().Where(carrier.IsStatsActive))));
    }

    // The rows hold: a buff script with its arguments, what happens (the carrier steps two units aside or blinks away, or the buff ends), and the change of the
    // carrier's health. The Ranger stands five units away.
    [Theory]
    [InlineData("MoveDamageBuff", "step", -80)]
    [InlineData("MoveDamageBuff", "blink", -80)]
    [InlineData("SneakDebuff 10 4 8 2", "end", -95)]
    [InlineData("SneakDebuff 10 4 8 8", "end", -135)]
    [InlineData("TutorialBuff_RobotHeal 100 121", "", 200)]
    public void BuffsHurtOrHealOverTime(string script, string happening, int change)
    {
        Meet(4, script, interval: 1, caster: () => other);
        VFixedPoint before = carrier.CurrHP = carrier.MaxHP * VFixedPoint.Half;
        if (happening is "step" or "blink") carrier.SetPosition(carrier.Position + new VInt3(0, 0, happening == "step" ? 2 : 8));
        if (happening == "end") match.Engine.BuffMgr.RemoveBuff(carrier, 1);
        match.Step(happening == "" ? 33 : 18);
        Assert.Equal(change, (carrier.CurrHP - before).ToInt);
    }

    [Fact]
    public void AKiteLooksOverWalls()
    {
        Meet(2, "SniperBuff");
        SolidBox.Put((carrier.Position + new VInt3(3, 0, 0)).vec3 + new Vec3(0, 1.5f, 0), new Vec3(0.5f, 3, 9));
        match.Step(15);
        Assert.False(other.IsExposedToCamp(carrier.Camp));
        TableSkillBuffScriptable.Get()!.GetData(13)!.BuffScript = "BroadenView";
        match.Engine.BuffMgr.AddBuff(carrier, carrier, 13, 0, false);
        match.Step(15);
        Assert.True(other.IsExposedToCamp(carrier.Camp));
        match.Engine.BuffMgr.RemoveBuff(carrier, 13);
        match.Step(30);
        Assert.False(other.IsExposedToCamp(carrier.Camp));
    }

    /// <summary>The buff 13 warns the carrier before the mist that hides him lifts.</summary>
    [Fact]
    public void MistLiftsWhenAnEnemyStaysNear()
    {
        Meet(4, "Item_InvMist 13 6 1 0", interval: 0.25);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
        match.Step(18);
        Assert.Equal((false, false), (match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13), match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 1)));
    }

    [Fact]
    public void TheWarningGoesWithTheMist()
    {
        Meet(4, "Item_InvMist 13 6 9 0", interval: 0.25);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
        match.Engine.BuffMgr.FindBuff(carrier, 1)!.FireEventEnd();
        Assert.False(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
    }

    [Fact]
    public void AStoneGivesStrengthAmongFewUntilItIsTakenOff()
    {
        match.Setup.Mode = LevelMode.Survival;
        Meet(4, "RuneSkill9 2 13", interval: 0.25);
        match.Step(8);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
        match.Engine.BuffMgr.RemoveBuff(carrier, 1);
        Assert.False(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
    }

    /// <summary>Shipped buffs: 30071 protects heroes when a survival match begins.</summary>
    [Fact]
    public void WhoeverAttacksIsNoLongerProtected()
    {
        match.Add(1, 1).Add(Other, 2).Start();
        (carrier, other) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        match.Engine.BuffMgr.AddBuff(null, carrier, 30071, 0, false);
        Assert.True(carrier.IsStatsActive(CharacterStateType.CannotDamage));
        Hit("101");
        Assert.False(carrier.IsStatsActive(CharacterStateType.CannotDamage));
    }

    [Fact]
    public void TheStormLeavesTheScreenWhenItNoLongerHurts()
    {
        Meet(4, "CircleSurviveDamageBuff");
        var hidden = new List<int>();
        BattleEvents.InBattleScreenEffectHide.Register(hidden.Add);
        match.Engine.BuffMgr.RemoveBuff(carrier, 1);
        Assert.Equal([(int)ScreenEffectType.OutSurvivalCircle], hidden);
    }

    [Fact]
    public void ALinkTearsWhenItsEnemyIsFarEnoughAway()
    {
        Meet(12, "LinkBuff 7 9", interval: 0.5);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(other, 12094));
        other.SetPosition(carrier.Position + new VInt3(10, 0, 0));
        match.Step(10);
        Assert.False(match.Engine.BuffMgr.IsCharacterHasBuff(other, 12094));
    }

    void Meet(int hero, string script, double interval = 0, Func<Character>? caster = null, bool isHurt = false)
    {
        match.Add(hero, 1).Add(Other, 2).Start();
        (carrier, other) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        other.SetPosition(carrier.Position + new VInt3(5, 0, 0));
        string[] words = script.Split(' ');
        TableSkillBuff row = BuffRows.Row(1, -1);
        VFixedPoint[] args = [.. words.Skip(1).Select(word => Heroes.Fixed(double.Parse(word))), default, default, default, default, default];
        (row.BuffScript, row.bScriptArg0, row.bScriptArg1, row.bScriptArg2, row.bScriptArg3, row.bScriptArg4) =
            (words[0], args[0], args[1], args[2], args[3], args[4]);
        row.EffectTrgInterval = Heroes.Fixed(interval);
        foreach (BuffInstance? buff in carrier.SkillComp.GetAttachedBuffs().ToList()) buff?.Abort();
        BuffRows.Use([row, .. buffs.Select(static id => BuffRows.Row(id, 99))]);
        match.Step();
        if (isHurt) carrier.CurrHP = carrier.MaxHP * Heroes.Fixed(0.8);
        match.Engine.BuffMgr.AddBuff(caster?.Invoke() ?? carrier, carrier, 1, 0, false);
    }

    /// <summary>Ids of the buffs that the scripts give or look for.</summary>
    static readonly int[] buffs =
    [
        3, 11, 13, 46, 53, 64, 65, 85, 263, 2032, 3022, 14031, 16011, 16012, 26012, 26013, 110051, 110053, 110101, 299431, 699431, 2011100, 2011200, 2015100,
        2215201, 2407101, 12094, 15180421, 25011, 2507100, 2515200, 2515201,
    ];

    void Prepare(string given)
    {
        if (given == "hidden") carrier.TurnOnState(CharacterStateType.Transparent, -VFixedPoint.One);
        else if (given == "other:slow") other.Info.Buff[CharacterPropertyType.SPD] = -VFixedPoint.One;
        else if (given == "other:above") other.SetPosition(other.Position + new VInt3(0, 2, 0));
        else if (given == "other:below") other.SetPosition(other.Position + new VInt3(0, -2, 0));
        else if (given == "other:weak") other.CurrHP = other.MaxHP / 4;
        else if (given == "own:weak") carrier.CurrHP = carrier.MaxHP / 4;
        else match.Engine.BuffMgr.AddBuff(carrier, given.StartsWith("own") ? carrier : other, int.Parse(given.Split(':')[1]), 0, false);
    }

    void Hit(string hit)
    {
        bool isTaken = hit[0] == '<';
        (isTaken ? carrier : other).TakeDamage(new Damage
        {
            Amount = VFixedPoint.Create(100),
            Caster = isTaken ? other : carrier,
            SkillID = int.Parse(hit.Trim('<', 'c', 'v', 's', 'o')),
            IsCritical = hit[^1] == 'c',
            IsVital = hit[^1] == 'v',
            type = hit[^1] switch { 's' => DamageType.Sneak, 'o' => DamageType.SurvivalCircle, _ => 0 },
        });
    }

    string Watch(Action happening)
    {
        bool wasHidden = carrier.IsStatsActive(CharacterStateType.Transparent);
        VFixedPoint own = carrier.CurrHP, others = other.CurrHP;
        int[] before = Carried();
        happening();
        int[] after = Carried();
        List<string> story = [$"{(carrier.CurrHP - own).Round().ToInt}/{(other.CurrHP - others).Round().ToInt}"];
        story.AddRange(before.Except(after).Select(static id => Name(id, "-")));
        story.AddRange(after.Except(before).Select(static id => Name(id, "")));
        if (wasHidden && !carrier.IsStatsActive(CharacterStateType.Transparent)) story.Add("seen");
        return string.Join(' ', story);
    }

    static string Name(int id, string sign) => (id < 0 ? "other:" : "own:") + sign + Math.Abs(id);

    /// <summary>Returns the ids of the carrier's buffs, and those of the Ranger's buffs as negative numbers.</summary>
    int[] Carried() => [.. Of(carrier), .. Of(other).Select(static id => -id)];

    static IEnumerable<int> Of(Character character) =>
        character.SkillComp.GetAttachedBuffs().OfType<BuffInstance>().Where(static buff => !buff.IsFinished).Select(static buff => buff.Info.ID);

    void Strike(string hit)
    {
        if (hit == "k") match.Engine.BuffMgr.FireBuffEvents(carrier, BuffMgr.EventKill, other);
        else Hit(hit);
    }

    /// <summary>Casts a skill whose slot has a button, and returns during its attack.</summary>
    void Begin(int skill)
    {
        match.Step(10);
        match.Press(0, carrier.GetSkillByID(skill)!.Slot, VInt3.right);
        match.Step();
        Assert.True(carrier.GetSkillByID(skill)!.Skill?.IsAttacking());
    }

    void Cast(int skill)
    {
        Fire(BuffMgr.EventEnterAttack, skill);
        Fire(BuffMgr.EventFinishAttack, skill);
    }

    void Fire(Action<BuffInstance, int, int> moment, int skill) =>
        match.Engine.BuffMgr.FireBuffEvents(carrier, moment, carrier.GetSkillByID(skill)!.Slot, skill);
}
