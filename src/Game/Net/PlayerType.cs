/*
 * PlayerInfo casts these numbers to and from pb_battle_player.type, where 0 has no name.
 */
namespace DravGame;

public enum PlayerType
{
    Player = 1,
    AI = 2,
    Viewer = 3,
    Ghost = 4,
}
