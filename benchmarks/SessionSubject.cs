using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Threading;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Input;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Kessbar;

namespace Benchmarks;

/// <summary>
/// Measures an evening of play without the drawing: the entrance, every screen of the lobby, and ten matches of all modes, which the
/// computer plays to their end. What players notice are single long frames, and memory that grows.
/// </summary>
sealed class SessionSubject : IDisposable
{
    const string Enter = "GuiCamera/Entrance/Entrance_Canvas/Enter", Home = "IntroUIPanel", Fallen = "SurvivalDeathTeachingPanel/On";
    const float FrameTime = 1 / 60f, LongestMatch = 600;

    static readonly string[] screens =
        ["HeroOverview", "Genius", "Lesson", "Bag", "Mall", "Mail", "Friend", "Rank", "Task", "Achievement", "History", "ChatSys", "Profile", "Setting"];
    static readonly int[] maps = [1, 3, 7, 4, 5, 6, 17, 8, 2, 1];

    readonly string folder = Directory.CreateTempSubdirectory("session").FullName;
    readonly Headless run = Headless.Start(Desktop.Program.ContentFolder, 1280, 720);
    readonly LocalServers servers;

    /// <summary>The versions of the textures that a window would have uploaded by now.</summary>
    readonly ConditionalWeakTable<Texture, StrongBox<int>> uploaded = [];

    /// <summary>Milliseconds of the longest frame in the current part of the evening, such as one match.</summary>
    double dearest;

    /// <summary>Milliseconds of the longest frame since the start screen, without those in which something was loaded.</summary>
    double dearestInPlay;

    [Subject("session")]
    static void Measure(Bench bench)
    {
        using var session = new SessionSubject();
        double heap = session.Play();
        bench.Print("session.dearest", session.dearestInPlay, "ms");
        bench.Print("session.heap", heap, "MB");
    }

    SessionSubject()
    {
        run.Expect("");
        TableContent.Current = new TableContent(Desktop.Program.ContentFolder);
        // A player without any progress would be led into the tutorial.
        var player = new { Name = "Ada", Stage = LessonDesk.Learned + 100 };
        File.WriteAllText(Path.Combine(folder, "players.json"), JsonSerializer.Serialize(new Dictionary<int, object> { [1] = player }));
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            LocalWindow.Port = ((IPEndPoint)free.LocalEndpoint).Port;
        }
        servers = new LocalServers(LocalWindow.Port, folder);
        AppConst.SocketIP = $"127.0.0.1:{LocalWindow.Port}";
        SceneChange.Request("Update");
    }

    public void Dispose()
    {
        run.Dispose();
        servers.Dispose();
        LocalWindow.Port = AssetsMgtConst.GamePort;
        Directory.Delete(folder, true);
    }

    /// <returns>Megabytes in use after the last match.</returns>
    double Play()
    {
        Until(static () => World.Find(Enter) is not null);
        Frames(60);
        PrintStep("start");
        dearestInPlay = 0;
        run.Tap(Enter);
        Until(IsAtHome);
        Frames(60);
        PrintStep("lobby");
        foreach (string screen in screens)
        {
            DravUIManager.Instance.OpenPanel(screen);
            Frames(30);
            run.Hit(Key.Back);
            Frames(30);
            PrintStep(screen);
        }
        double heap = 0;
        for (int i = 0; i < maps.Length; i++)
        {
            PlayMatch(maps[i], hero: i + 1);
            heap = PrintStep($"match {i + 1} on map {maps[i]}");
        }
        return heap;
    }

    void PlayMatch(int map, int hero)
    {
        ProcessDebugLevel.Play(map, hero);
        Until(static () => BattleEngine.Current?.State == BattleEngine.EState.Running && !DravUIManager.Instance.IsLoading);
        BattleEngine match = BattleEngine.Current!;
        MainUI.SendOutboundFrame(FrameCommands.HandOver(ComputerLevels.Equal), match.MyPlayerIndex);
        Until(() =>
        {
            // In a survival match, a fallen player may leave before the others.
            if (World.Find(Fallen) is not null) run.Tap(Fallen);
            return BattleEngine.Current != match;
        });
        Frames(300);
        while (!IsAtHome())
        {
            run.Hit(Key.Back);
            Frames(60);
        }
    }

    static bool IsAtHome() => DravUIManager.Instance.IExistPanel(Home) && !DravUIManager.Instance.IsLoading;

    double PrintStep(string step)
    {
        run.Sounds.Clear();
        run.Log.Clear();
        double heap = GC.GetTotalMemory(true) / 1e6;
        Console.WriteLine($"{step}: longest frame {dearest:0} ms, {heap:0} MB, {World.All<SceneComponent>().Count} components");
        dearest = 0;
        return heap;
    }

    void Until(Func<bool> holds)
    {
        for (float passed = 0; !holds(); passed += FrameTime)
        {
            if (passed > LongestMatch) throw new TimeoutException(run.Picture.ToText());
            Frames(1);
        }
    }

    void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            bool isLoading = DravUIManager.Instance.IsLoading;
            long start = Stopwatch.GetTimestamp();
            run.Frames(1, FrameTime);
            TakeTextures();
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            dearest = Math.Max(dearest, taken);
            if (!isLoading && !DravUIManager.Instance.IsLoading) dearestInPlay = Math.Max(dearestInPlay, taken);
            servers.Update(FrameTime);
            // Other threads answer the client's requests, and need real time for that.
            if (BattleEngine.Current is null) Thread.Sleep(1);
        }
    }

    /// <summary>Takes new pixels of all textures, as a window does: drawing them is part of the frame.</summary>
    void TakeTextures()
    {
        foreach (var camera in run.Picture.Cameras)
        {
            foreach (var draw in camera.Solids) Take(draw.Material.Texture);
            foreach (var draw in camera.SeeThrough) Take(draw.Mesh?.Material.Texture ?? draw.Quads.Texture);
            foreach (var quads in camera.Overlay) Take(quads.Texture);
        }
    }

    void Take(Texture? texture)
    {
        if (texture is null) return;
        var known = uploaded.GetOrCreateValue(texture);
        if (known.Value == texture.Version) return;
        bool isNew = known.Value == 0;
        known.Value = texture.Version;
        if (texture is Patchwork patchwork) patchwork.TakePatches(isNew, static _ => { });
        else _ = texture.Pixels;
    }
}
