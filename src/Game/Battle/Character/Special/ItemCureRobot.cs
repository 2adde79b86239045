namespace DravGame.CharacterScript;

/// <summary>Heals by the buffs that it is given.</summary>
public sealed class ItemCureRobot : Summon;
