namespace DravGame;

/// <summary>One thing that the client is at: a step from its start to the lobby, or a state of the game.</summary>
public abstract class Proc(E_ProcType type)
{
    public E_ProcType Type => type;

    /// <summary>Once a rendered frame.</summary>
    public virtual void Process() { }

    public virtual void Begin() { }
    public virtual void End() { }
}
