using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;
using SmallMap;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class MapThingTests
{
    /// <summary>The small map of the training range is 260 pixels high for 62 units, and its middle is at -20.5.</summary>
    static float OnMap(float x) => (x + 20.5f) * 260 / 62;

    [Fact]
    public void ABoxIsAnnouncedComesAndAges()
    {
        using var arena = new PlayedArena();
        VInt3 place = new(10, 0, 0);
        MonsterGenerator generator = MapDataHolder.Instance!.MonsterGenerators[0];
        AirDropBoxIndicator[] Shown() => [.. World.All<AirDropBoxIndicator>().Where(mark => mark.Object.ActiveInScene)];

        BattleEvents.CountDownMonsterGenerate.Trigger(5, 0, generator, AirDropBoxIndicator.airDropBoxCharacterID, place);
        AirDropBoxIndicator first = Assert.Single(Shown());
        Assert.Equal(OnMap(10), first.Placement.LocalPosition.X, 0.01f);
        Assert.Equal(first.newAirDropColor, first.airDropIcon.Colour);

        // Any character with the id of an air-drop crate is marked on the map as a crate.
        Character box = arena.Engine.GetPlayerCharacter(1)!;
        int id = box.CharacterID;
        box.CharacterID = AirDropBoxIndicator.airDropBoxCharacterID;
        generator.smallMapIcom = Store.Load<Sprite>("Map/Pack");
        BattleEvents.MonsterGenerate.Trigger((int)generator.Id, box);
        Assert.Equal("Pack", first.airDropIcon.Sprite!.Name);
        box.CharacterID = id;
        BattleEvents.CountDownMonsterGenerate.Trigger(5, 0, generator, AirDropBoxIndicator.airDropBoxCharacterID, place);
        Assert.Equal(2, Shown().Length);
        Assert.Equal(first.oldAirDropColor, first.airDropIcon.Colour);

        box.Alive = false;
        arena.Run.Frames(20);
        Assert.Equal(2, Shown().Length);
        arena.Hero.SetPosition(place);
        arena.Run.Frames(20);
        Assert.DoesNotContain(first, Shown());
    }

    [Fact]
    public void ACrateIsOnTheMapUntilItIsTaken()
    {
        using var arena = new PlayedArena();
        ItemIndicator[] Shown() => [.. World.All<ItemIndicator>().Where(static mark => mark.Object.ActiveInScene)];
        var crate = new ItemAirDropGenerater(arena.Engine, eItemID.PVP_SmallCandy, VFixedPoint.Half, new VInt3(-20, 0, 10));
        arena.Engine.ItemMgr.AddItemGenerater(crate);
        arena.Run.Frames(60);
        Assert.Equal(OnMap(-20), Assert.Single(Shown()).Placement.LocalPosition.X, 0.01f);
        arena.Hero.CurrHP = VFixedPoint.One;
        arena.Hero.SetPosition(new VInt3(-20, 0, 10));
        arena.Run.Frames(60);
        Assert.Empty(Shown());
    }

    [Fact]
    public void APackIsOnTheMapAtOnceAndARingFillsUntilATakenOneIsBack()
    {
        const eItemID Pack = (eItemID)9;
        using var arena = new PlayedArena();
        RunesGenerator point = new SceneObject("Pack") { Placement = { Position = new Vec3(-20, 0, 10) } }.Add<RunesGenerator>();
        (point.ItemEnumList, point.RefreshTime, point.IsShowCd) = ([Pack], 4, true);
        point.Init(arena.Engine);
        MapDataHolder.Instance!.RunesGenerators.Add(point);
        (point.Id, point.IsShowSmallMapIcon) = (99, true);
        BattleEvents.RunesGenerate.Trigger(99, Store.Load<Sprite>("Map/Pack")!);
        Assert.Equal(OnMap(-20), World.All<RunesIndicator>().Single(static mark => mark.Object.ActiveInScene).Placement.LocalPosition.X, 0.01f);
        Assert.Null(FillAfter(1));
        arena.Hero.CurrHP = VFixedPoint.One;
        arena.Hero.SetPosition(new VInt3(-20, 0, 10));
        Assert.InRange(FillAfter(2)!.Value, 0.1f, 0.5f);
        arena.Hero.SetPosition(VInt3.zero);
        Assert.InRange(FillAfter(2)!.Value, 0.6f, 1);
        Assert.Null(FillAfter(2));

        float? FillAfter(int seconds)
        {
            arena.Run.Frames(seconds * 30, 1 / 30f);
            HUDAreaCoolDown? ring = World.All<HUDAreaCoolDown>().SingleOrDefault(static ring => ring.Object.ActiveInScene);
            return ring?.Placement.Find("Cover")!.Object.Get<Image>()!.FillAmount;
        }
    }

    [Fact]
    public void TheMarkOfTheGunShowsItsTimeAndItsOwner()
    {
        using var arena = new PlayedArena();
        SmallMapMgr map = arena.Hud!.SmallMapManager!;
        var gun = BaseIndicator.GetNew<TurretIndicator>(map)!;
        gun.Init(map, arena.Hero);
        BattleEvents.TurretEnterCharge.Trigger(5);
        Assert.Equal((false, "5"), (gun.Img_Icon.Object.Active, gun.ChargeLeftTime.Content));
        BattleEvents.TurretEnterOccuped.Trigger(arena.Hero.Camp);
        Assert.Equal((true, gun.MyOccupy_Sprite), (gun.Img_Icon.Object.Active, gun.Img_Icon.Sprite));
        BattleEvents.TurretEnterOccuped.Trigger(arena.Hero.Camp + 1);
        Assert.Equal(gun.EnemyOccupy_Sprite, gun.Img_Icon.Sprite);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(arena.Engine.GetCharactersByCamp(arena.Hero.Camp + 1)![0].PlayerIndex);
        Assert.Equal(gun.MyOccupy_Sprite, gun.Img_Icon.Sprite);
    }
}
