namespace DravGame.Framework;

/// <summary>An activity of the client that lasts many rendered frames.</summary>
public class GameProcess
{
    public enum State { Uninitialized, Running, Paused, Succeed }

    State currentState;

    public State CurrentState => currentState;
    public bool IsAlive => currentState is State.Running or State.Paused;
    public bool IsDead => currentState == State.Succeed;
    public bool IsPaused => currentState == State.Paused;

    public virtual void OnInit() => currentState = State.Running;

    /// <param name="deltaTime">Seconds of game time since the last update.</param>
    public virtual void OnUpdate(float deltaTime) { }

    /// <summary>Called when the process has ended, but not when all processes are aborted.</summary>
    public virtual void OnExit() { }

    public virtual void OnPause() { }
    public virtual void OnResume() { }

    public void Exit() => currentState = State.Succeed;

    public void Pause()
    {
        if (currentState == State.Running) currentState = State.Paused;
    }

    public void Resume()
    {
        if (currentState == State.Paused) currentState = State.Running;
    }
}
