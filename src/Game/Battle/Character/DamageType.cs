using System;

namespace DravGame;

/// <summary>Kinds of damage. One hit can be of several kinds.</summary>
[Flags]
public enum DamageType
{
    None = 0,
    SurvivalCircle = 1,
    GodFire = 2,
    Sneak = 4,
    Dot = 8,
}
