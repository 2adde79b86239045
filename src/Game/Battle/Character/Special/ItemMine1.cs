/*
 * Arms after 2 seconds, then triggers and strikes within the same 4 units.
 */
namespace DravGame.CharacterScript;

public sealed class ItemMine1 : Mine;
