namespace Engine.Scripting;

/// <summary>Runs the game's scripts. A call returns null if there is no such function.</summary>
public interface IScriptHost
{
    void Start();
    object?[]? Run(string file);

    /// <param name="name">Name of the function, as in "module.function".</param>
    object?[]? Call(string name, object?[] args, bool reportMiss = true);

    void Collect();
    void Close();
}
