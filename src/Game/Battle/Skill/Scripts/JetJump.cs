namespace DravGame.Skill.SkillScript;

/// <summary>Makes the caster fly up and ahead.</summary>
public class JetJump : SkillScriptBase
{
    static readonly VFixedPoint flightTime = VFixedPoint.Create(2.5f);

    public override void OnEnterAttackState()
    {
        Jet(Caster.FaceDirection, ahead: 6, up: 14, flightTime);
        base.OnEnterAttackState();
    }
}

/// <summary>An item that makes the caster fly up and ahead. The next item can be used at once.</summary>
public sealed class ItemJump : JetJump
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ResetItemCooldown();
        return true;
    }

    public override void OnAfterAttackFrame(int currentAttackFrame) => ResetItemCooldown();

    void ResetItemCooldown() =>
        Engine.MapScript.GetLogicComponent<GameLogicItemSystem>()?.GetGlobalCooldown(Caster.PlayerIndex)?.Reset(Engine, VFixedPoint.Zero);
}
