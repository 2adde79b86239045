using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravNet;
using Engine.Content;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class BagTests : LobbyRun
{
    static BagModule Bag => BagModule.Instance;

    static pb_item Item(int id, int number) => new() { id = id, stack = number };

    static string Shown(BagItemContainer part) => string.Join(" ", part.m_useableList.Select(static item => $"{item.m_objID}:{item.m_stackCount}"));

    [Fact]
    public void TheBagFollowsTheServer()
    {
        Bag.ReceiveGetBag(Said(OpCode.REP_GET_BAG_TOC, new get_bag_toc { list = { Item(201, 3), Item(311, 1), Item(301, 2) } }));
        Assert.Equal("201:3 301:2", Shown(Bag.GetContainerBySelectType((int)enItemMenuType.Gift)));
        Assert.Equal("311:1", Shown(Bag.GetContainerBySelectType((int)enItemMenuType.ExpCard)));

        Bag.ReceiveSyncBag(Said(OpCode.REP_SYNC_ITEM_LIST_TOC, new sync_item_list_toc { list = { Item(311, 0), Item(201, 2), Item(202, 4) } }));
        Assert.Equal("201:2 301:2 202:4", Shown(Bag.m_ContainerAll));
        Assert.Equal(6, Bag.GetTreasuryCount());
        Bag.UseTreasuryItem();
        Assert.Equal("ProtoConst.SendUseItem(202, 1)", Calls[^1]);

        Bag.ReceiveGetBag(Said(OpCode.REP_GET_BAG_TOC, new get_bag_toc()));
        Assert.Equal(0, Bag.GetTreasuryCount());
    }

    /// <summary>The chest opens first. A new skin in it is shown by itself, before the next card.</summary>
    [Fact]
    public void TheContentOfAChestComesCardByCard()
    {
        SceneObject panel = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/TreasuryPanel")!);
        var show = panel.Get<TreasuryPerformance>()!;
        show.ShowGetItems([new(301, 1), new(401, 1), new(312, 1), new(313, 1)], []);
        Assert.Equal("", Open());
        var seen = new List<string>();
        for (int i = 0; i < 200 && show.IsPlaying; i++)
        {
            run.Frames(1, 0.05f);
            if (seen.LastOrDefault() != Open()) seen.Add(Open());
            if (Calls[^1] != "SkinDetailInfoCtrl.OnHideAllButton()") continue;
            Assert.Equal("SkinDetailInfoCtrl.ShowPanel(2, 101, )", Calls[^2]);
            run.Frames(100, 0.05f);
            Assert.Equal("1 2", Open());
            Calls.Add("");
            show.GoonItemsAnim();
        }
        Assert.Equal(["", "1", "1 2", "1 2 3"], seen);
        Assert.Equal("TreasuryCtrl.OnRefreshButton()", Calls[^1]);

        string Open() => string.Join(" ", Enumerable.Range(1, 3).Where(card => panel.Placement.Find("Canvas/Node_Center/ItmeFadeIn" + card)!.Object.Active));
    }
}
