using System;
using System.Linq;
using DravGame;
using Engine.Scenes;
using Xunit;
using static DravGame.CharacterStateType;

namespace Game.Tests.Presentation;

public sealed class ActorComponentTests : IDisposable
{
    static readonly VFixedPoint aWhile = VFixedPoint.Create(30);

    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void GrassAndStealthHideFromEnemies()
    {
        // IsOwn: the character is on the viewer's side. Grass 0 is none. SeesAll: the viewer sees through stealth. Expected are the words
        // "seen", "faint" with its strength from 0 to 1, and "near" for the same grass.
        (bool IsOwn, int Grass, CharacterStateType? State, int ViewerGrass, bool SeesAll, string Expected)[] cases =
        [
            (false, 0, null, 0, false, "seen"),
            (false, 0, Transparent, 0, false, "seen faint 0.8"),
            (false, 0, Transparent, 0, true, "seen"),
            (false, 1, null, 0, false, "faint 1"),
            (false, 1, null, 2, false, "faint 1"),
            (false, 1, null, 1, false, "seen faint 1 near"),
            (false, 1, Transparent, 1, false, "faint 1 near"),
            (false, 1, Transparent, 1, true, "seen faint 1 near"),
            (false, 1, Expose, 0, false, "seen"),
            (true, 0, Transparent, 0, false, "seen faint 0.8"),
            (true, 1, null, 0, false, "seen faint 1"),
        ];
        foreach (var (isOwn, grass, state, viewerGrass, seesAll, expected) in cases)
        {
            Character one = stage.Enemy, viewer = stage.Own;
            one.Camp = isOwn ? 1 : 2;
            (one.IsInGrass, one.GrassID) = (grass > 0, grass);
            (viewer.IsInGrass, viewer.GrassID) = (viewerGrass > 0, viewerGrass);
            if (state is { } on) one.TurnOnState(on, aWhile);
            if (seesAll) viewer.TurnOnState(AntiTransparent, aWhile);
            FacadeComponent look = one.FacadeComp;
            look.Update(VFixedPoint.Zero);
            string seen = string.Join(' ', new[]
            {
                look.IsVisible ? "seen" : "", look.IsTransparent ? FormattableString.Invariant($"faint {look.TransparentStrength}") : "",
                look.IsInSameGrass ? "near" : "",
            }.Where(static word => word != ""));
            Assert.Equal((expected, grass, state), (seen, grass, state));
            if (state is { } off) one.TurnOffState(off);
            viewer.TurnOffState(AntiTransparent);
        }
    }

    [Fact]
    public void AnEnemyFadesBeforeItIsGone()
    {
        FacadeComponent look = stage.Enemy.FacadeComp;
        (look.IsVisible, look.IsTransparent) = (true, true);
        stage.Show(30);
        Assert.InRange(look.DistortionTransiton, 0.4f, 0.6f);
        Assert.Equal(15, Stage.LayerOf(stage.Enemy));
        stage.Show(40);
        Assert.Equal(16, Stage.LayerOf(stage.Enemy));
        stage.Play(2);
        Assert.Equal(15, Stage.LayerOf(stage.Enemy));
    }

    [Fact]
    public void TheNewestThreeHitsAreShown()
    {
        const int Hit = 10000007;
        EffectComponent effects = stage.Own.EffectComp;
        Cinematic[] hits = [.. Enumerable.Range(0, 4).Select(_ => effects.PlayHitCmt(Hit, new CinematicInfo { Owner = stage.Own }, 0)!)];
        Assert.Equal([false, true, true, true], hits.Select(static hit => hit.IsInitialized() && hit.Object.Active));
        TableAIConstantScriptable.Get()!.GetData(24)!.Value = VFixedPoint.One;
        Cinematic? last = effects.PlayHitCmt(Hit, new CinematicInfo { Owner = stage.Own }, 0);
        Assert.DoesNotContain(hits, hit => hit != last && hit.IsInitialized());
    }

    [Fact]
    public void OnlyACueThatStillPlaysForItsOwnerIsStopped()
    {
        const int Refill = 10000015;
        stage.Own.Actor!.OnStartReviving();
        Cinematic helped = Playing(GameConst.BeRevivedStartCmtId);
        stage.Own.Actor.OnStopReviving();
        Assert.False(helped.IsInitialized());

        stage.Own.EffectComp.PlayMainWeaponRegain(Refill);
        Cinematic refill = Playing(Refill);
        refill.Release();
        Assert.Contains(refill, Enumerable.Range(0, 9).Select(_ => stage.Enemy.EffectComp.PlayCmt(Refill)));
        stage.Own.EffectComp.StopMainWeaponRegion();
        Assert.True(refill.IsInitialized());

        static Cinematic Playing(int id) => World.All<Cinematic>().Single(cue => cue.IsInitialized() && cue.Info.ID == id);
    }

    /// <summary>The weapon of a dead hero refills too, but the body does not move, and nothing is heard.</summary>
    [Fact]
    public void OnlyALivingHeroIsSeenToRefillTheWeapon()
    {
        FigureMotion body = stage.Own.Actor!.Object.Get<FigureMotion>()!;
        stage.Own.GetSkillBySlot(Character.MainSkillSlot)!.Ammo!.CurAmmo = VFixedPoint.One;
        stage.Play();
        Assert.True(body.IsRefilling);
        stage.Own.Die(null, null, Character.DieType.normal);
        stage.Play();
        Assert.False(body.IsRefilling);
    }

    [Fact]
    public void AnAimingHeroWalksSideways()
    {
        CharAnimationCtrl control = stage.Own.AnimComp.AnimCtrl!;
        stage.Match.Use(0, 1, InputType.Drag, new VInt3(0, 0, 5));
        stage.Match.Walk(0, VInt3.right);
        stage.Play(3);
        Assert.Equal((true, 1), (control.GetBool((int)ANIM_PARAM.IsAim), control.GetInt((int)ANIM_PARAM.SkillSlot)));
        Assert.Equal(90, control.GetFloat((int)ANIM_PARAM.AimWalkAngle), 1f);
        Assert.InRange(stage.Own.Actor!.Placement.Forward.Z, 0.99f, 1);

        control.SetBool((int)ANIM_PARAM.IsReload, true, false);
        stage.Show();
        Assert.Equal(100, control.GetInt((int)ANIM_PARAM.SkillSlot));
        stage.Own.AnimComp.SetKnockDown(true);
        stage.Show();
        Assert.Equal(400, control.GetInt((int)ANIM_PARAM.SkillSlot));
    }
}
