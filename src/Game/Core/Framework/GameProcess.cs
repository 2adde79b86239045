namespace DravGame.Framework;

/// <summary>Something that the client is busy with over many rendered frames.</summary>
public class GameProcess
{
    public enum State { Uninitialized, Running, Paused, Succeed }

    State _currentState;

    public State CurrentState => _currentState;
    public bool IsAlive => _currentState is State.Running or State.Paused;
    public bool IsDead => _currentState == State.Succeed;
    public bool IsPaused => _currentState == State.Paused;

    public virtual void OnInit() => _currentState = State.Running;

    /// <param name="deltaTime">Game time, in seconds.</param>
    public virtual void OnUpdate(float deltaTime) { }

    /// <summary>Not called when all processes are aborted.</summary>
    public virtual void OnExit() { }

    public virtual void OnPause() { }
    public virtual void OnResume() { }

    public void Exit() => _currentState = State.Succeed;

    public void Pause()
    {
        if (_currentState == State.Running) _currentState = State.Paused;
    }

    public void Resume()
    {
        if (_currentState == State.Paused) _currentState = State.Running;
    }
}
