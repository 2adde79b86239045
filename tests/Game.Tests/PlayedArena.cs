using System;
using System.Collections.Generic;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Game.Tests.Content;

namespace Game.Tests;

/// <summary>
/// Runs the whole client without a window and opens a match as "./play" does, for tests that play it by finger and keys.
/// <code>
/// using var arena = new PlayedArena();
/// arena.Pull(PlayedArena.Move, 0, 60);
/// arena.Run.Frames(30);
/// arena.Run.Release();
/// </code>
/// </summary>
public sealed class PlayedArena : IDisposable
{
    const string Sticks = "Root-UI/Canvas-MainUI/Joysticks/Canvas-Joysticks/";

    public const string Move = Sticks + "Move", Weapon = Sticks + "Weapon/Area",
        Skill1 = Sticks + "Skill 1", Skill2 = Sticks + "Skill 2", Ultimate = Sticks + "Ultimate", Cancel = Sticks + "Cancel";

    /// <param name="battles">Number of matches that the player has played before. New players are told more than others.</param>
    public PlayedArena(int hero = 1, int map = 15, int width = 1334, int height = 750, int battles = 0)
    {
        StaticState.Reset();
        Run = Headless.Start(ContentFolder.Path, width, height);
        TableContent.Current = new TableContent(ContentFolder.Path);
        StartEntrance.OpenWithoutSignIn(() => Run.Frames());
        DravNetworkManager.Instance.BattleCount = battles;
        ProcessDebugLevel.Play(map, hero);
        for (int i = 0; i < 100 && (Hud?.Joysticks is null || DravUIManager.Instance.IsLoading); i++) Run.Frames();
        Run.Frames(3);
        MessageManager.RegistMessage(MessageLocal.DispatchLocalOp, message => Told.Add(PlayerOper.Clone((PlayerOper)message.GetParam(0)!)));
    }

    public Headless Run { get; }

    /// <summary>Copies of all operations that the match has received from the HUD.</summary>
    public List<PlayerOper> Told { get; } = [];

    public MainUI? Hud => DravUIManager.Instance.m_BattleMainUI.Live();
    public BattleEngine Engine => BattleEngine.Current!;
    public Character Hero => Engine.GetFocusedCharacter()!;

    /// <summary>Puts the finger on the middle of a stick.</summary>
    public Vec2 Press(string stick)
    {
        Vec2 at = Run.PlaceOf(stick);
        Run.Press(at.X, at.Y);
        return at;
    }

    /// <summary>Puts the finger on the middle of a stick and moves it by so many pixels to the right and up.</summary>
    public void Pull(string stick, float right, float up)
    {
        Vec2 at = Press(stick);
        Run.Drag(at.X + right, at.Y + up, frames: 3);
    }

    public void Dispose()
    {
        StaticState.Reset();
        Run.Dispose();
    }
}
