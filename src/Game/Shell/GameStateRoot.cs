using DravGame.Framework;

namespace DravGame;

/// <summary>Whether the player is signing in, in the lobby, choosing a hero, in a battle or reading its result.</summary>
public sealed partial class GameStateRoot : Singleton<GameStateRoot>
{
    public const string LoginState = "LoginState", LobbyState = "LobbyState", HeroSelectState = "HeroSelectState",
        BattleState = "BattleState", SettleState = "SettleState";

    public string? CurrentState { get; private set; }

    public void GotoState(string name) => CurrentState = name;
}
