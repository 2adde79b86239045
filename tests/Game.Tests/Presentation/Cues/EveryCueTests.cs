using System.Linq;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Motion;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation.Cues;

/// <summary>This class has a stage of its own: some cues remember their last play, which the other tests of cues would see.</summary>
public sealed class EveryCueTests(CueStage stage) : IClassFixture<CueStage>
{
    /// <summary>Plays every cue of the catalogue with its template, which has all pieces that the cue looks for.</summary>
    [Fact]
    public void EveryClassPlaysAndEnds()
    {
        stage.Run.Expect("result == null");
        CinematicInfo info = stage.AtEnemy with
        {
            BuffCaster = stage.Enemy,
            SkillInfo = stage.Hero.GetSkillBySlot(1),
            StartDir = Vec3.Forward,
        };
        foreach (string name in CueCatalogue.Names)
        {
            ListedCue cue = stage.Play(name["Cmt_".Length..], info);
            stage.Run.Frames(4, 0.5f);
            if (!cue.IsInitialized()) continue;
            cue.End();
            stage.Run.Frames(4, 0.5f);
            Assert.False(cue.IsInitialized(), name);
        }
        Assert.Equal(0, stage.Player.GetCmtCount());
    }

    /// <summary>Players step out of the ring of a blast, so it must be as wide as the blast hits, also with a talent for wider ones.</summary>
    [Fact]
    public void EveryBlastIsAsWideAsItHits()
    {
        const int BagOfMarbles = 2199420;
        int blasts = 0;
        foreach (int hero in TableCharacterScriptable.Heroes.Select(static hero => hero.ID))
        {
            Character thrower = stage.Match.Engine.CharacterMgr.Spawn(hero, 1, CharacterType.Monster, VInt3.zero, VInt3.forward, false)!;
            stage.Match.Engine.BuffMgr.AddBuff(thrower, thrower, BagOfMarbles, 0, false);
            foreach (TableSkill row in TableSkillScriptable.Get()!.GetAllData().Values.Where(row => row.CharacterID == hero))
            {
                if (thrower.GetSkillByID(row.ID) is not { Aoe.Shape: "Round" } skill) continue;
                int id = TableSkillProjectileScriptable.Get()!.GetData(skill.Define.ProjectileId)?.SecondTrgCMT ?? 0;
                if (skill.Fx.PlayCmt(id, VInt3.zero) is not { } blast) continue;
                stage.Run.Frames(2);
                float drawn = blast.Object.AllBelow<Particles>().Where(static part => !part.FacesCamera && part.Count > 0)
                    .Max(static ring => ring.EndSize * ring.Placement.WorldScale.X / 2);
                Assert.True(drawn / skill.Info.AOEr.ToFloat is > 0.9f and < 1.1f, $"{skill.Define.Name}: {drawn} for {skill.Info.AOEr}");
                blasts++;
            }
        }
        Assert.True(blasts > 15);
    }

    /// <summary>The ring around the paper pigeon and the metal detector's kite tells where they see, which is less far at night.</summary>
    [Fact]
    public void TheRingOfAScoutIsAsWideAsItSees()
    {
        Character scout = stage.Match.Engine.CharacterMgr.Spawn(10002, 1, CharacterType.Summon, VInt3.zero, VInt3.forward, false)!;
        Cinematic cue = scout.EffectComp.PlayCmt(GameConst.ScoutDrone_2ndTrg01)!;
        foreach (int range in new[] { 10, 7 })
        {
            scout.VRange = VFixedPoint.Create(range);
            stage.Run.Frames(2);
            Assert.Equal(range, cue.Effects[0]!.AllBelow<SpriteView>().Max(static ring => ring.Size.X * ring.Placement.WorldScale.X / 2), 0.01f);
        }
        cue.Release();
    }

    /// <summary>Old Grumble's stamp also hits whoever stands behind him.</summary>
    [Fact]
    public void AStampIsSeenAllAroundAsFarAsItHits()
    {
        Character boss = stage.Match.Engine.CharacterMgr.Spawn(10203, 1, CharacterType.Monster, VInt3.zero, VInt3.forward, false)!;
        SkillCondition stamp = boss.GetSkillByID(1020302)!;
        Cinematic cue = stage.Player.PlayCMT(stamp.Define.TriSkillCMT, new CinematicInfo { Owner = boss }, 0)!;
        stage.Run.Frames(2);
        Particles[] waves = [.. cue.Effects[0]!.AllBelow<Particles>().Where(static part => !part.FacesCamera)];
        Assert.NotEmpty(waves);
        Assert.All(waves, wave => Assert.Equal(("Wave", stamp.Info.AOEr.ToFloat), (wave.Sprite!.Name, wave.EndSize * wave.Placement.WorldScale.X / 2)));
        cue.Release();
    }

    /// <summary>Players step out of marks on the ground, though most skills play the cues of these marks at the height of the eyes.</summary>
    [Fact]
    public void EveryMarkOfDangerLiesOnTheGround()
    {
        int marks = 0;
        foreach (TableSkill row in TableSkillScriptable.Get()!.GetAllData().Values)
        {
            foreach (int id in new[] { row.StartCMT, row.TriSkillCMT })
            {
                var at = new CinematicInfo { Owner = stage.Hero, TargetPos = new Vec3(0, 1.5f, 5), Result = new TrajectoryCalculator.Result() };
                if (TableCMTControlScriptable.Get()!.GetData(id) is null || stage.Player.PlayCMT(id, at, 0) is not { } cue) continue;
                stage.Run.Frames(2);
                foreach (SceneObject? piece in cue.Effects)
                {
                    foreach (Drawable mark in piece!.AllBelow<Drawable>().Where(static part => part.Object.ActiveInScene && part.Name is "Danger" or "eff_Range"))
                    {
                        Assert.True(mark.Placement.Position.Y is > 0 and < 0.2f, $"{row.Name}: {mark.Placement.Position}");
                        marks++;
                    }
                }
                cue.Release();
            }
        }
        Assert.True(marks >= 4);
    }

    /// <summary>The Puppeteer's puppet and the repair robot hover, but protect and heal whoever stands around them.</summary>
    [Theory, InlineData(179922101), InlineData(90000009)]
    public void AnAreaAroundWhateverHoversLiesOnTheGround(int id)
    {
        stage.Hero.SetPosition(VInt3.up);
        stage.Run.Frames(40);
        Cinematic cue = stage.Player.PlayCMT(id, new CinematicInfo { Owner = stage.Hero }, 0)!;
        stage.Run.Frames(2);
        float[] heights = [.. cue.Effects[0]!.AllBelow<SpriteView>().Select(static rim => rim.Placement.Position.Y)];
        cue.Release();
        stage.Hero.SetPosition(VInt3.zero);
        Assert.NotEmpty(heights);
        Assert.All(heights, static height => Assert.InRange(height, 0, 0.2f));
    }

    /// <summary>The weapon moves only if one of the skill's cues asks for it, so without one a hero strikes or shoots with hanging arms.</summary>
    [Fact]
    public void EveryHeroMovesTheWeaponThatIsFired()
    {
        int rest = StateAnimator.Hash("Rest"), weapons = 0;
        foreach (int hero in TableCharacterScriptable.Heroes.Select(static hero => hero.ID))
        {
            foreach (TableSkill row in TableSkillScriptable.Get()!.GetAllData().Values.Where(row => row.CharacterID == hero))
            {
                if (row.Slot != Character.MainSkillSlot) continue;
                Character shooter = stage.Match.Engine.CharacterMgr.Spawn(hero, 1, CharacterType.Monster, VInt3.zero, VInt3.forward, false)!;
                if (shooter.GetSkillByID(row.ID) is not { } skill) continue;
                stage.Run.Frames(20);
                CinematicInfo shot = stage.AtEnemy with { Owner = shooter, Result = skill.Result };
                foreach (int cue in new[] { row.StartCMT, row.TriSkillCMT }) skill.Fx.PlayCmt(cue, shot);
                stage.Run.Frames(2, 0.02f);
                Assert.True(shooter.Actor!.Object.Get<StateAnimator>()!.Current(1).NameHash != rest, row.Name);
                weapons++;
            }
        }
        Assert.True(weapons >= 26);
    }

    /// <summary>Cues come from pools: the next one may be played by no skill, such as the burst of a thing on the map.</summary>
    [Fact]
    public void ACueForgetsHowWideItWas()
    {
        float Scale(SkillCondition? skill)
        {
            var info = new CinematicInfo { Owner = stage.Hero, SkillInfo = skill };
            Cinematic cue = stage.Player.InternalPlay(1, "Effects/Ranger/GrenadeBlast.prefab", 1, true, 0, -VFixedPoint.One, false, info, null)!;
            float scale = cue.Effects[0]!.Placement.LocalScale.X;
            cue.Release();
            return scale;
        }
        SkillCondition grenade = stage.Hero.GetSkillBySlot(2)!;
        Assert.Equal([1, grenade.Info.AOEr.ToFloat / 3, 1], new[] { null, grenade, null }.Select(Scale));
    }
}
