using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine.Platform;

namespace DravGame.Framework;

public enum ELoadTaskState { NONE, LOADING, SUCCESS, FAILED }

/// <summary>Why an update does not come about: the number of the text that the player reads.</summary>
public enum UpdateTrouble { None, NoAnswer = 10010, Unusable = 10013, NotSaved = 10014 }

public delegate void OnLoadFinish(bool success, string name);

/// <summary>Downloads files, all at once, and tells when the last one has come or failed.</summary>
public sealed class LoadModule : Singleton<LoadModule>
{
    readonly List<LoadTask> m_webTasks = [];
    OnLoadFinish? _loadFinishNotify;
    int m_curIndex;

    public bool isLoading { get; private set; }

    /// <summary>Of the last batch.</summary>
    public UpdateTrouble trouble { get; private set; }

    public int webTasksCount => m_webTasks.Count;

    /// <summary>0 to 1, of all together.</summary>
    public float progress => isLoading && m_webTasks.Count > 0 ? MathF.Min(m_webTasks.Average(task => task.progress), 1) : 1;

    public void AddTask(AssetData? data)
    {
        if (data is null) return;
        if (isLoading)
        {
            MDebug.LogError("can`t add task then LoadManager is loading");
            return;
        }
        if (m_webTasks.Exists(task => task.name == data.name)) MDebug.LogWarning("Already an same name task in Web Tasks");
        if (data.loadType == ELoadTaskType.WEB) m_webTasks.Add(new LoadTask(data, OnEnded));
    }

    public void StartLoadTasks(OnLoadFinish onLoadFinish)
    {
        (isLoading, m_curIndex, _loadFinishNotify) = (true, 0, onLoadFinish);
        foreach (LoadTask task in m_webTasks.ToArray()) task.Start();
    }

    void OnEnded()
    {
        if (++m_curIndex < m_webTasks.Count) return;
        trouble = m_webTasks.Max(static task => task.trouble);
        foreach (LoadTask task in m_webTasks) task.Unload();
        m_webTasks.Clear();
        isLoading = false;
        _loadFinishNotify?.Invoke(trouble == UpdateTrouble.None, "");
    }
}

/// <summary>One file on its way. It takes its place only when it is whole and what its record says.</summary>
public sealed class LoadTask(AssetData data, Action onEnded)
{
    NetLoader? m_loader;

    public string name => data.name;
    public ELoadTaskState loadState { get; private set; }
    public UpdateTrouble trouble { get; private set; }
    public float progress { get; private set; }

    public void Start()
    {
        m_loader = new NetLoader(data.path)
        {
            OnLoaderError = error => OnError(error, UpdateTrouble.NoAnswer),
            OnLoaderProcess = share => progress = share,
            OnLoaderFinish = OnFinish,
        };
        loadState = ELoadTaskState.LOADING;
        m_loader.Load();
    }

    public void Unload() => m_loader?.WebRequest?.Release();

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
