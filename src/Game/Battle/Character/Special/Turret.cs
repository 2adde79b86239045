/*
 * Gets its state AI on joining the battle, with no owner needed first.
 */
namespace DravGame.CharacterScript;

public sealed class Turret : Character
{
    public override void OnJoinBattle(VInt3 position, VInt3 faceDirection)
    {
        base.OnJoinBattle(position, faceDirection);
        BtAIManager.Instance.CreateStateAI(this);
    }
}
