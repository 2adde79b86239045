using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class TeamCardTests
{
    const string Faces = "Root-UI/Canvas-MainUI/Friends/";

    static HourGlassBattleMember[] Cards(string camp) =>
        [.. World.Find(Faces + camp + "/Faces")!.Placement.Children.Select(card => card.Object.Get<HourGlassBattleMember>()!)];

    [Fact]
    public void FacesTellOfHealthFallsAndUltimates()
    {
        using var arena = new PlayedArena(map: 1);
        HourGlassBattleMember[] ours = Cards("Ours"), theirs = Cards("Theirs");
        Assert.Equal((3, 3), (ours.Length, theirs.Length));
        Assert.Equal([true, false, false], ours.Select(card => card.MainCharCursorTrans.Object.Active));

        string Seen(HourGlassBattleMember card) =>
            (card.HpBgTrans.AnchoredPosition.X < 9999 ? $"{card.HpSlideTrans.Size.X / card.HpBgTrans.Size.X:0.0}" : "")
            + (card.DeadMask.Object.Active ? " back in " + card.ReviveTime.Content : "")
            + (card.BigSkillRoot.Active && card.BigSkillFlag.Placement.LocalPosition == Vec3.Zero ? " ready" : "");
        Assert.Equal(("1.0", ""), (Seen(ours[0]), Seen(theirs[0])));

        Character hero = arena.Hero, enemy = arena.Engine.GetCharactersByCamp(2)!.First(c => c.Info.Avatar is not null && c.Type == CharacterType.Player);
        hero.CurrHP = hero.MaxHP / 2;
        hero.IsBigSkillReady = true;
        enemy.Die(hero, null, Character.DieType.normal);
        arena.Run.Frames();
        Assert.Equal(("0.5 ready", " back in 4"), (Seen(ours[0]), Seen(theirs[0])));

        // The new cards for a viewer who changes heroes are right in their first frame.
        BattleEvents.InBattleMainPlayerSwitch.Trigger(arena.Engine.GetCharactersByCamp(1)!.First(c => c != hero && c.Type == CharacterType.Player).PlayerIndex);
        arena.Run.Frames();
        Assert.Equal(("1.0", "0.5 ready", " back in 4"), (Seen(Cards("Ours")[0]), Seen(Cards("Ours")[1]), Seen(Cards("Theirs")[0])));
    }
}
