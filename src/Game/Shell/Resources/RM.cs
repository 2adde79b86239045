using System;

namespace DravGame.Framework;

/// <summary>Every asset that the client loads by name comes through here.</summary>
public sealed class RM : Singleton<RM>
{
    /// <summary>From the cache, else from the built-in store; absent when neither has it.</summary>
    public T? GetResource<T>(string name, bool nameAsPath) where T : class =>
        ResManager.Instance.GetResource<T>(name);

    public object? GetResource(string name, bool nameAsPath) => GetResource<object>(name, nameAsPath);

    /// <summary>Before the last point.</summary>
    public static string RemoveExt(string _path) => _path.LastIndexOf('.') is var end and >= 0 ? _path[..end] : _path;

    /// <summary>After the last slash.</summary>
    public static string GetFileName(string _path) => _path[(_path.LastIndexOf('/') + 1)..];
}
