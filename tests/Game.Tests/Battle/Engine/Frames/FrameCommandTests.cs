using System;
using System.Collections.Generic;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle;

public sealed class FrameCommandTests : IDisposable
{
    readonly Match match = new Match().Add(hero: 4, camp: 1).Add(hero: 19, camp: 1);
    readonly List<string> told = [];

    public void Dispose() => match.Dispose();

    /// <summary>Player 0 is the player of this client.</summary>
    [Theory]
    [InlineData(LevelType.Normal, 0, "exit")]
    [InlineData(LevelType.Normal, 1, "verify 101")]
    [InlineData(LevelType.Replay, 1, "")]
    public void APlayerWhoLeavesIsMarkedAndTheMatchIsVerified(LevelType type, int player, string expected)
    {
        match.Setup.Type = type;
        match.Start();
        MessageManager.RegistMessage(MessageLocal.RequestExitBattle, _ => told.Add("exit"));
        BattleEvents.BattleCrowdVerify.Register(id => told.Add("verify " + id));
        match.Command(player, FrameOpCode.AbortBattle);
        match.Step();
        Assert.Equal(expected, string.Join(',', told));
        Assert.Equal(expected != "", match.Engine.GetPlayerInfo(player)!.IsAbort);
    }

    /// <summary>A team-mate who still stands, or is far away, cannot be revived.</summary>
    [Fact]
    public void AFallenTeamMateIsNamed()
    {
        match.Setup.Mode = LevelMode.Survival;
        match.Start();
        BattleEvents.StartRevieTeamPlayer.Register((helper, fallen) => told.Add($"{helper.PlayerIndex} revives {fallen.PlayerIndex}"));
        match.Command(0, FrameCommands.ReviveTeamPlayer(1));
        match.Step();
        Heroes.Of(match, 1).Die(null, null, Character.DieType.normal);
        match.Command(0, FrameCommands.ReviveTeamPlayer(1 << 24));
        match.Command(0, FrameCommands.SwitchCharacter(1, PlayerType.AI));
        VInt3 place = Heroes.Of(match, 1).Position;
        Heroes.Of(match, 1).SetPosition(place + new VInt3(new Vec3(20, 0, 0)));
        match.Command(0, FrameCommands.ReviveTeamPlayer(1));
        match.Step();
        Assert.Empty(told);
        Heroes.Of(match, 1).SetPosition(place);
        match.Command(0, FrameCommands.ReviveTeamPlayer(1));
        match.Step();
        Assert.Equal(["0 revives 1"], told);
    }

    /// <summary>A modified client could otherwise take all energy of the map without a step.</summary>
    [Fact]
    public void AnItemOutOfReachIsNotTaken()
    {
        match.Start();
        Item energy = match.Engine.ItemMgr.CreateItem(eItemID.ScoreBall50, new VInt3(new Vec3(10, 0, 0)))!;
        match.Command(0, FrameCommands.StartPickItem(energy.UniqueId));
        match.Step(10);
        Assert.True(energy.Alive);
    }

    [Fact]
    public void MarksAreSetAndCleared()
    {
        match.Start();
        BattleEvents.SetMapMark.Register(hero => told.Add("mark of " + hero.PlayerIndex));
        match.Command(1, FrameCommands.SetMapMark(new Vec3(10, 0, 0)));
        match.Command(1, FrameCommands.ClearMapMark());
        match.Step();
        Assert.Equal(["mark of 1", "mark of 1"], told);
        Assert.NotNull(match.Engine.GetPlayerCharacter(1)!.Info.MapMark);
        Assert.Null(match.Engine.GetPlayerCharacter(0)!.Info.MapMark);
    }

    /// <summary>Other clients and recorded matches read the bytes of frame commands.</summary>
    [Fact]
    public void CommandsTravelInTheirForm()
    {
        Assert.Equal("05 03EA030000000000", Bytes(FrameCommands.SelectTalentBuff(3, 1002)));
        Assert.Equal("0B 01020000", Bytes(FrameCommands.ReviveTeamPlayer(513)));
        Assert.Equal("09 0B02", Bytes(FrameCommands.SetShortcut(11, 2)));
        Assert.Equal("0E 000000013F80000000000000C0000000" + new string('0', 32), Bytes(FrameCommands.SetMapMark(new Vec3(1, 0, -2))));
        Assert.Equal("02 0300", Bytes(FrameCommands.HandOver(3)));

        static string Bytes(OutboundCommand command) => $"{(int)command.Command:X2} {Convert.ToHexString(command.ParamBytes)}";
    }

    /// <summary>A command cut short would fail in the middle of the frame on every client.</summary>
    [Fact]
    public void CommandsTooShortForTheirHandlerAreIgnored()
    {
        match.Start();
        // One of the commands hands the hero to the computer. Its AI level does not exist, and the bare map has no paths for computer heroes.
        match.Run.Expect("AILevel: 0");
        match.Run.Expect("找策划配置占点地图的寻路点!");
        foreach (FrameOpCode code in Enum.GetValues<FrameOpCode>())
            for (int length = 0; length < 8; length++) match.Command(0, code, new byte[length]);
        match.Command(1, (FrameOpCode)200, 1);
        match.Step();
        Assert.Equal(1, match.Engine.Ticks);
    }
}
