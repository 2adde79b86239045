using System.Collections.Generic;
using System.Text;

namespace DravGame;

/// <summary>Spawns, finds, revives and removes the characters of a match.</summary>
public partial class CharacterManager : BattleSystemBase
{
    readonly CharacterChain all = new();

    /// <summary>Once, when every system is ready: the heroes of the players enter.</summary>
    public void OnAllSystemInited() { }

    public Character? Spawn(int id, int camp, CharacterType type, VInt3 position, VInt3 faceDirection, bool playSpawnFx) => null;
    public void RevivePlayer(int playerIndex) { }

    /// <summary>-1 when the player is not waiting.</summary>
    public VFixedPoint GetRemainReviveTime(int playerIndex) => VFixedPoint.Create(-1);

    public Character? GetPlayer(int playerIndex) => null;
    public PlayerInfo? GetPlayerInfo(int playerIndex) => null;
    public Character? GetCharacter(int characterIndex) => null;
    public List<Character>? GetCharactersByCamp(int camp) => null;
    public CharacterChain GetCharacterChain(CharacterType type) => all;
    public Character? GetBegin(CharacterType type) => null;
    public Character? GetNext(Character? current, CharacterType type) => null;
    public void Dump(StringBuilder builder) { }
}
