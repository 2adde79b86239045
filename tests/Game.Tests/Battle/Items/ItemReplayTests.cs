using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Items;

public class ItemReplayTests
{
    /// <summary>The scene must not change which items lie on the ground, what heroes carry, or the state of the random generator.</summary>
    [Fact]
    public void ItemsLiveAndDieTheSameWithAndWithoutAScene()
    {
        (List<FrameOpers> frames, List<string> seen) = Play(null, withScene: true);
        Assert.Equal(seen, Play(frames, withScene: false).Log);
        Assert.Contains(seen, static line => line.Split('|')[1].Split(' ').Length > 3);
    }

    static (List<FrameOpers> Frames, List<string> Log) Play(List<FrameOpers>? frames, bool withScene)
    {
        using var match = new Match().Add(hero: 1, camp: 1).Add(hero: 4, camp: 2).OnMap(16);
        match.Start(withScene: withScene);
        var chance = new System.Random(5);
        var log = new List<string>();
        for (int i = 0; i < 700; i++)
        {
            List<Item> ground = match.Engine.ItemMgr.GetItemList();
            // Both runs of the match put the heroes beside an item, since walking there takes long.
            if (i % 20 == 0 && ground.Count > 0) Heroes.Of(match, i / 20 % 2).SetPosition(ground[chance.Next(ground.Count)].Pos);
            if (i == 500) Heroes.Of(match, 1).Die(Heroes.Of(match, 0), null, Character.DieType.fall);
            if (frames is not null) match.Replay([frames[i]]);
            else
            {
                int player = i / 20 % 2;
                if (i % 20 == 1 && ground.Find(item => item.Info.IsPickable && item.IsInAbsorbCircle(Heroes.Of(match, player))) is { } near)
                    match.Command(player, FrameCommands.StartPickItem(near.UniqueId));
                if (i % 50 == 17) match.Command(player, FrameCommands.UseItem(i / 50 % 3));
                if (i % 90 == 19) match.Command(player, FrameCommands.DropItem(i / 90 % 10));
                match.Step();
            }
            if (i % 10 == 0)
                log.Add($"{i} {match.Engine.GetVerifyKey()} {match.Engine.RandomGenerator.Seed} "
                    + $"{string.Join(',', ground.Select(static item => item.ItemId))}|{Carried(match)}");
        }
        return (match.Played, log);
    }

    static string Carried(Match match) => string.Join(' ', Enumerable.Range(0, 2).SelectMany(player =>
        Enumerable.Range(0, Heroes.Of(match, player).GetBag()!.Count).Select(slot => Heroes.Of(match, player).GetBag()!.GetItem(slot)?.ItemId).OfType<int>()));
}
