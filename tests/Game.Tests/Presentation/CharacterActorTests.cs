using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using DravGame.Physics;
using DravGame.Skill;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class CharacterActorTests : IDisposable
{
    const int Shown = LayerManager.ID.VisualLayerVisible, Hidden = LayerManager.ID.VisualLayerInvisible;

    readonly Stage stage = new();

    CharacterActor Actor => stage.Own.Actor!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AnActorIsShownAsItsCharacterMayBeSeen()
    {
        CharacterActor enemy = stage.Enemy.Actor!;
        Assert.Equal((Shown, true, true), (Stage.LayerOf(stage.Enemy), enemy.IsVisible, enemy.IsRendering));
        enemy.Hid = true;
        stage.Play();
        Assert.Equal((Hidden, true), (Stage.LayerOf(stage.Enemy), enemy.IsVisible));
        enemy.Hid = false;

        stage.Enemy.IsSleep = true;
        stage.Play();
        Assert.Equal(Hidden, Stage.LayerOf(stage.Enemy));
        // In a recording, one may watch a hero that has fallen asleep out of sight.
        stage.Enemy.FacadeComp.IsVisible = false;
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        stage.Play();
        Assert.Equal(Shown, Stage.LayerOf(stage.Enemy));
        BattleEvents.InBattleMainPlayerSwitch.Trigger(0);
        stage.Enemy.IsSleep = false;
        stage.Play();
        Assert.Equal(Shown, Stage.LayerOf(stage.Enemy));

        // A viewer who changes to a hero out of sight sees it at once, before the next logic frame.
        stage.Enemy.SetPosition(new VInt3(60, 0, 0));
        stage.Play(2);
        Assert.Equal(Hidden, Stage.LayerOf(stage.Enemy));
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        stage.Show();
        Assert.Equal(Shown, Stage.LayerOf(stage.Enemy));

        // After the end of a match all characters stay as visible as they were.
        stage.Match.Engine.State = BattleEngine.EState.End;
        enemy.IsVisible = false;
        stage.Show();
        Assert.Equal(Shown, Stage.LayerOf(stage.Enemy));
    }

    [Fact]
    public void AModelOfAFallenTargetStandsUpForAWalkingOne()
    {
        Character fallen = Spawn(10204);
        CharacterActor model = fallen.Actor!;
        stage.Play(10);
        fallen.Die(null, null, Character.DieType.normal);
        Assert.False(((ScenePhysicsEntity)fallen.PhysicsEntity!).Object.Active);
        stage.Play(100);
        Character walking = Spawn(10205);
        Assert.Same(model, walking.Actor);
        Assert.Single(model.Object.AllBelow<CharacterHeadUI>());
        stage.Play(40);
        Assert.True(model.Placement.Find("Model/Dummy")!.Up.Y > 0.95f);

        Character Spawn(int id) => stage.Match.Engine.CharacterMgr.Spawn(id, 2, CharacterType.Monster, VInt3.zero, VInt3.forward, false)!;
    }

    /// <summary>Barrels, traps, drones and walls have logic frames of their own, or none. Their models must not wait for what these leave out.</summary>
    [Fact]
    public void EveryUnitOfTheTablesIsSeen()
    {
        // The gun works only in the mode that is named after it.
        stage.Match.Run.Expect("TurretOccupyAI should be used");
        var unseen = new List<string>();
        foreach (TableCharacter row in TableCharacterScriptable.Get()!.GetAllData().Values)
        {
            CharacterType type = (CharacterType)row.Type is var own and (CharacterType.Summon or CharacterType.Shield) ? own : CharacterType.Monster;
            Character unit = stage.Match.Engine.CharacterMgr.Spawn(row.ID, 1, type, VInt3.zero, VInt3.forward, false)!;
            stage.Play(2);
            if (!unit.Actor!.Object.AllBelow<Drawable>().Exists(static look => look is not Canvas && look.IsSeen && look.Object.Layer != Hidden))
                unseen.Add(row.Name);
            stage.Match.Engine.CharacterMgr.InternalRemoveCharacter(unit);
        }
        Assert.Empty(unseen);
    }

    [Fact]
    public void AThrownWallIsSeen()
    {
        using var arena = new PlayedArena(hero: 19);
        arena.Press(PlayedArena.Skill1);
        arena.Run.Release();
        arena.Run.Frames(40);
        Assert.Equal(Shown, Stage.LayerOf(arena.Engine.GetBegin(CharacterType.Shield)!));
    }

    [Fact]
    public void RaisedGlovesAreHiddenWithTheirBoxerUntilTheyAreGone()
    {
        using var ring = new Stage(enemy: 10);
        ring.Match.Use(1, 2, InputType.Down, new VInt3(0, 0, 3));
        ring.Play(3);
        Character gloves = ring.Match.Engine.GetBegin(CharacterType.Shield)!;
        Assert.Equal(Shown, Stage.LayerOf(gloves));

        // The player's weevil sees him in the grass. The player, who stands outside, does not.
        Character weevil = ring.Match.Engine.CharacterMgr.Spawn(10012, 1, CharacterType.Monster, ring.Enemy.Position, VInt3.forward, false)!;
        foreach (Character inGrass in (Character[])[ring.Enemy, weevil]) inGrass.grassBuffState!.EnterGrass(4);
        ring.Play(2);
        Assert.Equal((true, true, Hidden), (gloves.Alive, ring.Enemy.IsExposedToCamp(1), Stage.LayerOf(gloves)));
        ring.Match.Use(1, 2, InputType.Up, new VInt3(0, 0, 3));
        ring.Play(2);
        Assert.Equal((false, Hidden), (gloves.Alive, Stage.LayerOf(gloves)));
    }

    /// <summary>The Marksman's talents Paper kite and Coat rack go together.</summary>
    [Fact]
    public void AKiteIsHiddenWithItsHero()
    {
        const int PaperKite = 299310;
        stage.Match.Engine.BuffMgr.AddBuff(stage.Enemy, stage.Enemy, PaperKite, 0, false);
        stage.Play(10);
        Character kite = stage.Match.Engine.GetBegin(CharacterType.Summon)!;
        Assert.Equal(Shown, Stage.LayerOf(kite));
        stage.Enemy.TurnOnState(CharacterStateType.Transparent, VFixedPoint.Create(9));
        stage.Play(30);
        Assert.Equal((Hidden, Hidden), (Stage.LayerOf(stage.Enemy), Stage.LayerOf(kite)));
    }

    // The rows hold the ids of a pigeon, a helper, a decoy, a burning barrel, a healing robot and a watching eye.
    [Theory]
    [InlineData(10002)]
    [InlineData(10010)]
    [InlineData(10014)]
    [InlineData(10018)]
    [InlineData(10037)]
    [InlineData(10074)]
    public void WhatHeroesSetUpIsSeenWithItsHealth(int id)
    {
        Character summon = stage.Match.Engine.CharacterMgr.Spawn(id, 1, CharacterType.Summon, VInt3.zero, VInt3.forward, false)!;
        summon.TakeDamage(new Damage { Caster = stage.Enemy, Amount = VFixedPoint.One });
        stage.Play(2);
        Assert.Equal((Shown, true), (Stage.LayerOf(summon), summon.HudComp.HeadUi?.CheckVisible()));
    }

    [Fact]
    public void APowderKegPulses()
    {
        Character keg = stage.Match.Engine.CharacterMgr.Spawn(10207, 2, CharacterType.Monster, VInt3.zero, VInt3.forward, false)!;
        stage.Play(2);
        float Glow() => keg.Actor!.Object.Below<FigureView>()!.OwnMaterial.Values.Floats.GetValueOrDefault("_Emission_Multiplier");
        float before = Glow();
        stage.Play(2);
        Assert.NotEqual(before, Glow());
    }

    [Fact]
    public void AScoutDroneIsSeenWhereItHovers()
    {
        using var arena = new PlayedArena(hero: 2);
        arena.Pull(PlayedArena.Skill1, 40, 20);
        arena.Run.Release();
        arena.Run.Frames(90);
        Character drone = arena.Hero.GetSummon<ScoutDrone>(0)!;
        Assert.InRange(Vec3.Distance(drone.Actor!.Placement.Position, drone.Position.vec3), 0, 1);
    }

    [Fact]
    public void HeroesOfTheOwnSideAloneLiftTheFog()
    {
        bool Lifts(Character character) => character.Actor!.Object.Get<FOWRevealer>()!.IsEnabled;
        Assert.Equal((true, false), (Lifts(stage.Own), Lifts(stage.Enemy)));
        stage.Enemy.Camp = 1;
        stage.Show();
        Assert.True(Lifts(stage.Enemy));
        stage.Own.UpdateFOWRevealerRange(VFixedPoint.Create(9));
        Assert.Equal(new Vec2(0, 9), Actor.Object.Get<FOWRevealer>()!.range);
    }

    [Fact]
    public void HangPointsOfAModelAreFoundByKindAndNumber()
    {
        string At(eHangPoint kind, int index) => Actor.GetHangPoint(kind, index)!.Name;
        Assert.Equal("Fire", At(eHangPoint.Fire, 0));
        Assert.Equal("Fire", At(eHangPoint.Fire, 7));
        Assert.Equal("Headshot", At(eHangPoint.Headshot, 3));
        Assert.Equal("FootR", At(eHangPoint.FootR, 0));

        string[] complaints = ["挂点错误找战斗策划 _iIndex < 0 Name : Ranger Index : -1 Type : Trajectory", "Out of range! 12"];
        Array.ForEach(complaints, stage.Match.Run.Expect);
        Assert.Equal("Ranger", At(eHangPoint.Trajectory, -1));
        Assert.Equal("Ranger", At((eHangPoint)12, 0));
        Assert.Equal(complaints, stage.Match.Run.Log.TakeLast(2).Select(static line => line["Error: ".Length..]));
    }

    [Fact]
    public void EveryModelOfTheTablesIsComplete()
    {
        var shown = new List<string>();
        foreach (TableSkin skin in TableSkinScriptable.Get()!.GetAllData().Values)
        {
            CharacterActor model = CharacterActor.CreateActor(skin.CharID, skin)!;
            stage.Show();
            foreach (eHangPoint kind in Enum.GetValues<eHangPoint>()) Assert.NotEqual(model.Object, model.GetHangPoint(kind, 0));
            if (TableCharacterScriptable.Get()!.GetData(skin.CharID) is not { AlwaysVisible: false }) continue;
            // A new model is hidden. No part of it may stay in view, such as smoke, and give a hero away.
            shown.AddRange(model.Object.AllBelow<Drawable>().Where(static look => look.IsOn && look.Object.Layer != Hidden).Select(look => $"{model.Name}/{look.Name}"));
        }
        Assert.Empty(shown);
        Assert.DoesNotContain(stage.Match.Run.Log, static line => line.Contains("has no bone"));
    }

    [Fact]
    public void GlassRoofsVanishAboveThePlayer()
    {
        SceneObject Roof(float x)
        {
            var roof = new SceneObject("Roof") { Layer = LayerManager.ID.TransparentCollider, Tag = "WallTags_GLASS" };
            roof.Placement.Position = new Vec3(x, 3, 0);
            roof.Add<BoxCollider>().Size = new Vec3(4, 0.2f, 4);
            roof.Add<MeshView>();
            return roof;
        }
        SceneObject near = Roof(0), far = Roof(4);
        bool[] Seen() => [near.Get<MeshView>()!.IsEnabled, far.Get<MeshView>()!.IsEnabled];
        stage.Show();
        Assert.Equal([false, true], Seen());

        // The player moves from below one roof to below the next: the first appears at once, the second vanishes a frame later.
        Actor.Placement.Position = new Vec3(4, 0, 0);
        Actor.OnLateFrame();
        Assert.Equal([true, true], Seen());
        Actor.OnLateFrame();
        Assert.Equal([true, false], Seen());

        Actor.Release();
        Assert.Equal([true, true], Seen());
    }

    [Fact]
    public void DamageNumbersLookLikeTheirKindOfHit()
    {
        TableSkillPopupScriptable.Get()!.Add(
            new TableSkillPopup { ID = 6, NormalPopup = "Normal", CurePopup = "Cure", CriticalPopup = "Critical", VitalCurePopup = "VitalCure" },
            new TableSkillPopup { ID = 7, NormalPopup = "Other" });
        TableSkillScriptable.Get()!.Add(new TableSkill { ID = 5, PopupID = 6 });
        TableSkillBuffScriptable.Get()!.Add(new TableSkillBuff { ID = 5, PopupID = 7 });
        stage.Match.Run.Expect("go == null : load [");
        stage.Match.Run.Expect("#Pool#");
        VFixedPoint hit = VFixedPoint.Create(5);
        (Damage, string)[] cases =
        [
            (new Damage { Amount = hit }, "Normal"), (new Damage { Amount = -hit }, "Cure"), (new Damage { Amount = -hit, IsCritical = true }, "VitalCure"),
            (new Damage { Amount = hit, IsVital = true }, "Critical"), (new Damage { Amount = hit, PopupId = 7 }, "Other"),
            (new Damage { Amount = hit, BuffID = 5 }, "Other"),
        ];
        foreach (var (damage, template) in cases)
        {
            damage.SkillID = 5;
            Actor.MakePopupText(damage, Vec3.Up, hit);
            // The templates of the damage numbers do not exist here, so the log names the one that was asked for.
            Assert.EndsWith("CreatePool == null : " + template, stage.Match.Run.Log[^1]);
        }
    }

    /// <summary>A hit is shown with its shot, when the pooled Damage record may already serve another hit.</summary>
    [Fact]
    public void AHitIsShownAsItWasAlthoughItsDamageIsReused()
    {
        SkillEffect shot = stage.Own.GetSkillBySlot(1)!.Fx;
        var damage = new Damage { Amount = VFixedPoint.One, Caster = stage.Own, SkillID = 101, IgnorePopupCd = true };
        shot.OnBeforeAttackFrame();
        stage.Enemy.CreateRepresent(damage, -VFixedPoint.One);
        damage.Reset();
        shot.OnAttackFrame(0);
        stage.Show(8);
        Assert.True(stage.Enemy.Actor!.Object.Get<character_flashred>()!.ElapsedTime > 0);
        Assert.Single(World.All<PopupText>());
    }

    [Fact]
    public void AnActorFallsWithItsCharacterAndRisesAgain()
    {
        Placement body = Actor.Placement.Find("Model")!;
        SceneObject fog = new SceneObject("Fog").Add<FOWSystem>().DisplayQuad!;
        stage.Play(10);
        stage.Own.Die(null, null, Character.DieType.normal);
        Assert.False(fog.Active);
        foreach (Character followed in new[] { stage.Enemy, stage.Own })
        {
            BattleEvents.InBattleMainPlayerSwitch.Trigger(followed.PlayerIndex);
            Assert.Equal(followed.Alive, fog.Active);
        }
        stage.Show(40);
        Assert.InRange(body.Up.Y, -0.1f, 0.1f);
        stage.Show(100);
        Assert.InRange(body.LocalScale.Y, 0, 0.01f);
        stage.Own.Alive = true;
        stage.Own.DidRevive();
        Assert.True(fog.Active);
        stage.Show(60);
        Assert.InRange(body.Up.Y, 0.99f, 1);
        Assert.InRange(body.LocalScale.Y, 0.9f, 1.1f);
    }

    [Fact]
    public void OnlyCharactersWhoAreSeenEndWithABurst()
    {
        foreach (var (type, bursts) in new[] { (CharacterType.Virtual, 0), (CharacterType.Summon, 1) })
        {
            Character character = stage.Match.Engine.CharacterMgr.Spawn(1, 0, type, VInt3.zero, VInt3.forward, true)!;
            stage.Play();
            character.Die(null, null, Character.DieType.normal);
            stage.Play();
            Assert.Equal(bursts, World.All<Cinematic>().Count(static cue => cue.Object.Name.Contains("SoulBurst")));
        }
    }

    [Fact]
    public void AHitOnTheHeadLeavesAMarkForThreeSeconds()
    {
        stage.Enemy.Actor!.IsVisible = true;
        stage.Enemy.Die(stage.Own, new Damage { IsCritical = true }, Character.DieType.normal);
        stage.Show(4);
        Assert.NotNull(World.Find("HeadMark"));
        stage.Show((int)(3 / Stage.Frame) + 2);
        Assert.Null(World.Find("HeadMark"));
    }

    [Fact]
    public void AWarmFrameOfActorsAllocatesAlmostNothing()
    {
        List<SceneComponent> parts = [.. Actor.Object.AllBelow<SceneComponent>(), .. stage.Enemy.Actor!.Object.AllBelow<SceneComponent>()];
        void Run()
        {
            for (int i = 0; i < 500; i++)
                foreach (var part in parts)
                {
                    part.OnFrame();
                    part.OnLateFrame();
                }
        }
        Run();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 500);
    }

    /// <summary>A weevil and the boss begin with their back to an enemy whom they hunt.</summary>
    [Theory]
    [InlineData(10012, 6), InlineData(10203, 18)]
    public void AMonsterFacesWhereItWalks(int monster, int distance)
    {
        using var arena = new PlayedArena();
        arena.Hero.SetPosition(VInt3.zero);
        Character hunter = arena.Engine.CharacterMgr.Spawn(monster, 0, CharacterType.Monster, new VInt3(0, 0, distance), VInt3.forward, false)!;
        arena.Run.Frames(50);
        Vec3 before = hunter.Position.vec3;
        arena.Run.Frames(20);
        Vec3 way = hunter.Position.vec3 - before, mouth = hunter.Actor!.GetHangPoint(eHangPoint.Fire, 0)!.Placement.Position;
        Vec3 face = mouth - hunter.Actor.Placement.Position;
        Assert.InRange(Vec3.Dot((way with { Y = 0 }).Normalized, (face with { Y = 0 }).Normalized), 0.8f, 1.01f);
    }

    [Fact]
    public void AMonsterThatAttacksAnEnemyOnADeckStaysOnItsFeet()
    {
        SolidBox.Put(new Vec3(0, 0.7f, 0), new Vec3(2, 1, 2));
        stage.Own.SetPosition(new VInt3(VFixedPoint.Zero, VFixedPoint.Create(1.2f), -VFixedPoint.Create(0.8f)));
        Character weevil = stage.Match.Engine.CharacterMgr.Spawn(10012, 0, CharacterType.Monster, new VInt3(0, 0, -2), -VInt3.forward, false)!;
        for (int i = 0; i < 60; i++)
        {
            stage.Play();
            Assert.InRange(weevil.Actor!.Placement.Up.Y, 0.99f, 1.01f);
        }
        Assert.True(stage.Own.CurrHP < stage.Own.MaxHP);
    }
}
