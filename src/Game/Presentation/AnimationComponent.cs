/*
 * Holds a character's animation controller, which may be null, and answers a request for the
 * body's facing with the owner's FaceDirection, whatever aim and movement directions are passed
 * in.
 */
namespace DravGame;

/// <summary>Plays a character's movements.</summary>
public partial class AnimationComponent(Character owner) : CharComponent(owner, ComponentType.Animation)
{
    public CharAnimationCtrl? AnimCtrl { get; private set; }

    public void SetKnockDown(bool isKnockDown) { }
    public void SkillCompAffect(bool isAimming, int currSkillAnimatorId) { }

    /// <param name="targetForward">Where the body shall face.</param>
    public void FaceDirCompAffect(Vec3 skillAimDir, Vec3 moveActorDir, out Vec3 targetForward) => targetForward = Owner.FaceDirection.vec3;
}
