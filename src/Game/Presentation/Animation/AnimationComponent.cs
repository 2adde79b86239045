using Pellmar;

namespace DravGame;

/// <summary>Tells the model's animation controller what the character does: how it walks, aims, casts and lies.</summary>
public partial class AnimationComponent(Character owner) : CharComponent(owner, ComponentType.Animation)
{
    const string DefaultAnimCtrlName = "CacAnimator";

    // Animator ids for reloading and being knocked down, used in place of a skill's.
    const int ReloadAnimatorId = 100, KnockDownAnimatorId = 400;

    CharAnimationCtrl? animCtrl;

    /// <summary>True when the aim angles must be set back to 0 after the aiming.</summary>
    bool needAnimParamSet = true;

    public CharAnimationCtrl? AnimCtrl => animCtrl.Live();

    /// <summary>Finds the model's animation controller, of the class that the character's table row names. Adds it if the model has none.</summary>
    public override void Init()
    {
        if (Owner.Actor.Live() is not { } actor) return;
        string name = TableCharacterScriptable.Get()?.GetData(Owner.CharacterID)?.AnimationCtrl ?? DefaultAnimCtrlName;
        if (ComponentClasses.Find(typeof(CharAnimationCtrl), name) is not { } type)
        {
            if (name.Length > 0) MDebug.LogError($"No animation controller is named {name}");
            type = typeof(CacAnimator);
        }
        animCtrl = (CharAnimationCtrl?)(actor.Object.Get(type) ?? actor.Object.Add(type.Name));
        AnimCtrl?.Reset();
    }

    public override void Clear() => AnimCtrl?.Reset();

    public void SetKnockDown(bool isKnockDown)
    {
        if (AnimCtrl is not { } control) return;
        control.SetBool((int)ANIM_PARAM.IsKnockDown, isKnockDown, false);
        if (isKnockDown) control.SetTrigger((int)ANIM_PARAM.TriKnockDown);
    }

    public void SkillCompAffect(bool isAimming, int currSkillAnimatorId)
    {
        if (AnimCtrl is not { } control || control.GetCtrlType() != AnimCtrlType.Animator || !control.IsCtrlReady()) return;
        bool isCasting = control.GetBool((int)ANIM_PARAM.IsSkillCast);
        control.SetBool((int)ANIM_PARAM.IsHandUp, isAimming, false);
        control.SetBool((int)ANIM_PARAM.IsAim, isAimming || isCasting, false);
        int slot = control.GetBool((int)ANIM_PARAM.IsKnockDown) ? KnockDownAnimatorId
            : control.GetBool((int)ANIM_PARAM.IsReload) ? ReloadAnimatorId
            : currSkillAnimatorId;
        control.SetInt((int)ANIM_PARAM.SkillSlot, slot, false);
    }

    /// <summary>Sets the aim angles. Characters who aim face their aim and may walk sideways; all others face where they walk.</summary>
    /// <param name="targetForward">Direction that the body must face.</param>
    public void FaceDirCompAffect(Vec3 skillAimDir, Vec3 moveActorDir, out Vec3 targetForward)
    {
        targetForward = Owner.FaceDirection.vec3;
        if (AnimCtrl is not { } control || !control.IsCtrlReady()) return;
        bool isAimValid = MathUtils.CheckDirValidYZero(skillAimDir);
        if (control.GetCtrlType() != AnimCtrlType.Animator)
        {
            SetAim(control, isAimValid ? MathUtils.CalMoveAngle(skillAimDir, Owner.Actor.Live()?.Placement.Forward ?? default) : default);
            return;
        }
        if (control.GetBool((int)ANIM_PARAM.IsAim) || control.GetBool((int)ANIM_PARAM.IsSkillCast))
        {
            needAnimParamSet = true;
            if (!isAimValid) return;
            SetAim(control, MathUtils.CalMoveAngle(skillAimDir, moveActorDir));
            targetForward = skillAimDir with { Y = 0 };
            return;
        }
        if (MathUtils.CheckDirValidYZero(moveActorDir)) targetForward = moveActorDir with { Y = 0 };
        if (!needAnimParamSet) return;
        SetAim(control, default);
        needAnimParamSet = false;
    }

    /// <param name="angles">X: angle between the aim and the walking direction. Y: angle by which the aim rises. Both in degrees.</param>
    static void SetAim(CharAnimationCtrl control, Vec2 angles)
    {
        control.SetFloat((int)ANIM_PARAM.AimVerAngle, angles.Y, false);
        control.SetFloat((int)ANIM_PARAM.AimWalkAngle, angles.X, false);
    }
}
