using System;
using System.Collections.Generic;

namespace DravGame;

public enum BlackboardUpdateType { Add, Remove, Modify }

/// <summary>
/// Named values that outlive the cue or skill that set them. Reading a value as another type than it was stored with throws.
/// </summary>
public sealed class Blackboard(string name)
{
    public static readonly Blackboard GlobalBlackboard = new("Global");
    public static readonly List<Blackboard> AllBlackboard = [];

    readonly Dictionary<string, object?> store = [];

    public string Name { get; } = name;
    public bool HaveDatas => store.Count > 0;

    public event Action<Blackboard, BlackboardUpdateType>? UpdateEvent;

    public static Blackboard Create(string name) => new(name);
    public static void ClearAllBlackboard() => AllBlackboard.Clear();

    public Dictionary<string, object?> GetDatas() => store;

    public void SetData(string name, object? data)
    {
        bool isNew = !store.ContainsKey(name);
        store[name] = data;
        UpdateEvent?.Invoke(this, isNew ? BlackboardUpdateType.Add : BlackboardUpdateType.Modify);
    }

    public T? GetData<T>(string name) => store.TryGetValue(name, out object? data) ? (T?)data : default;
    public T? GetData<T>(string name, T? defaultValue) => store.TryGetValue(name, out object? data) ? (T?)data : defaultValue;

    public object? RemoveData(string name)
    {
        if (store.Remove(name, out object? removed)) UpdateEvent?.Invoke(this, BlackboardUpdateType.Remove);
        return removed;
    }

    /// <summary>Raises the update event for a value that was changed in place.</summary>
    public void UpdateData(string name)
    {
        if (store.ContainsKey(name)) UpdateEvent?.Invoke(this, BlackboardUpdateType.Modify);
    }

    public void Clear() => store.Clear();
}
