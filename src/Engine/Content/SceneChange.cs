using System;
using System.Collections.Generic;

namespace Engine.Content;

/// <summary>
/// Changes of the scene. What is asked for during a frame comes at the start of the next one, in order, each
/// complete before the next begins.
/// </summary>
public static class SceneChange
{
    static readonly List<(string Scene, bool Add)> asked = new();

    /// <summary>Called once the objects of that scene have been created, before their first frame.</summary>
    public static event Action<string>? Loaded;

    /// <summary>The scene that last replaced all others.</summary>
    public static string Active { get; private set; } = "";

    /// <summary>Replaces all scenes, or adds to them.</summary>
    public static void Request(string scene, bool add = false) => asked.Add((scene, add));

    internal static void Reset()
    {
        asked.Clear();
        Loaded = null;
        Active = "";
    }

    internal static void LoadAsked()
    {
        int count = asked.Count;
        for (int i = 0; i < count; i++) Load(asked[i].Scene, asked[i].Add);
        asked.RemoveRange(0, count);
    }

    static void Load(string scene, bool add)
    {
        if (Read(scene) is not { } tree) return;
        if (!add)
        {
            DestroyOld();
            Active = scene;
        }
        // The whole tree stands, with all its data, before the first hook runs.
        foreach (var root in tree.MakeScene()) root.Object.Wake();
        Loaded.CallSafely(scene);
    }

    /// <summary>Null for a scene that cannot be read: the current scenes stay then.</summary>
    static TreeReader? Read(string scene)
    {
        if (Find(scene) is not { } file)
        {
            Log.Error($"There is no scene {scene}");
            return null;
        }
        try
        {
            return new TreeReader(file, isScene: true);
        }
        catch (Exception failure)
        {
            Log.Error($"{file.Path}: {failure.Message}");
            return null;
        }
    }

    /// <summary>One that a bundle brings goes before the one that ships.</summary>
    static ContentFile? Find(string scene)
    {
        string path = "scenes/" + scene;
        foreach (var bundle in Bundle.AllOpen)
            if (bundle.Find(path) is { } bundled) return bundled;
        return Store.Files.Find(path);
    }

    static void DestroyOld()
    {
        foreach (var root in World.Roots.ToArray())
            if (!root.Object.KeptAcrossScenes) root.Object.DestroyNow();
    }
}
