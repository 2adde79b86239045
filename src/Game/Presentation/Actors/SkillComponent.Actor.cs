namespace DravGame;

// Shows on the model how the player aims and casts.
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
