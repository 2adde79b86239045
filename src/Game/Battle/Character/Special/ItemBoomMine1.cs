/*
 * Springs once a living enemy is within 3 units, but strikes out to 4.
 */
namespace DravGame.CharacterScript;

public sealed class ItemBoomMine1 : Mine;
