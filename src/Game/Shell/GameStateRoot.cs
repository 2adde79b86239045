using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Whether the player is signing in, in the lobby, choosing a hero, in a battle or reading its result. States only ever
/// begin: what a state leaves behind, the next one finds.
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

    /// <summary>Nothing before the start.</summary>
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
    public override void Begin() => DravUIManager.Instance.Init();
}

public sealed class HeroSelectState() : Proc(E_ProcType.PROC_GAME);

public sealed class BattleState() : Proc(E_ProcType.PROC_GAME);

public sealed class SettleState() : Proc(E_ProcType.PROC_GAME);
