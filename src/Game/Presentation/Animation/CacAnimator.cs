/*
 * Passes character parameters on to a state animator, which chooses the animations itself.
 * OnCreated copies the animator's current values into the caches of CharAnimationCtrl, whose
 * setters compare against them and call the Apply methods here only for changed or forced values.
 * OnFrame meanwhile adjusts culling by the distance to the followed character.
 */
using Engine.Motion;

namespace DravGame;

/// <summary>Animates a model through the states of its animator, which has parameters with the names of <see cref="ANIM_PARAM"/>.</summary>
public class CacAnimator : CharAnimationCtrl
{
    protected StateAnimator? Animator;

    /// <summary>Culling mode of the model's animator that was set last.</summary>
    protected Culling CullMode;

    public override void OnCreated()
    {
        CtrlType = AnimCtrlType.Animator;
        Animator = Object.Get<StateAnimator>();
        FillParamIds();
        // Without an animator the caches stay empty, but IsCtrlReady is then false and the setters
        // return before they look at them.
        if (Animator is not { } animator) return;
        foreach (int param in Bools) ParamBoolMap[param] = animator.GetBool(ParamIdList[param]);
        foreach (int param in Ints) ParamIntMap[param] = animator.GetInt(ParamIdList[param]);
        foreach (int param in Floats) ParamFloatMap[param] = animator.GetFloat(ParamIdList[param]);
        CullMode = animator.Culling;
    }

    public override void OnFrame()
    {
        if (Animator.Live() is not null && IsFar() is { } isFar) SetCullMode(isFar ? Culling.Completely : Culling.Always);
    }

    /// <summary>
    /// Gives -1 for a number outside the list instead of throwing.
    /// </summary>
    public int GetAnimatorParamId(int index) => index >= 0 && index < ParamIdList.Count ? ParamIdList[index] : -1;

    public void SetCullMode(Culling mode)
    {
        if (CullMode == mode || Animator.Live() is not { } animator) return;
        CullMode = animator.Culling = mode;
    }

    public override bool IsCtrlReady() => Animator.Live() is not null;
    public override bool IsCtrlActive() => CullMode == Culling.Always;

    /// <summary>
    /// The setters have already checked that the parameter is in its cache, so the index is valid.
    /// Triggers have no cache, so their callers must pass a number below ANIM_PARAM.Num.
    /// </summary>
    protected override void ApplyBoolParam(int param, bool value) => Animator.Live()?.SetBool(ParamIdList[param], value);
    protected override void ApplyIntParam(int param, int value) => Animator.Live()?.SetInt(ParamIdList[param], value);
    protected override void ApplyFloatParam(int param, float value) => Animator.Live()?.SetFloat(ParamIdList[param], value);
    protected override void ApplyTriggerParam(int param) => Animator.Live()?.SetTrigger(ParamIdList[param]);
    protected override void ResetTriggerParam(int param) => Animator.Live()?.ResetTrigger(ParamIdList[param]);
}

public sealed class CacPatrolMonster : CacAnimator;
