using System;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Visuals;
using Game.Tests.Battle;

namespace Game.Tests.Presentation;

/// <summary>
/// A match of two heroes of opposite sides, three units apart on a bare floor, with everything that players see of them. The
/// first hero is the player's.
/// </summary>
public sealed class Stage : IDisposable
{
    public const float Frame = 0.0165f;

    public Stage(int hero = 1, int enemy = 4, LevelMode mode = LevelMode.Team)
    {
        Match = new Match().Add(hero, 1).Add(enemy, 2);
        Match.Setup.Mode = mode;
        var camera = new SceneObject("Main Camera") { Tag = CameraView.MainTag };
        camera.Add<CameraView>();
        camera.Placement.Position = new Vec3(0, 15, -13);
        camera.Placement.Angles = new Vec3(50, 0, 0);
        Match.Start(withScene: true);
        Own.SetPosition(VInt3.zero);
        Enemy.SetPosition(new VInt3(3, 0, 0));
        Play(2);
    }

    public Match Match { get; }
    public Character Own => Match.Engine.GetPlayerCharacter(0)!;
    public Character Enemy => Match.Engine.GetPlayerCharacter(1)!;

    public void Dispose() => Match.Dispose();

    /// <summary>Runs frames of the match, each with four rendered frames.</summary>
    public void Play(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Match.Step();
            Show(4);
        }
    }

    public void Show(int frames = 1) => Match.Run.Frames(frames, Frame);

    public static int LayerOf(Character character) => character.Actor!.Object.Below<FigureView>()!.Object.Layer;
}
