using System;
using System.Collections.Generic;

namespace Engine.Content;

/// <summary>
/// Loads scenes. Scenes requested during a frame are loaded at the start of the next one, in order, each completely before the
/// next begins.
/// </summary>
public static class SceneChange
{
    static readonly List<(string Scene, bool Add)> asked = new();

    /// <summary>Raised with the scene's name once its objects have been created, before their first frame.</summary>
    public static event Action<string>? Loaded;

    /// <summary>Name of the scene that last replaced all others; empty before the first one.</summary>
    public static string Active { get; private set; } = "";

    /// <summary>Requests a scene, which replaces all others or, with <paramref name="add"/>, joins them.</summary>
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
        // All objects of the scene are complete, with their data, before the first hook runs.
        foreach (var root in tree.MakeScene()) root.Object.Wake();
        Loaded.CallSafely(scene);
    }

    /// <summary>Returns null for a scene that is missing or cannot be read; the current scenes stay then.</summary>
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

    /// <summary>Finds the file of a scene. An open bundle takes precedence over the content folder.</summary>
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
