namespace DravGame;

/// <summary>Lets a weapon circle its summoner, and fly out to shoot whom it is shown.</summary>
public partial class PuppetMainWeaponAI : StateBaseAI
{
    public void SetSwitchTarget(Character switchTarget) { }
}
