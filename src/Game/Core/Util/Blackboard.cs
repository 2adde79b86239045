using System;
using System.Collections.Generic;

namespace DravGame;

public enum BlackboardUpdateType { Add, Remove, Modify }

/// <summary>
/// Values by name, which outlive the cue or skill that left them. A value asked for as another type than it was
/// stored as fails.
/// </summary>
public sealed class Blackboard(string _sName)
{
    public static readonly Blackboard GlobalBlackboard = new("Global");
    public static readonly List<Blackboard> AllBlackboard = [];

    readonly Dictionary<string, object?> store = [];

    public string Name { get; } = _sName;
    public bool HaveDatas => store.Count > 0;

    public event Action<Blackboard, BlackboardUpdateType>? UpdateEvent;

    public static Blackboard Create(string _sName) => new(_sName);
    public static void ClearAllBlackboard() => AllBlackboard.Clear();

    public Dictionary<string, object?> GetDatas() => store;

    public void SetData(string _sName, object? _kData)
    {
        bool isNew = !store.ContainsKey(_sName);
        store[_sName] = _kData;
        UpdateEvent?.Invoke(this, isNew ? BlackboardUpdateType.Add : BlackboardUpdateType.Modify);
    }

    public T? GetData<T>(string _sName) => store.TryGetValue(_sName, out object? data) ? (T?)data : default;
    public T? GetData<T>(string _sName, T? defaultValue) => store.TryGetValue(_sName, out object? data) ? (T?)data : defaultValue;

    public object? RemoveData(string _sName)
    {
        if (store.Remove(_sName, out object? removed)) UpdateEvent?.Invoke(this, BlackboardUpdateType.Remove);
        return removed;
    }

    /// <summary>For a value that was changed in place.</summary>
    public void UpdateData(string _sName)
    {
        if (store.ContainsKey(_sName)) UpdateEvent?.Invoke(this, BlackboardUpdateType.Modify);
    }

    public void Clear() => store.Clear();
}
