using System;
using System.Collections.Generic;
using DravGame;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Map;

public sealed class AreaTests
{
    const int Slow = 19003;

    static readonly VInt3 away = MapOf.At(5, 5);

    /// <summary>By kind of area: how to make it, and a sign for its state after a frame: "x" when it works, "-" when not, or the camp that holds it.</summary>
    static readonly Dictionary<string, (Func<BaseArea> Make, Func<BaseArea, Character, char> See)> kinds = new()
    {
        ["spring"] = (() => Of<JumpBoardArea>(a => (a.JumpVelocity, a.ChargeTime) = (new Vec3(0, 9, 0), 0.25f)), IsThrown),
        ["slow spring"] = (() => Of<JumpBoardArea>(a => (a.JumpVelocity, a.ChargeTime, a.DelayAffectTime) = (new Vec3(0, 9, 0), 0.25f, 0.25f)), IsThrown),
        ["belt"] = (() => Of<ConveyorArea>(a => a.ConveyorSpeed = 3), static (_, hero) => Sign(hero.Velocity.z > VFixedPoint.Zero)),
        ["gate"] = (() => Of<TransferGateArea>(a => (a.TransferPoses, a.ActiveTime, a.CoolDownTime) = ([MapOf.Point(5, 5)], 0.25f, 0.25f)), IsAway),
        ["quick gate"] = (() => Of<TransferGateArea>(a => a.TransferPoses = [MapOf.Point(5, 5)]), IsAway),
        ["gate of the hall"] = (() => Of<SurvivalTransferGateArea>(a => (a.TransferPoses, a.ActiveTime) = ([MapOf.Point(5, 5)], 0.25f)), IsAway),
        ["door"] = (() => Of<PlayerTrigDoorArea>(a => { a.PlayerCount = 2; Hang(a); }), IsOpen),
        ["clock door"] = (() => Of<TimeTrigDoorArea>(a => { a.KeyTimes = [1, 2]; Hang(a); }), IsOpen),
        ["trap"] = (() => Of<TrigTrapArea>(a =>
            (a.ActiveTime, a.OpenTime, a.CoolDownTime, a.BuffId, a.ActiveObj) = (0.25f, 0.25f, 0.25f, Slow, new SceneObject("Spikes"))),
            static (area, _) => Sign(((TrigTrapArea)area).ActiveObj!.Active)),
        ["bite of the trap"] = (() => Of<TrigTrapArea>(a => (a.ActiveTime, a.OpenTime, a.CoolDownTime, a.BuffId) = (0.25f, 0.25f, 0.25f, Slow)), IsSlowed),
        ["guard"] = (() => Of<GuardTowerArea>(a =>
            (a.firstActiveTime, a.triggerDurTime, a.triggerCDTime, a.MonsterDataList) =
                (0.5f, 0.25f, 9, [new GuardTowerData { spawnID = 10065, PatrolPostion = [MapOf.Point(5, 5)] }])),
            static (area, _) => Sign(((GuardTowerArea)area).MonsterDataList[0].IsMoving)),
        ["hall"] = (() => Of<GentlemanSquareArea>(a => (a.ActiveTime, a.DamageBuffId) = (0.5f, Slow)), IsSlowed),
        ["console"] = (() => Of<ConsoleArea>(a => (a.OccupyTime, a.ActiveTime) = (0.25f, 0.25f)),
            static (area, _) => (char)('0' + ((ConsoleArea)area).GetOccupyCamp())),
    };

    /// <summary>
    /// Each sign of <paramref name="guests"/> is a frame of 125 ms and says who is in the area: nobody (" "), the first hero ("1"), the second one of the
    /// other camp ("2"), both ("+"), or the first one, who dies ("x") and stays there. The sign below it in <paramref name="seen"/> is the state of the area
    /// after that frame.
    /// </summary>
    [Theory]
    [InlineData("spring",
        "11111111 1",
        "--x--x---x")]
    [InlineData("spring",
        "1x        ",
        "--x-------")]
    [InlineData("slow spring",
        "11111111",
        "----x---")]
    [InlineData("belt",
        "11 1",
        "xx-x")]
    [InlineData("gate",
        "1 11111111",
        "----x----x")]
    [InlineData("gate",
        "1x           ",
        "--x----------")]
    [InlineData("quick gate",
        "111",
        "x-x")]
    [InlineData("gate of the hall",
        "1111111x11",
        "---xxxxx--")]
    [InlineData("door",
        "1111+111111",
        "------xx---")]
    [InlineData("clock door",
        "                     ",
        "----------xx------xx-")]
    [InlineData("trap",
        "1            1   ",
        "----xxx----------")]
    [InlineData("trap",
        "1x               ",
        "----xxx----------")]
    [InlineData("bite of the trap",
        "111111",
        "----xx")]
    [InlineData("guard",
        "1x      ",
        "----xxxx")]
    [InlineData("hall",
        "1111111 1",
        "----xxx-x")]
    [InlineData("console",
        "11+12222 111111",
        "000111000001110")]
    [InlineData("console",
        "11 111",
        "000001")]
    public void EachKindOfAreaKeepsItsTimes(string kind, string guests, string seen)
    {
        using Match match = new Match().Add(hero: 1, camp: 1).Add(hero: 4, camp: 2);
        match.Setup.FrameInterval = 125;
        BaseArea area = kinds[kind].Make();
        MapOf.Size(10, 10, map => map.Areas.Add(area));
        SolidBox.Put(new Vec3(0, -0.5f, 0), new Vec3(40, 1, 40));
        match.Run.Frames();
        match.Start(new MatchEngine { Rules = new EmptyMapScript() });
        Character[] heroes = [Heroes.Of(match, 0), Heroes.Of(match, 1)];
        var log = new System.Text.StringBuilder();
        foreach (char guest in guests)
        {
            if (guest == 'x') heroes[0].Die(null, null, Character.DieType.normal);
            Stay(heroes[0], guest is '1' or '+' or 'x');
            Stay(heroes[1], guest is '2' or '+');
            match.Step();
            log.Append(kinds[kind].See(area, heroes[0]));
        }
        Assert.Equal(seen, log.ToString());

        void Stay(Character hero, bool isInside)
        {
            if (isInside == area.CharacterList.Contains(hero) || !isInside && !hero.Alive) return;
            if (isInside) area.Enter(hero);
            else area.Exit(hero);
        }
    }

    static T Of<T>(Action<T> set) where T : BaseArea, new()
    {
        var area = new SceneObject("Area").Add<T>();
        set(area);
        return area;
    }

    static void Hang(TrigDoorArea area)
    {
        (area.CoolDownTime, area.ActiveTime, area.OpenTime) = (0.25f, 0.25f, 0.25f);
        var door = (area.DoorActorObj = new SceneObject("Door")).Add<TrigDoorAreaActor>();
        door.Collides.Add(new SceneObject("Leaf").Add<BoxCollider>());
    }

    static char Sign(bool isSo) => isSo ? 'x' : '-';
    static char IsSlowed(BaseArea area, Character hero) => Sign(hero.Engine.BuffMgr.GetBuffCount(hero, Slow) > 0);
    static char IsThrown(BaseArea area, Character hero) => Sign(hero.Velocity.y == VFixedPoint.Create(9));
    static char IsOpen(BaseArea area, Character hero) => Sign(!((TrigDoorArea)area).DoorActorObj!.Get<TrigDoorAreaActor>()!.Collides[0].Object.Active);

    static char IsAway(BaseArea area, Character hero)
    {
        bool isAway = hero.Position == away;
        hero.SetPosition(VInt3.zero);
        return Sign(isAway);
    }

    [Fact]
    public void AreasThatOverlapShareOneBuff()
    {
        using Match match = new Match().Add(hero: 1, camp: 1).Start();
        Character hero = Heroes.Of(match, 0);
        AffectBuffArea[] areas = [Area(), Area()];
        foreach (AffectBuffArea area in areas) area.Enter(hero);
        match.Step(200);
        areas[0].Exit(hero);
        Assert.Equal(1, match.Engine.BuffMgr.GetBuffCount(hero, Slow));
        areas[1].Exit(hero);
        Assert.Equal(0, match.Engine.BuffMgr.GetBuffCount(hero, Slow));

        static AffectBuffArea Area()
        {
            var area = new SceneObject("Area").Add<AffectBuffArea>();
            area.AffectBuffId = Slow;
            return area;
        }
    }

    /// <summary>The map plans a buff from second 2 to 5, and one that ends before it begins. Ten frames last a second.</summary>
    [Fact]
    public void ABuffWorksAtAPlaceForItsTime()
    {
        using Match match = new Match().Add(hero: 1, camp: 1);
        match.Setup.FrameInterval = 100;
        MapOf.Size(1, 1, map => map.BattleBuffs.AddRange([Plan(2, 5), Plan(4, 3)]));
        match.Start(new MatchEngine { Rules = new EmptyMapScript() });
        var carriers = new List<int>();
        for (int second = 1; second <= 6; second++)
        {
            match.Step(10);
            int count = 0;
            foreach (Character carrier in match.Engine.GetCharacters(CharacterType.Virtual))
                if (match.Engine.BuffMgr.GetBuffCount(carrier, Slow) == 1) count++;
            carriers.Add(count);
        }
        Assert.Equal([0, 0, 1, 1, 1, 0], carriers);

        static BattleBuffConfig Plan(float begin, float end) => new() { BeginTime = begin, FinishTime = end, BuffId = Slow, Center = MapOf.Point(3, 0) };
    }
}
