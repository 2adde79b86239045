namespace DravGame;

/// <summary>Base of the procedures between start and lobby, and of the states of the game.</summary>
public abstract class Proc(E_ProcType type)
{
    public E_ProcType Type => type;

    /// <summary>Called once per rendered frame while the procedure is the current one.</summary>
    public virtual void Process() { }

    public virtual void Begin() { }
    public virtual void End() { }
}
