using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine.Platform;

namespace DravGame.Framework;

public enum ELoadTaskState { NONE, LOADING, SUCCESS, FAILED }

/// <summary>Why an update has failed. Each value is the number of the text that the player reads.</summary>
public enum UpdateTrouble { None, NoAnswer = 10010, Unusable = 10013, NotSaved = 10014 }

public delegate void OnLoadFinish(bool success, string name);

/// <summary>Downloads files in parallel, and calls back when all have arrived or failed.</summary>
public sealed class LoadModule : Singleton<LoadModule>
{
    readonly List<LoadTask> webTasks = [];
    OnLoadFinish? loadFinishNotify;
    int curIndex;

    public bool isLoading { get; private set; }

    /// <summary>The worst failure in the last batch of downloads.</summary>
    public UpdateTrouble trouble { get; private set; }

    public int webTasksCount => webTasks.Count;

    /// <summary>Progress of all downloads together, from 0 to 1.</summary>
    public float progress => isLoading && webTasks.Count > 0 ? MathF.Min(webTasks.Average(task => task.progress), 1) : 1;

    /// <param name="version">Ignored; kept for scripts.</param>
    public void AddTask(string name, string path, EResType type, ELoadTaskType loadType, int version) =>
        AddTask(new AssetData { name = name, path = path, type = type, loadType = loadType });

    public void AddTask(AssetData? data)
    {
        if (data is null) return;
        if (isLoading)
        {
            MDebug.LogError("can`t add task then LoadManager is loading");
            return;
        }
        if (webTasks.Exists(task => task.name == data.name)) MDebug.LogWarning("Already an same name task in Web Tasks");
        if (data.loadType == ELoadTaskType.WEB) webTasks.Add(new LoadTask(data, OnEnded));
    }

    public void StartLoadTasks(OnLoadFinish onLoadFinish)
    {
        (isLoading, curIndex, loadFinishNotify) = (true, 0, onLoadFinish);
        foreach (LoadTask task in webTasks.ToArray()) task.Start();
    }

    void OnEnded()
    {
        if (++curIndex < webTasks.Count) return;
        trouble = webTasks.Max(static task => task.trouble);
        foreach (LoadTask task in webTasks) task.Unload();
        webTasks.Clear();
        isLoading = false;
        loadFinishNotify?.Invoke(trouble == UpdateTrouble.None, "");
    }
}

/// <summary>Download of one asset file. The file is stored only when it is complete and matches its record.</summary>
public sealed class LoadTask(AssetData data, Action onEnded)
{
    NetLoader? loader;

    public string name => data.name;
    public string path => data.path;
    public EResType type => data.type;
    public ELoadTaskType loadType => data.loadType;
    public ELoadTaskState loadState { get; private set; }
    public UpdateTrouble trouble { get; private set; }
    public float progress { get; private set; }

    public void Start()
    {
        loader = new NetLoader(data.path)
        {
            OnLoaderError = error => OnError(error, UpdateTrouble.NoAnswer),
            OnLoaderProcess = share => progress = share,
            OnLoaderFinish = OnFinish,
        };
        loadState = ELoadTaskState.LOADING;
        loader.Load(false, 0);
    }

    public void Unload() => loader?.WebRequest?.Release();

    void OnError(string error, UpdateTrouble why)
    {
        trouble = why;
        MDebug.LogError($"{error}:load {data.path}");
        loadState = ELoadTaskState.FAILED;
        onEnded();
    }

    void OnFinish(WebRequest request)
    {
        string? place = RM.PlaceIn(RM.DownloadDir, data.name);
        if ((place is null ? "it has no place" : DownloadedFile.WhyRefused(data, request.Bytes)) is { } why)
        {
            OnError(why, UpdateTrouble.Unusable);
            return;
        }
        try
        {
            DownloadedFile.Write(place!, request.Bytes);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            OnError(failure.Message, UpdateTrouble.NotSaved);
            return;
        }
        loadState = ELoadTaskState.SUCCESS;
        progress = 1;
        onEnded();
    }
}
