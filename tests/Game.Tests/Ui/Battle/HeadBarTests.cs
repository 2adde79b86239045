using System;
using System.Linq;
using DravGame;
using DravGame.Skill;
using DravGame.UI;
using Engine.Basics;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

public sealed class HeadBarTests
{
    const int MaxHp = 1200;

    /// <summary>The camera moves last in each frame, and a hero's health bar must not lag a frame behind it.</summary>
    [Fact]
    public void ThePlayersBarStaysAtItsFeetInEveryFrame()
    {
        using var arena = new PlayedArena();
        CharacterHeadUI bar = Head(arena.Hero);
        for (int i = 0; i < 15; i++)
        {
            arena.Run.Hold(1, Key.D);
            Vec3 seen = CameraController.MainCamera!.ToPixels(arena.Hero.Actor!.Placement.Position) + bar.OwnPlace, shown = bar.HPRectTrans.Position;
            Assert.True(MathF.Abs(seen.X - shown.X) <= 1 && MathF.Abs(seen.Y - shown.Y) <= 1, $"{seen} | {shown}");
            Assert.Equal(bar.name_bak.Position, bar.NameRect.Position);
        }
    }

    [Fact]
    public void TheBarIsHealthAndShieldAndCutIntoCells()
    {
        using var arena = new PlayedArena();
        CharacterHeadUI bar = Head(arena.Hero);
        arena.Hero.Info.Base[CharacterPropertyType.HPMax] = VFixedPoint.Create(MaxHp);
        foreach (var (hp, shield, left, withShield, cells) in new[]
        {
            (1200, 0, 1f, 1f, 5), (300, 0, 0.25f, 0.25f, 5), (600, 1200, 0.25f, 0.75f, 10), (1200, 1550, 1200 / 2750f, 1f, 11),
        })
        {
            arena.Hero.CurrHP = VFixedPoint.Create(hp);
            arena.Hero.Info.Shield = VFixedPoint.Create(shield);
            arena.Run.Frames(1, 0.001f);
            Assert.Equal((left, withShield), (bar.HPSlider.FillAmount, bar.ShieldSlider.FillAmount), Near);
            var marks = bar.HPFrontground!.Children.Where(mark => mark.Object.Active).Cast<RectPlacement>().ToList();
            Assert.Equal(cells - 1, marks.Count);
            Assert.Equal(108f / cells, marks[0].AnchoredPosition.X, 0.01f);
            Assert.Equal(Enumerable.Range(1, cells - 1).Select(i => i % 5 == 0 ? 13f : 7f), marks.Select(mark => mark.Size.Y));
        }
    }

    [Fact]
    public void LostHealthStaysForAMomentAndThenRunsDown()
    {
        using var arena = new PlayedArena();
        CharacterHeadUI bar = Head(arena.Hero);
        arena.Hero.Info.Base[CharacterPropertyType.HPMax] = VFixedPoint.Create(MaxHp);
        arena.Hero.CurrHP = VFixedPoint.Create(600);
        arena.Run.Frames(5);
        Assert.Equal((1f, 0.5f), (bar.HPBackgroundSlider.FillAmount, bar.HPSlider.FillAmount), Near);
        arena.Run.Frames(10);
        Assert.InRange(bar.HPBackgroundSlider.FillAmount, 0.51f, 0.9f);
        arena.Hero.CurrHP = VFixedPoint.Create(MaxHp);
        arena.Run.Frames(1);
        Assert.Equal(1, bar.HPBackgroundSlider.FillAmount);
        arena.Hero.CurrHP = VFixedPoint.Create(900);
        arena.Run.Frames(60);
        Assert.Equal(0.75f, bar.HPBackgroundSlider.FillAmount);
    }

    /// <summary>A character's health bar is shown while its middle is at most a tenth of the screen's size outside of the screen.</summary>
    [Theory]
    [InlineData(-0.1f, 0.5f, true)]
    [InlineData(1.1f, 0.5f, false)]
    [InlineData(0.5f, -0.1f, false)]
    [InlineData(0.5f, 1.09f, true)]
    public void ABarShowsWhileItsPlaceIsNearTheScreen(float x, float y, bool isShown) =>
        Assert.Equal(isShown, HUDManager.IsOnScreen(new Vec3(x, y, 10), 0.1f));

    [Fact]
    public void OnlyPlayersHaveNamesWhichAreNeverCutInACharacter()
    {
        using var arena = new PlayedArena();
        arena.Hero.CharacterName = "123456789🐉";
        arena.Hero.HudComp.RefreshHud();
        Assert.Equal("123456789", Head(arena.Hero).TxtName.Content);
        arena.Run.Frames(3);
        // The engine's chain of monsters ends with the one that was created first: here the target that stands nearest to the hero.
        Character target = arena.Engine.CharacterMgr.GetCharacterChain(CharacterType.Monster).Tail!;
        Assert.True(Head(target).HPRectTrans.Object.Active);
        Assert.False(Head(target).NameRect.Object.ActiveInScene);
    }

    /// <summary>Breacher's gun holds six shells, which grow back in another colour once it has fired the last.</summary>
    [Fact]
    public void TheOwnBarShowsWhatTheWeaponHolds()
    {
        using var arena = new PlayedArena(hero: 4);
        Placement bar = Head(arena.Hero).HPRectTrans.Find("HUDBullet_HpCell_Split")!;
        Ammo shells = arena.Hero.GetSkillBySlot(1)!.Ammo!;
        Assert.Equal(6, bar.Find("Lines")!.Children.Count);
        Assert.Equal("Shots 1", Shown());
        shells.Consume(VFixedPoint.Create(3));
        Assert.Equal("Shots 0.5", Shown());
        shells.Consume(VFixedPoint.Create(3));
        Assert.Equal("Returning 0, Heat", Shown());
        shells.LeftOverheatTime = VFixedPoint.Zero;
        shells.Add(VFixedPoint.One);
        Assert.StartsWith("Shots 0.1", Shown());
        Assert.True(bar.Find("Flash")!.Object.Active);

        string Shown()
        {
            arena.Run.Frames(1, 0.001f);
            return string.Join(", ", new[] { "Shots", "Returning", "Heat" }.Select(name => bar.Find(name)!.Object).Where(part => part.Active)
                .Select(part => part.Get<Image>()!.Fill == FillKind.LeftToRight ? $"{part.Name} {part.Get<Image>()!.FillAmount:0.##}" : part.Name));
        }
    }

    /// <summary>The bar of the hero who was watched before must not stay when the next one has none.</summary>
    [Fact]
    public void AHeroWithoutAnAmmunitionBarEndsThatOfTheLastOne()
    {
        using var arena = new PlayedArena(map: 1);
        Assert.Equal(1, Bars());
        arena.Engine.GetPlayerCharacter(1)!.Info.UI!.BulletHudSlot = 0;
        arena.Engine.MyPlayerIndex = 1;
        arena.Run.Frames(2);
        Assert.Equal(0, Bars());

        static int Bars() => World.All<HUDBulletBase>().Count(static bar => bar.Object.ActiveInScene);
    }

    [Fact]
    public void OneIdleBarOfEachTypeIsKept()
    {
        using var arena = new PlayedArena();
        arena.Run.Expect("BullentUIPools key is repeated : Common");
        SceneObject first = new("First"), second = new("Second");
        HUDBulletPool.Recyle("Common", first);
        HUDBulletPool.Recyle("Common", second);
        arena.Run.Frames();
        Assert.True(second.IsDestroyed);
        Assert.Same(first, HUDBulletPool.GetFromPools("Common"));
        Assert.Null(HUDBulletPool.GetFromPools("Common"));
    }

    static CharacterHeadUI Head(Character character) => character.HudComp.HeadUi!;

    static bool Near((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) < 0.002f && MathF.Abs(a.Item2 - b.Item2) < 0.002f;
}
