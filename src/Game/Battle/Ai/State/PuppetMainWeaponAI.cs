namespace DravGame;

/// <summary>Lets a weapon circle its summoner, and fly out to shoot whom it is shown.</summary>
public abstract class PuppetMainWeaponAI(Character owner, string aiString) : StateBaseAI(owner, aiString)
{
    public void SetSwitchTarget(Character switchTarget) { }
}
