using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Switches between the states of the game: log-in, lobby, choice of heroes, battle and result. No code runs at the end of a state; the next state cleans up
/// after it.
/// </summary>
public sealed class GameStateRoot : Singleton<GameStateRoot>
{
    public const string LoginState = "LoginState", LobbyState = "LobbyState", HeroSelectState = "HeroSelectState",
        BattleState = "BattleState", SettleState = "SettleState";

    readonly Dictionary<string, Proc> gameStateMachine = new()
    {
        [LoginState] = new LoginGameState(),
        [LobbyState] = new LobbyState(),
        [HeroSelectState] = new HeroSelectState(),
        [BattleState] = new BattleState(),
        [SettleState] = new SettleState(),
    };

    /// <summary>Name of the current state; null before the first.</summary>
    public string? CurrentState { get; private set; }

    public void GotoState(string name)
    {
        if (name == CurrentState || !gameStateMachine.TryGetValue(name, out Proc? state)) return;
        CurrentState = name;
        state.Begin();
    }
}

public sealed class LoginGameState() : Proc(E_ProcType.PROC_GAME);

public sealed class LobbyState() : Proc(E_ProcType.PROC_GAME)
{
    public override void Begin()
    {
        LiveModule.Instance.OnLobby();
        DravUIManager.Instance.Init();
    }
}

public sealed class HeroSelectState() : Proc(E_ProcType.PROC_GAME);

public sealed class BattleState() : Proc(E_ProcType.PROC_GAME);

public sealed class SettleState() : Proc(E_ProcType.PROC_GAME);
