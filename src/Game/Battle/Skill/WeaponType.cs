namespace DravGame;

/// <summary>How a skill fires while its joystick is held.</summary>
public enum WeaponType
{
    OneShot,
    AutomaticOneShot,
    AutomaticMultiShot,
    AutomaticUnlimit,
}
