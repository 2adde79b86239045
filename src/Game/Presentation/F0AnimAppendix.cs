namespace DravGame;

/// <summary>On the model of a hero with two weapons: the one in hand is shown.</summary>
public sealed partial class F0AnimAppendix : SceneComponent
{
    public enum WeaponEnum { Assault = 0, Sniper = 1 }

    public void SetWeapon(int weapon) { }
}
