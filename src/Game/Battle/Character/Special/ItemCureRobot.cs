namespace DravGame.CharacterScript;

/// <summary>A robot that heals. All its effects come from buffs.</summary>
public sealed class ItemCureRobot : Summon;
