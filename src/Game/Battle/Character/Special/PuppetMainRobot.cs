namespace DravGame.CharacterScript;

/// <summary>A weapon that flies around its summoner and fires by itself.</summary>
public sealed class PuppetMainRobot : Summon
{
    public StateBaseAI? WeaponAi { get; private set; }

    public override void OnJoinBattle(VInt3 position, VInt3 faceDirection)
    {
        base.OnJoinBattle(position, faceDirection);
        WeaponAi = BtAIManager.Instance.CreateStateAI(this);
    }
}
