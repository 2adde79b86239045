namespace DravGame;

/// <summary>The body aims and casts as the player's fingers say.</summary>
public partial class SkillComponent
{
    public override void AffectActor(CharacterActor actor, float dt)
    {
        Owner.AnimComp.SkillCompAffect(isAimming, currSkillAnimatorId);
        if (!isUpOper) return;
        currSkillSlot = currUiSlot = NoSlot;
        isUpOper = false;
    }
}
