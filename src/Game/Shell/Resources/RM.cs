using Engine.Content;

namespace DravGame.Framework;

/// <summary>Every asset that the client loads by name comes through here.</summary>
public sealed class RM : Singleton<RM>
{
    /// <summary>From the cache, else from the built-in store; absent when neither has it.</summary>
    /// <param name="nameAsPath">Makes no difference.</param>
    public T? GetResource<T>(string name, bool nameAsPath = false) where T : class =>
        ResManager.Instance.GetResource<T>(name) ?? Store.Load<T>(RemoveExt(name));

    public object? GetResource(string name, bool nameAsPath = false) => GetResource<object>(name);

    /// <summary>Before the last point.</summary>
    public static string RemoveExt(string _path) => _path.LastIndexOf('.') is var end and >= 0 ? _path[..end] : _path;

    /// <summary>After the last slash.</summary>
    public static string GetFileName(string _path) => _path[(_path.LastIndexOf('/') + 1)..];
}
