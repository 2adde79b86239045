using System;
using System.Linq;
using DravGame;
using Engine.Content;
using Engine.Motion;
using Engine.Scenes;
using Engine.Visuals;
using SmallMap;
using Xunit;

namespace Game.Tests.Presentation;

public class CampPaintTests
{
    [Fact]
    public void TheSideOfTheWatchedHeroIsBlue()
    {
        using var arena = new PlayedArena(map: 1);
        int[] BlueSides() => [.. World.All<MeshView>().Where(static view => view.IsOn && view.Colour == Palette.Get("blue") && view.Mesh?.Name == "Still part")
            .Select(static view => Math.Sign(view.Mesh!.Centre.X)).Distinct()];
        Assert.Equal([-1], BlueSides());
        Cinematic shield = arena.Engine.GetFocusedCharacter()!.EffectComp.PlayCmt(40902)!;
        arena.Run.Frames();
        Character hero = arena.Engine.GetCharactersByCamp(2)![0];
        BattleEvents.InBattleMainPlayerSwitch.Trigger(hero.PlayerIndex);
        arena.Run.Frames();
        Assert.Equal([1], BlueSides());
        Assert.Contains(shield.Effects[0]!.AllBelow<Drawable>(), static part => part.Colour.R > part.Colour.B);

        arena.Run.Frames(30);
        var map = World.All<SmallMapMgr>().Single();
        Assert.Equal(map.ClrMe, map.GetCharacterIndicator(hero.CharacterIndex)!.ImageCircle.Colour);
        string own = DravUIUtility.GetSpriteFromSheet(hero.Info.Avatar!)!.Name;
        Assert.Equal(own, arena.Hud!.FriendAvatarTable!.SelfContainerRoot.Children[0].Object.Get<HourGlassBattleMember>()!.HeadIcon.Sprite!.Name);
        // Players do not see their own name above their hero.
        Assert.False(MapDataPresentation.Instance.HudMgr!.FindHeadUI(hero)!.NameRect.Object.Active);
    }

    /// <summary>While a client enters a running match, the models are disabled.</summary>
    [Fact]
    public void WhoeverEntersAMatchSeesWhatItsGunDoes()
    {
        using var arena = new PlayedArena(map: 5);
        SceneObject gun = World.All<TurretColours>().Single().Object;
        Enter(static () => BattleEvents.TurretEnterOccuped.Trigger(1));
        Assert.Equal(Palette.Get("blue"), gun.Below<FigureView>()!.Coat);
        Enter(static () => BattleEvents.TurretEnterCharge.Trigger(20));
        Assert.Equal("Battery_Transformation_Idle", gun.Get<ClipPlayer>()!.Current!.Name);

        void Enter(Action missed)
        {
            MapDataPresentation.Instance.SetArtResourceVisible(false);
            missed();
            MapDataPresentation.Instance.SetArtResourceVisible(true);
            arena.Run.Frames();
        }
    }
}
