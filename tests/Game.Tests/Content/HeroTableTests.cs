using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Content;

/// <summary>Checks what the code of casts and fights relies on in the tables of the shipped heroes, skills and buffs.</summary>
public sealed class HeroTableTests : IDisposable
{
    readonly LogLines log = [];

    public HeroTableTests() => TableContent.Current = new TableContent(ContentFolder.Path);

    public void Dispose()
    {
        log.Dispose();
        StaticState.Reset();
    }

    [Fact]
    public void EveryHeroHasFourSkillsAndAllItsRows()
    {
        var heroes = TableCharacterScriptable.Heroes.ToList();
        Assert.All([1, 4, 19], id => Assert.Contains(heroes, hero => hero.ID == id));
        foreach (var hero in heroes)
        {
            // Skills without a slot replace one of the hero's four skills for a while.
            Assert.Equal([1, 2, 3, 4], hero.Skills.Select(skill => hero.SlotMapping.GetValueOrDefault(skill.ID)).Where(static slot => slot > 0).Order());
            Assert.Equal(2, hero.GetPropertyFormulas().Count);
            Assert.True(TableAISkillScriptable.Get()!.Containes(hero.ID));
            Assert.NotNull(((TableCharacterUltChargeScriptable)Table("CharacterUltCharge1")).GetData(hero.ID));
            Assert.All(Enumerable.Range(1, 15), level => Assert.NotNull(((TableIOExpScriptable)Table("IOExp1")).GetData(hero.ID * 1000 + level)));
            HasText(eStringTypeEnum.Hero, int.Parse(TableCharacterDescriptionScriptable.Get()!.GetData(hero.ID)!.FirstName));
        }
        Assert.Empty(log);
    }

    [Fact]
    public void EveryUnitHasABodyAndALook()
    {
        foreach (var unit in TableCharacterScriptable.Get()!.GetAllData().Values)
        {
            // Aiming at a unit divides by the radius of its body.
            Assert.True(unit.BodyRadius > VFixedPoint.Zero && unit.HPMax > VFixedPoint.Zero, unit.Name);
            // A weapon without a slot is never fired.
            Assert.True(unit.Skills.Count == 0 || unit.SlotMapping.Count > 0, unit.Name);
            unit.GetCategoryType();
            if (unit.CharacterScript is "EngineerRobot" or "PuppetMainRobot" or "SubstitudeAssassin") Assert.NotEqual("", unit.BTAI);
            var skin = TableSkinScriptable.Get()!.GetData(unit.OriginalSkinID)!;
            Assert.NotEqual("", skin.Model);
            AreCues(skin.DeadCmt, skin.RebirthCmt, skin.BirthCmt);
            AreBuffs([.. unit.PassiveBuffs, skin.AddBuff]);
            HasText(eStringTypeEnum.Skin, skin.NameString);
        }
        Assert.Empty(log);
    }

    /// <summary>Skill scripts summon other units for heroes in these skins. The rows hold the skin, then its units.</summary>
    [Theory]
    [InlineData(201, 10075)]
    [InlineData(301, 10064)]
    [InlineData(701, 10083, 10084)]
    public void SkinsWithSummonsOfTheirOwnHaveRowsForThem(int skin, params int[] units)
    {
        if (TableSkinScriptable.Get()!.GetData(skin) is not null)
            Assert.All(units, static unit => Assert.True(TableCharacterScriptable.Get()!.Containes(unit)));
    }

    [Fact]
    public void EverySkillCanBeCast()
    {
        foreach (var skill in TableSkillScriptable.Get()!.GetAllData().Values)
        {
            skill.Reinit();
            Assert.True(TableSkillAnimScriptable.Get()!.Containes(skill.ID) && TableSkillUIScriptable.Get()!.Containes(skill.ID), skill.Name);
            Assert.True(skill.StdDamage == VFixedPoint.Zero || TableSkillUIScriptable.Get()!.GetData(skill.ID)!.HitIndicator > VFixedPoint.Zero,
                $"the victims of {skill.Name} do not see where it comes from");
            Assert.True(skill.AimingMoveSpeed_pct > VFixedPoint.Zero, skill.Name);
            var aim = TableSkillTargetSelectScriptable.Get()!.GetData(skill.ID)!;
            // The strength of a throw is computed with a division by AimMaxLimit - AimMinLimit.
            Assert.True(aim.SelectType == 0 || skill.AimMaxLimit > skill.AimMinLimit, skill.Name);

            var area = TableSkillAOEScriptable.Get()!.GetData(skill.ID);
            // A row without a shape only tells that walls stop the projectile.
            Assert.Equal(skill.TakeEffectType == "AOE", !string.IsNullOrEmpty(area?.Shape));
            if (skill.ProjectileId > 0)
            {
                Assert.True(TableSkillProjectileScriptable.Get()!.Containes(skill.ProjectileId), skill.Name);
                // With any other Location, the blast of a projectile would lie ahead of the place that was hit.
                Assert.True(area is null or { Location: "Self" }, skill.Name);
            }
            // Walls stop weapons, sweeps and single hits, but not the blasts of other skills. Some shots, of kind 2, meet only characters.
            bool isShot = skill.TakeEffectType == "Single" && TableSkillProjectileScriptable.Get()!.GetData(skill.ProjectileId) is { TakeEffectCondition: not 2 };
            bool isWeapon = skill.Slot == Character.MainSkillSlot && area is not null && skill.StdDamage > VFixedPoint.Zero;
            if (area?.Shape is "Sector" or "Rect" || isShot || isWeapon) Assert.True(area?.Block, $"{skill.Name} hits through walls without Block in SkillAOE");
            // A weapon that does not cool down counts as reloading from its last shot on, and computer heroes wait for it.
            Assert.True(skill.Slot != Character.MainSkillSlot || skill.ButtonSprite == "" || skill.OverheatPunish > VFixedPoint.Zero, skill.Name);
            AreBuffs(skill.BuffID);
            AreCues(skill.RegainCMT, skill.AimCMT, skill.StartCMT, skill.TriSkillCMT, skill.SecondTrgCMT, skill.ImpactCMT,
                skill.BodyshotCMT, skill.HeadshotCMT, skill.ShieldCMT);
            IsPopup(skill.PopupID);
            // Skills without a button, such as the weapons of summoned units, need no texts.
            if (skill.ButtonSprite == "") continue;
            // The ultimate may break other skills off at any time. One that costs its round before its first attack would then be lost.
            var times = TableSkillAnimScriptable.Get()!.GetData(skill.ID)!;
            Assert.True(times.BreakLevel > 2 || times.ConsumeTime <= VFixedPoint.Zero || times.ConsumeTime >= times.AtkFrm0, skill.Name);
            var texts = TableSkillDescriptionScriptable.Get()!.GetData(skill.ID)!;
            HasText(eStringTypeEnum.Skill, texts.DisplayName);
            HasText(eStringTypeEnum.Skill, texts.Description);
        }
        foreach (var shot in TableSkillProjectileScriptable.Get()!.GetAllData().Values)
        {
            // Shots that follow their target live long. Without a target they would hit whoever stands far outside the range.
            Assert.True(!shot.isTrace || shot.MaxDistance > VFixedPoint.Zero, $"shot {shot.ID}");
            AreCues(shot.ProjectileCMT, shot.SecondTrgCMT, shot.BuildingTrgCMT, shot.DisappearTrgCMT);
        }
        Assert.Empty(log);
    }

    /// <summary>The part of a weapon's sector that hits harder is marked on the ground. Its size stands in a table of its own.</summary>
    [Fact]
    public void MarkedVitalZonesAreThoseThatHitHarder()
    {
        foreach (var skill in TableSkillScriptable.Get()!.GetAllData().Values.Where(static skill => skill.WeaponScript is "FlameThrower" or "AssassinAtk03"))
        {
            var (aim, area) = (TableSkillTargetSelectScriptable.Get()!.GetData(skill.ID)!, TableSkillAOEScriptable.Get()!.GetData(skill.ID)!);
            var marks = TableSkillUIScriptable.Get()!.GetData(skill.ID)!;
            bool isMiddle = skill.WeaponScript == "FlameThrower";
            Assert.True(isMiddle ? marks.VitalSector : marks.VitalMarginSector, skill.Name);
            Assert.Equal((area.r, isMiddle ? skill.ScriptArg3 : area.theta), (aim.VitalR, aim.VitalTheta));
            Assert.Equal(isMiddle ? VFixedPoint.Zero : skill.ScriptArg1, aim.VitalThickness);
        }
    }

    [Fact]
    public void EveryBuffLastsAndNamesWhatExists()
    {
        foreach (var buff in TableSkillBuffScriptable.Get()!.GetAllData().Values)
        {
            buff.Reinit();
            Assert.NotEqual(VFixedPoint.Zero, buff.BuffTime);
            AreBuffs(buff.bCallBackBuffID);
            Assert.True(buff.BuffScript == "" || BuffFamily.Names.Contains(buff.BuffScript), $"buff {buff.ID} names no script: {buff.BuffScript}");
            // A modifier in a buff with an interval would add up at each interval: it needs a buff of its own.
            if (buff.EffectTrgInterval > VFixedPoint.Zero)
                Assert.DoesNotContain(buff.EffectParams, static effect => effect.Type is BuffActionType.CharMod or BuffActionType.SkillMod);
            // Hits on the head have a damage of their own, so "more damage" has to raise that as well.
            foreach (var effect in buff.EffectParams.Where(static effect => effect is { Type: BuffActionType.SkillMod, ArgStr: "StdDamage" }))
            {
                if (TableSkillScriptable.Get()!.GetData(effect.ArgInt)!.GetHeadshot)
                    Assert.Contains(effect with { ArgStr = "HeadshotDamage" }, buff.EffectParams);
            }
            // "Nothing holds or slows you", say the sturdy shoes: they keep off what can be purified.
            if (buff.BuffTime > VFixedPoint.Zero && (buff.SpecialStates.Contains(CharacterStateType.Crippled) || buff.EffectParams.Any(IsSlow)))
                Assert.True(buff.CanBePurified, buff.Name);
            AreCues(buff.CmtID);
            IsPopup(buff.PopupID);
            if (HasNumber(buff.EffectType) || HasNumber(buff.EffectType1)) Assert.True(buff.PopupID > 0, $"buff {buff.ID} hurts or heals without a number");
            if (buff.BuffInfoID > 0) HasText(eStringTypeEnum.Skill, buff.BuffInfoID);
            if (buff.BuffIcon != "") HasText(eStringTypeEnum.Skill, buff.BuffDescID);
        }
        // Buffs that are named by the rules of the match, not by a skill.
        AreBuffs(10, 27, 285, 286, 30001);
        // Names without code of their own need no row.
        Assert.Empty(BuffFamily.Names.Where(static name => BuffFamily.CreateScript(name).GetType() != typeof(BaseBuffScript))
            .Except(TableSkillBuffScriptable.Get()!.GetAllData().Values.Select(static buff => buff.BuffScript)));
        Assert.Empty(log);
    }

    /// <summary>Some talents change the buff that a skill gives. Whoever gets the new one must see it on the screen as before.</summary>
    [Fact]
    public void TalentsLeaveSkillsTheirIcons()
    {
        static bool IsShown(VFixedPoint id) => TableSkillBuffScriptable.Get()!.GetData((int)id.ToInt) is { BuffIcon: not "" };
        foreach (var talent in TableSkillBuffScriptable.Get()!.GetAllData().Values.Where(static buff => buff.BuffScript == "ReplaceSkillBuffs"))
        {
            var skill = TableSkillScriptable.Get()!.GetData((int)talent.bScriptArg0.ToInt)!;
            if (skill.BuffID.Any(static id => IsShown(VFixedPoint.Create(id))))
                Assert.True(IsShown(talent.bScriptArg1) || IsShown(talent.bScriptArg2), $"the victims of {skill.Name} do not see what {talent.Name} does");
        }
    }

    /// <summary>Buffs that a talent gives together are one thing for the player, who would see two equal icons side by side.</summary>
    [Fact]
    public void ATalentHasOnlyOneIcon()
    {
        foreach (var talent in TableTalentNewScriptable.Get()!.GetAllData().Values)
            Assert.True(TableSkillBuffScriptable.Get()!.GetAllData().Values.Count(buff => buff.BuffIcon != "" && buff.BuffDescID == talent.TalentInfo) < 2, talent.ID + "");
    }

    static ScriptableObjectBase Table(string name) => ClientDataBaseManager.Get().GetOrCreateTable(name)!;

    static void AreCues(params int[] ids) => Assert.All(ids, id => Assert.True(id < 1 || TableCMTControlScriptable.Get()!.Containes(id), $"cue {id}"));
    static void AreBuffs(params int[] ids) => Assert.All(ids, id => Assert.True(id < 1 || TableSkillBuffScriptable.Get()!.Containes(id), $"buff {id}"));
    static bool IsSlow(TableSkillBuffEffect effect) =>
        effect is { Type: BuffActionType.CharMod, ArgStr: nameof(CharacterPropertyType.SPD) } && effect.Factor < VFixedPoint.Zero;

    static bool HasNumber(string effect) => effect == nameof(BuffActionType.DOT);
    static void IsPopup(int id) => Assert.True(id < 1 || TableSkillPopupScriptable.Get()!.Containes(id), $"popup {id}");
    static void HasText(eStringTypeEnum kind, int id) => Assert.True(StringMgr.Contains(kind, id), $"{kind} text {id}");
}
