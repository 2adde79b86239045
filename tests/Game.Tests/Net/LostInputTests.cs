using System;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Input;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Net;

/// <summary>A player in a match on a server, whose line is slow, or loses or delays the release of a key.</summary>
public sealed class LostInputTests : IDisposable
{
    const int Shade = 26, Weapon = 1, Skill = 2, Hide = 3, WayBack = 2604;

    readonly MemoryLine line = new() { Delay = 0.03 };
    readonly RelayedBattle battle;
    readonly Headless run;
    float sinceFrame;

    public LostInputTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        battle = new RelayedBattle([line.Server]);
    }

    static Character Hero => BattleEngine.Current!.GetFocusedCharacter()!;

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void TheHeroDoesNotGoOnWithWhatThePlayerHasEnded()
    {
        Begin(map: 1);
        run.Keep(Key.D);
        Until(static () => Hero.MoveComp.IsWalking);
        Break(() => run.Keep());
        Until(static () => !Hero.MoveComp.IsWalking);

        run.Keep(Key.Q);
        Until(static () => IsHeld(Skill));
        Break(() => run.Keep());
        Until(static () => Hero.GetSkillBySlot(Skill)!.Ammo!.CurAmmo == VFixedPoint.Zero);
        Assert.False(IsHeld(Skill));

        run.Press(MouseButton.Left);
        Until(static () => IsHeld(Weapon));
        Break(() => run.Release(MouseButton.Left));
        Until(static () => !IsHeld(Weapon));
    }

    /// <summary>The skill breaks off the shots. With them the match forgets what is held, but it goes on aiming the skill.</summary>
    [Fact]
    public void ASkillThatWasPressedWhileTheWeaponFiresIsNotAimedForEver()
    {
        Begin(map: 1);
        NetManager.Instance.UdpPing = 60;
        run.Press(MouseButton.Left);
        Until(static () => Hero.CurrentSkill?.Slot == Weapon);
        run.Keep(Key.Q);
        Until(static () => Hero.CurrentSkill?.Slot == Skill);
        // Otherwise the weapon would fire on and break off the aim.
        run.Release(MouseButton.Left);
        Break(() => run.Keep());
        Until(static () => Hero.GetSkillBySlot(Skill)!.Ammo!.CurAmmo == VFixedPoint.Zero);
    }

    /// <summary>After this skill, the same key leads the hero back. A second release would do so at once.</summary>
    [Fact]
    public void AReleaseThatIsOnlyLateIsNotRepeated()
    {
        Begin(map: 1);
        line.Delay = 0.25;
        NetManager.Instance.UdpPing = 500;
        run.Keep(Key.E);
        Until(static () => IsHeld(Hide));
        run.Keep();
        Until(static () => Hero.GetSkillBySlot(Hide)!.SkillID == WayBack);
        for (int i = 0; i < 100; i++) Step();
        Assert.Equal(WayBack, Hero.GetSkillBySlot(Hide)!.SkillID);
    }

    /// <summary>The match hears the first press after more than a quarter of a second. Each press on the button begins or ends a hold of the switch.</summary>
    [Fact]
    public void ASwitchThatIsPressedAgainBeforeAnythingHappensObeysTheFirstPress()
    {
        Begin(map: 16);
        PlayerControllableArea area = World.All<PlayerControllableArea>().First();
        Hero.SetPosition(new VInt3(area.Position));
        Until(() => area.CharacterList.Contains(Hero));
        line.Delay = 0.3;
        NetManager.Instance.UdpPing = 600;
        Button key = World.All<HUDAreaTriggerCD>().First(static key => key.Object.ActiveInScene).Object.Below<Button>()!;
        foreach (bool holds in new[] { true, false })
        {
            for (int i = 0; i < 2; i++)
            {
                key.OnClick.Call();
                for (int step = 0; step < 15; step++) Step();
            }
            Until(() => Hero.IsOccupyingTrigger == holds);
            for (int step = 0; step < 60; step++) Step();
            Assert.Equal(holds, Hero.IsOccupyingTrigger);
        }
    }

    void Begin(int map)
    {
        TableContent.Current = new TableContent(ContentFolder.Path);
        StartEntrance.OpenWithoutSignIn(() => run.Frames());
        DrivenMatch.SignIn();
        NetManager.Instance.udp = new RoughLineTests.Connection(line.Client);
        new ProcGame().RegistMsg();
        start_battle_toc announced = DrivenMatch.Announcement();
        announced.@params.map_id = map;
        announced.@params.player_list[0].character_id = Shade;
        byte[] start = ProtoUtil.SerializeProto(announced);
        using MsgObject message = MsgObject.Create(OpCode.REP_START_BATTLE_TOC, start, 0, start.Length);
        Lockstep.Instance.CreateNetBattle(message);
        Until(static () => BattleEngine.Current is { Ticks: > 0 } && !DravUIManager.Instance.IsLoading, 20);
        run.Point(640, 400);
    }

    static bool IsHeld(int slot) => Hero.SkillComp.GetInputType(slot) != (int)InputType.Up;

    void Break(Action release)
    {
        line.IsCut = true;
        release();
        for (int i = 0; i < 10; i++) Step();
        line.IsCut = false;
    }

    void Until(Func<bool> isSo, float most = 2)
    {
        for (float passed = 0; !isSo(); passed += MemoryLine.Pass)
        {
            Assert.True(passed < most);
            Step();
        }
    }

    void Step()
    {
        line.Step();
        battle.Receive();
        sinceFrame += MemoryLine.Pass;
        if (sinceFrame >= 0.066f)
        {
            sinceFrame -= 0.066f;
            battle.MakeFrame();
        }
        run.Frames(1, MemoryLine.Pass);
    }
}
