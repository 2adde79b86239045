using System;
using System.Collections.Generic;
using Engine.Platform;

namespace DravGame.Framework;

/// <summary>A download that is checked once per frame.</summary>
public sealed class NetLoader(string? url)
{
    public Action<WebRequest>? OnLoaderFinish;
    public Action<float>? OnLoaderProcess;
    public Action<string>? OnLoaderError;

    public WebRequest? WebRequest { get; private set; }
    public bool isDone { get; private set; }
    public bool error { get; private set; }
    public float progress => WebRequest?.Progress ?? 0;

    /// <summary>Returns the component that updates all downloads.</summary>
    public static NetLoaderRunner GetNetLoaderRunner() => NetLoaderRunner.Instance;
    public static void SetNetLoaderRunner(NetLoaderRunner runner) => NetLoaderRunner.Instance = runner;

    /// <summary>Starts the download. Both parameters are ignored.</summary>
    public void Load(bool useCache, int version)
    {
        if (string.IsNullOrEmpty(url))
        {
            MDebug.LogError("NetLoader error: url is null");
            Fail("there is no address");
            return;
        }
        if (WebRequest is not null)
        {
            MDebug.LogError("NetLoader error: www is existing");
            return;
        }
        WebRequest = new WebRequest(url);
        NetLoaderRunner.Instance.Add(this);
    }

    public void Update()
    {
        OnLoaderProcess?.Invoke(progress);
        if (WebRequest is not { Done: true } request) return;
        if (request.Error is { } why)
        {
            Fail(why);
            return;
        }
        isDone = true;
        OnLoaderFinish?.Invoke(request);
    }

    void Fail(string why)
    {
        isDone = error = true;
        OnLoaderError?.Invoke(why);
    }
}

/// <summary>Component that updates all downloads, for the whole run.</summary>
public sealed class NetLoaderRunner : SceneComponent
{
    static NetLoaderRunner? instance;

    readonly List<NetLoader> list = [];

    static NetLoaderRunner() => StaticState.OnReset(static () => instance = null);

    public static NetLoaderRunner Instance
    {
        get => instance.Live() ?? (instance = new SceneObject(nameof(NetLoaderRunner)) { KeptAcrossScenes = true }.Add<NetLoaderRunner>());
        internal set => instance = value;
    }

    public void Add(NetLoader loader) => list.Add(loader);

    public override void OnFrame()
    {
        // A callback may start another download, which is first updated in the next frame.
        for (int i = 0, count = list.Count; i < count; i++) if (!list[i].isDone) list[i].Update();
        list.RemoveAll(static loader => loader.isDone);
    }
}

/// <summary>A web request for scripts. The client itself does not use it.</summary>
public sealed class WWWRequest
{
    public WebRequest? www;
    public bool LocalWWW;
}
