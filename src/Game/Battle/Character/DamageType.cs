using System;

namespace DravGame;

/// <summary>Kinds of damage; one damage may be several.</summary>
[Flags]
public enum DamageType
{
    None = 0,
    SurvivalCircle = 1,
    GodFire = 2,
    Sneak = 4,
    Dot = 8,
}
