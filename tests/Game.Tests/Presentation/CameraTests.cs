using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Visuals;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests.Presentation;

/// <summary>
/// Checks the camera of a match on map 1, where camp 1 looks east, along the x axis. The camera keeps 15 units above and 13
/// behind its hero. A frame takes a twentieth of a second.
/// </summary>
public sealed class CameraTests : IDisposable
{
    readonly Match match = new Match().Add(1, camp: 1).Add(1, camp: 1).OnMap(1);
    readonly CameraController camera;
    readonly Character hero;

    public CameraTests()
    {
        var view = new SceneObject("Camera") { Tag = CameraView.MainTag }.Add<CameraView>();
        view.Placement.Position = new Vec3(0, 15, -13);
        view.Placement.Angles = new Vec3(50, 0, 0);
        camera = view.Object.Add<CameraController>();
        (camera.OffsetCurveY, camera.OffsetCurveZ) = (new Curve((0, 0), (1, 1)), new Curve((0, 0), (1, 1)));
        (camera.OffsetYMax, camera.OffsetZMax, camera.CamerMaxY) = (24, -20, 30);
        match.Start(withScene: true);
        hero = Heroes.Of(match, 0);
        Put(-10, 0);
        match.Run.Frames(2);
    }

    public void Dispose() => match.Dispose();

    [Fact]
    public void TheCameraFollowsItsHeroAtOnceOnTheGroundAndSmoothlyInHeight()
    {
        Assert.Equal("-23 15 0", Place);
        Assert.Equal(90, camera.CameraRotate);
        Put(5, 7);
        match.Run.Frames();
        Assert.Equal("-8 15 7", Place);
        Put(5.5f, 7, 1);
        match.Run.Frames();
        Assert.Equal("-7.5 15.15 7", Place);

        // The camera goes at most 13 units beyond the walls, which stand at x = 30 and z = 20.
        Put(-35, 35);
        match.Run.Frames();
        Assert.StartsWith("-43 ", Place);
        Assert.EndsWith(" 33", Place);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterCatchingUpTheCameraIsAtAHeroWhoHasDiedMeanwhile(bool behindThePanel)
    {
        if (behindThePanel)
        {
            match.Step();
            DravUIManager.Instance.IsLoading = true;
        }
        else
        {
            Lockstep.Instance.LoadBattle(PlayableSetup.Of(), false, false);
            Lockstep.Instance.Looper!.OnReceiveLocalFrame(new FrameOpers { FrameNum = 200 });
        }
        Put(5, 7);
        hero.Die(null, null, Character.DieType.normal);
        match.Run.Frames(30);
        Assert.StartsWith("-8 ", Place);
        Assert.EndsWith(" 7", Place);
    }

    /// <summary>
    /// The first 9 units of an aim do not count. By 0.7 of the rest the camera moves toward the aim, and by as much back along its
    /// line of sight.
    /// </summary>
    [Theory]
    [InlineData(9, "-23 15 0")]
    [InlineData(19, "-20.5 20.36 0")]
    public void TheCameraLooksAheadToTheAim(float aim, string place)
    {
        var stick = new SceneObject("Stick") { Active = false }.Add<HeldStick>();
        stick.Aim(new Vec3(aim, 0, 0));
        DravUIManager.Instance.m_BattleMainUI!.Joysticks!.WeaponJoysticks = [stick];
        match.Run.Frames(100);
        Assert.Equal(place, Place);
    }

    /// <summary>Computer heroes aim at enemies far beyond the reach of their weapon.</summary>
    [Fact]
    public void AViewersCameraLooksNoFartherThanTheWatchedWeaponReaches()
    {
        match.Engine.Info.Type = LevelType.Watching;
        match.Use(0, Character.MainSkillSlot, InputType.Down, VInt3.right);
        match.Step();
        Assert.Equal(PlaceFor(hero.CurrentSkill!.Info.AimMaxLimit), PlaceFor(VFixedPoint.Create(200)));

        string PlaceFor(VFixedPoint aim)
        {
            hero.SetSkillAimingVector(Character.MainSkillSlot, VInt3.right * aim);
            match.Run.Frames(100);
            return Place;
        }
    }

    [Fact]
    public void CameraShakesAddUpForOneFrame()
    {
        int begun = 0;
        Timer Shake(float delay) => new(delay, 1) { EventUpdate = () => begun++ };
        camera.AddTimer(CameraController.TaskType.Shake, 0, Shake(0));
        camera.AddTimer(CameraController.TaskType.Shake, 0, Shake(0.2f));
        match.Run.Frames();
        Assert.Equal(1, begun);
        // A new shake replaces one that still waits for its delay, but not one that has begun.
        camera.AddTimer(CameraController.TaskType.Shake, 0, Shake(0.1f));
        begun = 0;
        match.Run.Frames(6);
        Assert.Equal(6 + 4, begun);

        camera.SetPosOffset(new Vec3(0.1f, 0, 0));
        camera.SetPosOffset(new Vec3(-0.05f, 0, 0));
        match.Run.Frames();
        Assert.Equal("-22.95 15 0", Place);
        Assert.True(camera.isMoving);
        match.Run.Frames(2);
        Assert.Equal("-23 15 0", Place);
        Assert.False(camera.isMoving);
    }

    [Fact]
    public void ABlastShakesTheCamera()
    {
        var blast = new SceneObject("Blast").Add<Cinematic>();
        blast.Func.Init(blast);
        float height = camera.Placement.Position.Y, most = 0;
        blast.Func.CameraShake(0, 1, Vec3.Up, 1, 1, 0, null);
        for (int i = 0; i < 20; i++)
        {
            match.Run.Frames(1, 0.05f);
            most = MathF.Max(most, camera.Placement.Position.Y - height);
        }
        Assert.Equal(1, most, 0.1f);
    }

    [Fact]
    public void TheDeadLookAroundByDragging()
    {
        match.Step();
        hero.Die(null, null, Character.DieType.normal);
        match.Run.Frames(20);
        Drag();
        Assert.Equal("-23 15 0", Place);
        match.Run.Frames(20);
        Drag();
        // Dragging by 320 pixels to the right moves the ground by 10 units: the camera looks east and goes north.
        Assert.Equal("-23 15 10", Place);

        hero.Alive = true;
        match.Run.Frames(2);
        Assert.Equal("-23 15 0", Place);

        void Drag()
        {
            match.Run.Press(300, 300);
            match.Run.Drag(620, 300, 4);
            match.Run.Release();
        }
    }

    /// <summary>The camera of a player who is out of the match stays with the watched hero, even when that hero dies.</summary>
    [Fact]
    public void TheCameraStaysWithTheWatchedHero()
    {
        Character other = Heroes.Of(match, 1);
        other.SetPosition(MapOf.At(0, 7));
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        match.Run.Frames(3);
        Assert.Equal("-13 15 7", Place);
        other.Die(null, null, Character.DieType.normal);
        match.Run.Frames(60);
        Assert.Equal("-13 15 7", Place);
    }

    /// <summary>Also after another hero was watched: the end of a match gives the view back to the player's own hero.</summary>
    [Theory, InlineData(0), InlineData(1)]
    public void TheCameraRisesAtTheEndAndGoesToTheMiddle(int watched)
    {
        BattleEvents.InBattleMainPlayerSwitch.Trigger(watched);
        match.Run.Frames(2);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(0);
        camera.StartEndAnim();
        match.Run.Frames(20);
        Assert.InRange(camera.Placement.Position.Y, 18, 21);
        match.Run.Frames(70);
        Vec3 end = camera.Placement.Position, focus = end - camera.CameraOffset;
        Assert.Equal((0, 0), (MathF.Round(focus.X), MathF.Round(focus.Z)));
        match.Run.Frames(20);
        Assert.Equal(end, camera.Placement.Position);
    }

    [Fact]
    public void TheWorldIsNotDrawnBehindALoadingScreen()
    {
        var view = CameraController.MainCamera!;
        view.Layers = 7;
        new SceneObject("MainLoop").Add<MainLoop>().ChangeProcState(E_ProcType.PROC_GAME);
        int[] drawn = [.. new[] { false, true, true, false }.Select(isLoading =>
        {
            MessageManager.DispatchMessage(MessageLocal.LoadingStatusChange, isLoading);
            return view.Layers;
        })];
        Assert.Equal([7, 0, 0, 7], drawn);
    }

    sealed class HeldStick : WeaponJoystick
    {
        public void Aim(Vec3 way) => (State, WorldActualDisplacement) = (StateEnum.PerfectDragging, way);
    }

    string Place
    {
        get
        {
            Vec3 at = camera.Placement.Position;
            return new Vec3(Round(at.X), Round(at.Y), Round(at.Z)).ToString();

            static float Round(float number) => MathF.Round(number, 2) + 0f;
        }
    }

    void Put(float x, float z, float y = 0) => hero.SetPosition(new VInt3(new Vec3(x, y, z)));
}
