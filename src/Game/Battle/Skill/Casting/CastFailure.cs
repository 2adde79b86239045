namespace DravGame.Skill;

/// <summary>Reasons why a skill cannot be cast. The values are the ids of the texts for the player.</summary>
public static class CastFailure
{
    public const int CoolingDown = 501;
    public const int InTheAir = 503;
    public const int OutOfFuel = 504;
    public const int OutOfAmmo = 505;
    public const int CannotRotate = 506;
    public const int CannotSwitchWeapon = 508;
}
