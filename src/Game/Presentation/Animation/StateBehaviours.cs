using System;
using Engine.Motion;

namespace DravGame;

/// <summary>
/// Base class for behaviours on the states of the heroes' animators. They report through the model's parameters what the animation is
/// doing.
/// </summary>
public abstract class CharStateBehaviour : StateBehaviour
{
    CharAnimationCtrl? animCtrl;

    /// <summary>Animation component of the model; null until a state that looks for it was entered.</summary>
    protected CharAnimationCtrl? Known => animCtrl.Live();

    protected CharAnimationCtrl? Find(StateAnimator animator) => animCtrl = animCtrl.Live() ?? animator.Object.Get<CharAnimationCtrl>();

    protected CharAnimationCtrl? FindOrLogError(StateAnimator animator)
    {
        if (Find(animator) is { } found) return found;
        MDebug.LogError("While animctrl is null!!");
        return null;
    }

    protected static TableSkillAnim? CurrentSkillAnim(CharacterActor? actor) => actor?.GetCharacter()?.CurrentSkill?.Animation;
}

/// <summary>Sets a parameter of the animator for as long as the state with this behaviour lasts.</summary>
public abstract class FlagBehaviour(ANIM_PARAM flag) : CharStateBehaviour
{
    public override void OnEnter(StateAnimator animator, StateInfo state, int layer) => FindOrLogError(animator)?.SetBool((int)flag, true, false);
    public override void OnExit(StateAnimator animator, StateInfo state, int layer) => Known?.SetBool((int)flag, false, false);
}

public sealed class SkillCast() : FlagBehaviour(ANIM_PARAM.IsSkillCast);

public sealed class ReloadState() : FlagBehaviour(ANIM_PARAM.IsReload);

/// <summary>Marks the beginning of a cast that takes several states of the animator. <see cref="SkillCastEnd"/> reads the mark.</summary>
public sealed class SkillCastBegin : CharStateBehaviour
{
    /// <summary>Animator id of the skill whose next cast may begin before the last one has ended.</summary>
    internal const int ChainedSkill = 301;

    public override void OnEnter(StateAnimator animator, StateInfo state, int layer)
    {
        if (FindOrLogError(animator) is not { } control) return;
        control.SetBool((int)ANIM_PARAM.IsSkillCast, true, false);
        if (control.GetInt((int)ANIM_PARAM.SkillSlot) == ChainedSkill) control.SetInt((int)ANIM_PARAM.SkillCastFlag, 1, false);
        else if (control.GetBool((int)ANIM_PARAM.IsTranState)) control.SetInt((int)ANIM_PARAM.SkillCastFlag, 2, false);
    }
}

public sealed class SkillCastEnd : CharStateBehaviour
{
    public override void OnExit(StateAnimator animator, StateInfo state, int layer)
    {
        if (FindOrLogError(animator) is not { } control) return;
        bool isOtherCast = control.GetInt((int)ANIM_PARAM.SkillCastFlag) == 1
            && control.GetInt((int)ANIM_PARAM.SkillSlot) != SkillCastBegin.ChainedSkill;
        if (!isOtherCast)
        {
            control.SetBool((int)ANIM_PARAM.IsSkillCast, false, false);
            control.SetBool((int)ANIM_PARAM.IsAim, false, false);
        }
        control.SetInt((int)ANIM_PARAM.SkillCastFlag, 0, false);
    }
}

/// <summary>Cancels a request to animate a skill that was made while the arms played another animation.</summary>
public sealed class SkillDummy : CharStateBehaviour
{
    public override void OnEnter(StateAnimator animator, StateInfo state, int layer) => Find(animator)?.ResetTrigger((int)ANIM_PARAM.TriSkill);
}

public sealed class KnockDownEndState : CharStateBehaviour
{
    public override void OnExit(StateAnimator animator, StateInfo state, int layer) =>
        FindOrLogError(animator)?.SetBool((int)ANIM_PARAM.IsKnockDown, false, false);
}

/// <summary>Ends a looped animation when the current skill has lasted long enough.</summary>
public sealed class AnimationLoop : CharStateBehaviour
{
    /// <summary>Seconds that the looped animation lasts while the character uses no skill.</summary>
    public float LoopTime;

    float lasting, loopTime;

    public override void OnEnter(StateAnimator animator, StateInfo state, int layer)
    {
        loopTime = Clock.FrameTime;
        if (FindOrLogError(animator) is not { } control) return;
        control.SetBool((int)ANIM_PARAM.IsLoopOver, false, false);
        lasting = CurrentSkillAnim(control.Object.Get<CharacterActor>())?.RealDuration.ToFloat ?? LoopTime;
    }

    public override void OnUpdate(StateAnimator animator, StateInfo state, int layer)
    {
        loopTime += Clock.FrameTime;
        if (loopTime > lasting) Known?.SetBool((int)ANIM_PARAM.IsLoopOver, true, false);
    }
}

/// <summary>Breaks off an animation of the whole body when the character walks on, once the skill allows it.</summary>
public sealed class FullBodySkillBreak : CharStateBehaviour
{
    CharacterActor? actor;

    /// <summary>Share of the animation, from 0 to 1, that must have passed before walking can break it off.</summary>
    float breakTimeScale = 1;

    public override void OnEnter(StateAnimator animator, StateInfo state, int layer)
    {
        Find(animator)?.SetBool((int)ANIM_PARAM.FullBodyBreak, false, false);
        breakTimeScale = 1;
        actor = actor.Live() ?? animator.Object.Get<CharacterActor>();
        if (CurrentSkillAnim(actor) is not { } skill || skill.ForcePlayTime <= VFixedPoint.Zero) return;
        breakTimeScale = Math.Clamp((skill.MoveForceTime / skill.ForcePlayTime).ToFloat, 0, 1);
    }

    public override void OnUpdate(StateAnimator animator, StateInfo state, int layer)
    {
        if (Known is { } control && state.NormalisedTime > breakTimeScale && control.GetBool((int)ANIM_PARAM.IsMove))
            control.SetBool((int)ANIM_PARAM.FullBodyBreak, true, false);
    }

    public override void OnExit(StateAnimator animator, StateInfo state, int layer) => Known?.SetBool((int)ANIM_PARAM.FullBodyBreak, false, false);
}
