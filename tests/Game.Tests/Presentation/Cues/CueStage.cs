using System;
using System.Collections.Generic;
using System.Globalization;
using DravGame;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Game.Tests.Battle;

namespace Game.Tests.Presentation.Cues;

/// <summary>
/// A match of two heroes with their models. The first plays cues at the second, who stands 5 units ahead. Watch tells what is
/// seen of a cue, with the seconds at which that changes.
/// <code>Assert.Equal("0:E0@Fire 0.5:over", stage.Watch("Sugar_JumpBomb_Fire01"));</code>
/// </summary>
public sealed class CueStage : IDisposable
{
    public const float Frame = 0.05f;

    public CueStage()
    {
        Match = new Match();
        var camera = new SceneObject("Camera") { Tag = CameraView.MainTag };
        camera.Placement.Position = new Vec3(0, 12, -10);
        camera.Placement.Angles = new Vec3(50, 0, 0);
        camera.Add<CameraView>();
        Match.Add(hero: 1, camp: 1).Add(hero: 4, camp: 2).Start(withScene: true);
        Hero.SetPosition(VInt3.zero);
        Enemy.SetPosition(new VInt3(0, 0, 5));
        Match.Step();
        Run.Frames(40);
    }

    public Match Match { get; }
    public Headless Run => Match.Run;
    public Character Hero => Match.Engine.GetPlayerCharacter(0)!;
    public Character Enemy => Match.Engine.GetPlayerCharacter(1)!;
    public CmtMgr Player { get; } = new();
    public Blackboard Board { get; } = new("Stage");

    public CinematicInfo AtEnemy => new()
    {
        TargetCharacter = Enemy,
        Target = Enemy.Actor!.GetHangPoint(eHangPoint.Impact, 0),
        TargetPos = new Vec3(0, 1, 5),
        TargetDir = Vec3.Forward,
    };

    public void Dispose() => Match.Dispose();

    /// <summary>Plays a cue. Its owner is the hero, unless <c>info</c> names another.</summary>
    public ListedCue Play(string name, CinematicInfo info = default)
    {
        info.Owner ??= Hero;
        info.Blackboard ??= Board;
        return (ListedCue)Player.InternalPlay(1, $"Effects/Cmt_{name}.prefab", 1, true, 0, -VFixedPoint.One, false, info, null)!;
    }

    /// <summary>
    /// Plays a cue and returns which of its pieces are seen from which second on, each with the point on which it hangs.
    /// </summary>
    public string Watch(string name, CinematicInfo info = default, float seconds = 3)
    {
        ListedCue cue = Play(name, info);
        var story = new List<string>();
        string before = "";
        for (int i = 1; i <= seconds / Frame + 1; i++)
        {
            Run.Frames(1, Frame);
            string now = cue.IsInitialized() ? Seen(cue) : "over";
            if (now != before) story.Add(string.Create(CultureInfo.InvariantCulture, $"{MathF.Round((i - 1) * Frame, 2)}:{now}"));
            before = now;
            if (now == "over") break;
        }
        if (cue.IsInitialized()) cue.Release();
        return string.Join(' ', story);
    }

    static string Seen(Cinematic cue)
    {
        var seen = new List<string>();
        for (int i = 0; i < cue.Effects.Length; i++)
            if (cue.Effects[i] is { Active: true } piece)
                seen.Add($"E{i}" + (piece.Placement.Parent == cue.Placement ? "" : "@" + piece.Placement.Parent!.Name));
        return seen.Count == 0 ? "-" : string.Join('+', seen);
    }
}
