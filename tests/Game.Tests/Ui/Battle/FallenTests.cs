using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class FallenTests
{
    [Fact]
    public void TheFallenReadWhenTheyComeBackAndOneOfTheWeightiestTips()
    {
        using var arena = new PlayedArena();
        arena.Run.Expect("Find ID Error");
        TableGameTips Tip(int id, int weight, int kind = 3, int killer = 0) =>
            new() { ID = id, TipsStringID = id, Weight = weight, Type = [kind], Killed = [killer] };
        TableGameTipsScriptable.Use(Tip(601, 5), Tip(602, 5), Tip(603, 3), Tip(604, 9, kind: 2), Tip(605, 9, killer: 77));
        LonePanel stage = LonePanel.Show("RevivePanel");
        arena.Run.Frames(2);
        var panel = stage.Panel!;
        Assert.True(panel.Active);
        string Say(string part) => panel.Placement.Find("Plate/" + part)!.Object.Get<Text>()!.Content;
        Assert.Equal(("00:04", arena.Engine.GetPlayerCharacter(1)!.CharacterName), (Say("Time"), Say("Killer/Name")));
        Assert.Contains(Say("Tip/Text"),
            new[] { 601, 602 }.Select(id => StringMgr.GetStrByID(eStringTypeEnum.Tips, id)));
        Assert.False(panel.Placement.Find("Now")!.Object.Active);
        for (int i = 0; i < 200 && !arena.Hero.Alive; i++) arena.Run.Frames();
        Assert.False(panel.Active);
        arena.Hero.Die(arena.Engine.CharacterMgr.Spawn(10012, 0, CharacterType.Monster, VInt3.zero, VInt3.forward, false), null, Character.DieType.normal);
        Assert.Equal("Weevil", Say("Killer/Name"));
    }

    [Fact]
    public void AHeroInAnEnemyCampIsWarned()
    {
        using var arena = new PlayedArena(map: 1);
        HealArea camp = World.Find("Map")!.AllBelow<HealArea>().Single(camp => camp.Camp != arena.Hero.Camp);
        arena.Hero.SetPosition(new VInt3(camp.Position));
        arena.Run.Frames(3);
        Assert.Equal("Their camp hurts you!", Assert.Single(World.All<AddBuffUI>(), static text => text.Object.ActiveInScene).Text);
    }

    [Fact]
    public void NamesOfTheFallenWaitForAFreeLine()
    {
        using var arena = new PlayedArena();
        LonePanel stage = LonePanel.Show("Panel_CharDieNotice");
        arena.Run.Frames(2);
        var lines = stage.Panel!.Get<UICharDieNotice>()!;
        string Shown() => string.Join(", ", lines.ItemRoot.Children.Where(line => line.Object.Active)
            .Select(line => string.Join(" > ", line.Object.AllBelow<Text>().Where(text => text.Object.ActiveInScene).Select(text => text.Content))));
        Assert.Equal("Hector > Noor", Shown());
        stage.Play();
        stage.Play();
        stage.Play();
        stage.Play();
        string hero = arena.Hero.CharacterName;
        Assert.Matches($"^Hector > Noor, Tilda, .+ > {hero}, Hector > Noor$", Shown());
        stage.Object.Destroy();
        arena.Run.Frames(90);
        Assert.Equal("Tilda", Shown());
    }

    /// <summary>Player 1 is nearest but stands. Player 3 has fallen 2 units away, players 2 and 4 farther away.</summary>
    [Fact]
    public void TheNearestFallenFriendIsHelpedUp()
    {
        using var match = new Match().Add(1, 1).Add(4, 1).Add(19, 1).Add(4, 1).Add(1, 1).Add(1, 2);
        match.Setup.Mode = LevelMode.Survival;
        match.Setup.OnlyOnePlayerPerCamp = false;
        match.Start();
        Lockstep.Instance.IsOffline = true;
        OutboundCommand? ordered = null;
        MessageManager.RegistMessage(MessageLocal.DispatchLocalOp, message => ordered = ((PlayerOper)message.GetParam(0)!).OutboundCommand);
        var canvas = new SceneObject("Screen", new RectPlacement());
        canvas.Add<Canvas>();
        var panel = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/ReviveTeamPlayerPanel")!, canvas.Placement).Get<ReviveTeamPlayerPanel>()!;
        Button key = panel.ReviveButton;
        Heroes.Of(match, 0).SetPosition(VInt3.zero);
        foreach (var (player, distance) in new[] { (1, 1f), (2, 3f), (3, 2f), (4, 4f) })
        {
            Character friend = Heroes.Of(match, player);
            friend.SetPosition(new VInt3(new Vec3(distance, 0, 0)));
            if (player > 1) friend.TakeDamage(new Damage { Caster = Heroes.Of(match, 5), Amount = VFixedPoint.Create(99999) });
        }
        match.Run.Frames();
        Assert.True(key.Object.Active);
        // It covers the key that tells the team how the player is.
        var line = (RectPlacement)Store.Load<SceneObject>("Prefabs/UI/AutoChatPanel")!.Placement.Find("Say")!;
        var cover = (RectPlacement)key.Placement;
        Assert.Equal((line.OffsetMin, line.OffsetMax), (cover.OffsetMin, cover.OffsetMax));
        Text news = panel.Placement.Find("News/Text")!.Object.Get<Text>()!;
        Assert.EndsWith("is down. Help up: 30 s", news.Content);
        match.Engine.MyPlayerIndex = 3;
        match.Run.Frames();
        Assert.StartsWith("You are down.", news.Content);
        match.Engine.MyPlayerIndex = 0;
        match.Run.Frames();
        const string Key = "Screen/ReviveTeamPlayerPanel/Key";
        match.Run.Tap(Key);
        Assert.Equal(FrameCommands.ReviveTeamPlayer(3).ParamBytes, ordered!.ParamBytes);

        match.Command(0, ordered);
        match.Step(2);
        match.Run.Frames();
        // The second half of a double click does not stop the help.
        match.Run.Tap(Key);
        Assert.Equal(FrameOpCode.ReviveTeamPlayer, ordered.Command);
        match.Run.Frames(10);
        match.Run.Tap(Key);
        Assert.Equal(FrameOpCode.StopReviveTeamPlayer, ordered.Command);
    }
}
