using System.Linq;
using DravGame;
using DravNet;
using Engine.Content;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Battle;
using Game.Tests.Net;
using SmallMap;
using Xunit;

namespace Game.Tests.Ui.Battle;

public sealed class ChatTests
{
    const string Panel = "Root-UI/Canvas-MainUI/Chat/Panel_QuickChat/";

    [Theory]
    [InlineData("2:a:b", "CommonMsg a:b 2:a:b")]
    [InlineData("a:1", "None 1 ")]
    [InlineData("300:x", "None x ")]
    [InlineData("1:", "QucikItem  ")]
    [InlineData("no colon", "None  ")]
    public void AMessageTravelsAsText(string text, string read)
    {
        QuickChatItem item = QuickChatItem.Create();
        item.DeserializedByStr(text);
        Assert.Equal(read, $"{item.Type} {item.Content} {item.SerializeToStr()}");
        item.GC();
    }

    [Fact]
    public void ALongMessageIsCutBehindAWholeLetter()
    {
        var said = new QuickChatItem { Type = QuickChatItem.MsgType.CommonMsg, Content = new string('游', 100) };
        var heard = new QuickChatItem();
        heard.Deserialized(said.Serialize()!);
        Assert.Equal(new string('游', 85), heard.Content);
    }

    /// <summary>Three teams have no chat. Without a word, letters that a player types after Enter would command the hero.</summary>
    [Fact]
    public void EnterTellsWhereThereIsNoChat()
    {
        using var match = new Match().OnMap(4).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Add(hero: 1, camp: 3);
        match.Setup.Mode = LevelMode.OverThrowBattle;
        match.Start(withScene: true).Run.Frames(3);
        match.Run.Hit(Key.Enter);
        match.Run.Frames(2);
        Assert.Contains("This match has no chat", World.All<UIBattleNotice>().Select(static notice => notice.texts[0].Content));
    }

    [Fact]
    public void KeysBehindTheLoadingPanelOpenNothing()
    {
        using var match = new Match().OnMap(1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Start(withScene: true).Run.Frames(3);
        DravUIManager.Instance.IsLoading = true;
        foreach (Key key in new[] { Key.M, Key.Enter }) match.Run.Hit(key);
        Assert.Equal((false, false), (World.Find(Panel + "Sentences") is { ActiveInScene: true }, BackKey.IsLargeOpen));
    }

    [Fact]
    public void OnlyTeamMessagesAreShownAndFrequentOnesWaitLonger()
    {
        using var arena = new PlayedArena();
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        SceneObject panel = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/Panel_QuickChat")!, arena.Hud!.Root_QuickChat!.Placement);
        var chat = panel.Get<UIBattleChatPanel>()!;
        arena.Run.Frames(2);

        // Enter with an empty field changes nothing. While the chat is open, Enter leads into the field.
        for (int i = 0; i < 2; i++) arena.Run.Hit(Key.Enter);
        Assert.Equal((true, false), (chat.chatList.Active, chat.inputCtrl!.IsSelected));
        arena.Run.Hit(Key.Back);
        Assert.Equal((false, false), (chat.chatList.Active, IsAboveBag()));
        chat.OnShowChatPanel();
        Assert.True(IsAboveBag());
        arena.Run.Hit(Key.Enter);
        arena.Run.Type("I go ");
        arena.Run.Hit(Key.Back);
        Assert.False(chat.chatList.Active);
        Assert.Empty(Said());

        arena.Run.Hit(Key.Enter);
        arena.Run.Type("<b>left");
        arena.Run.Hit(Key.Enter);
        Assert.Equal(["2:I go <b>left"], Said());
        Assert.InRange(chat.GetCooldownPercent(), 0.9f, 1);
        chat.SendMsg(1);
        arena.Run.Hit(Key.Enter);
        arena.Run.Type("Wait");
        arena.Run.Hit(Key.Enter);
        Assert.Single(Said());
        Assert.Equal("Wait", chat.inputCtrl.Content);
        arena.Run.Hit(Key.Back);
        for (int i = 0; i < 2; i++)
        {
            Wait(11);
            chat.SendMsg(1);
        }
        Wait(11);
        Assert.InRange(chat.GetCooldownPercent(), 0.5f, 0.7f);

        PlayerInfo[] players = [.. arena.Engine.Info.PlayerList.OfType<PlayerInfo>()];
        Hear(players[0].PlayerID, Said()[0]);
        Hear(players.First(player => player.Camp != players[0].Camp).PlayerID, "2:from them");
        Hear(players[0].PlayerID, "1:999");
        Text[] shown = [.. World.Find(Panel + "Said")!.AllBelow<Text>().Where(static text => text.Object.ActiveInScene)];
        Assert.EndsWith(" : I go <\u200Bb>left", Assert.Single(shown).Content);

        Hear(players[0].PlayerID, "2:" + string.Concat(Enumerable.Repeat("We wait ", 8)));
        Text line = World.Find(Panel + "Said")!.AllBelow<Text>().Single(static text => text.Content.EndsWith("We wait "));
        var plate = ((RectPlacement)line.Placement.Parent!).Rect;
        Assert.Equal(2, line.LineCount);
        Assert.True(line.Extent.Width < plate.Width && line.Extent.Height < plate.Height, $"{line.Extent} in {plate}");

        // A call to gather disappears by itself, but not a later line in its place.
        Hear(players[0].PlayerID, "3:20");
        Wait(3);
        for (int i = 0; i < 4; i++) Hear(players[0].PlayerID, "2:We wait");
        Wait(2);
        Assert.Equal(4, Lines());
        // Old lines do not come back with a new one.
        Wait(11);
        Hear(players[0].PlayerID, "2:We go");
        Assert.Equal(1, Lines());
        // Nor does the sign of the call stay on the small map.
        Assert.All(World.All<CharacterIndicator>(), static hero => Assert.False(hero.msgEffect!.Active));

        bool IsAboveBag() => arena.Hud!.Root_QuickChat!.Placement.Index > arena.Hud.RootBag!.Placement.Index;

        static int Lines() => World.All<QuickMsgCtrl>().Count(static line => line.Object.ActiveInScene);

        string[] Said() => [.. server.Wishes<chat_message_tos>(OpCode.REQ_CHAT_MESSAGE_TOS).Select(static wish => wish.message)];

        void Wait(int seconds) => arena.Run.Frames(seconds * 10, 0.1f);

        static void Hear(long player, string text) => MessageManager.DispatchMessage(MessageLocal.CHAT_MESSAGE,
            new chat_message_toc { channel = 3, message = text, player = new pb_player_snapshot { player_id = player, name = "" } });
    }
}
