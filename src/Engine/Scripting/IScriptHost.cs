namespace Engine.Scripting;

/// <summary>The scripts as the game sees them. Without a host, or without the function, a call gives null.</summary>
public interface IScriptHost
{
    void Start();
    object?[]? Run(string file);

    /// <param name="name">"module.function"</param>
    object?[]? Call(string name, object?[] args, bool reportMiss = true);

    void Collect();
    void Close();
}
