using System;
using System.Collections.Generic;
using Engine.Motion;

namespace DravGame;

public enum AnimCtrlType { Animator, Animation, MeshAnim }

/// <summary>
/// Base class of the components that animate a character's model. The rest of the game sets the parameters of <see cref="ANIM_PARAM"/>;
/// only values that have changed are passed on.
/// </summary>
public abstract class CharAnimationCtrl : SceneComponent
{
    const float SmallestChange = 0.001f;

    /// <summary>Squared distance from the followed character, in units, beyond which models are only animated while they are on the screen.</summary>
    public static readonly float CullRangeSqr = 400;

    protected static readonly int[] Bools = Numbers(
        ANIM_PARAM.IsAlive, ANIM_PARAM.IsMove, ANIM_PARAM.IsAim, ANIM_PARAM.IsHandUp, ANIM_PARAM.IsKnockDown, ANIM_PARAM.IsJump,
        ANIM_PARAM.IsCrouch, ANIM_PARAM.IsSkillCast, ANIM_PARAM.IsReload, ANIM_PARAM.IsLoopOver, ANIM_PARAM.IsTranState, ANIM_PARAM.FullBodyBreak);

    protected static readonly int[] Ints = Numbers(ANIM_PARAM.DeadType, ANIM_PARAM.SkillSlot, ANIM_PARAM.RandomAtk, ANIM_PARAM.SkillCastFlag);

    protected static readonly int[] Floats = Numbers(
        ANIM_PARAM.AimHorAngle, ANIM_PARAM.AimVerAngle, ANIM_PARAM.AimTurnAngle, ANIM_PARAM.AimWalkAngle, ANIM_PARAM.CrouchAngle,
        ANIM_PARAM.ActionPlaySpeed, ANIM_PARAM.MoveSpeedRatio);

    static readonly int[] paramIds = Array.ConvertAll(Enum.GetNames<ANIM_PARAM>()[..(int)ANIM_PARAM.Num], StateAnimator.Hash);

    protected AnimCtrlType CtrlType;

    /// <summary>Ids of the parameters in the animator, by their number in <see cref="ANIM_PARAM"/>.</summary>
    protected readonly List<int> ParamIdList = [];

    protected readonly Dictionary<int, bool> ParamBoolMap = [];
    protected readonly Dictionary<int, int> ParamIntMap = [];
    protected readonly Dictionary<int, float> ParamFloatMap = [];

    public abstract override void OnCreated();

    /// <summary>Sets all parameters to those of a character that has just entered the match.</summary>
    public virtual void Reset()
    {
        SetBool(ANIM_PARAM.IsAlive, true);
        SetInt(ANIM_PARAM.DeadType, 0);
        SetBool(ANIM_PARAM.IsMove, false);
        SetBool(ANIM_PARAM.IsHandUp, false);
        SetBool(ANIM_PARAM.IsAim, false);
        SetFloat(ANIM_PARAM.AimHorAngle, 0);
        SetFloat(ANIM_PARAM.AimVerAngle, 0);
        SetFloat(ANIM_PARAM.AimTurnAngle, 0);
        SetFloat(ANIM_PARAM.AimWalkAngle, 0);
        Clear(ANIM_PARAM.TriKnockDown, ANIM_PARAM.IsKnockDown);
        Clear(ANIM_PARAM.TriJump, ANIM_PARAM.IsJump);
        Clear(ANIM_PARAM.TriCrouch, ANIM_PARAM.IsCrouch);
        SetFloat(ANIM_PARAM.CrouchAngle, 0);
        SetInt(ANIM_PARAM.SkillSlot, -1);
        Clear(ANIM_PARAM.TriSkill, ANIM_PARAM.IsSkillCast);
        Clear(ANIM_PARAM.TriReload, ANIM_PARAM.IsReload);
        SetFloat(ANIM_PARAM.ActionPlaySpeed, 1);
        SetBool(ANIM_PARAM.IsLoopOver, false);
        SetBool(ANIM_PARAM.IsTranState, false);
        SetInt(ANIM_PARAM.RandomAtk, 0);
        SetFloat(ANIM_PARAM.MoveSpeedRatio, 1);
        SetBool(ANIM_PARAM.FullBodyBreak, false);
        SetInt(ANIM_PARAM.SkillCastFlag, 0);
    }

    /// <summary>Returns whether the model's animator or clips exist. Until then, all parameters are ignored.</summary>
    public abstract bool IsCtrlReady();

    protected abstract void ApplyBoolParam(int param, bool value);
    protected abstract void ApplyIntParam(int param, int value);
    protected abstract void ApplyFloatParam(int param, float value);
    protected abstract void ApplyTriggerParam(int param);
    protected abstract void ResetTriggerParam(int param);

    /// <summary>Returns whether the model is animated, as it is when it is near or on the screen.</summary>
    public abstract bool IsCtrlActive();

    public AnimCtrlType GetCtrlType() => CtrlType;

    /// <param name="param">Number of the parameter in <see cref="ANIM_PARAM"/>.</param>
    /// <param name="force">Whether to pass the value on even if it has not changed.</param>
    public void SetBool(int param, bool value, bool force)
    {
        if (!IsCtrlReady() || !Has(ParamBoolMap, param, "BoolMap") || ParamBoolMap[param] == value && !force) return;
        ParamBoolMap[param] = value;
        ApplyBoolParam(param, value);
    }

    public void SetInt(int param, int value, bool force)
    {
        if (!IsCtrlReady() || !Has(ParamIntMap, param, "IntMap") || ParamIntMap[param] == value && !force) return;
        ParamIntMap[param] = value;
        ApplyIntParam(param, value);
    }

    public void SetFloat(int param, float value, bool force)
    {
        if (!IsCtrlReady() || !Has(ParamFloatMap, param, "FloatMap")) return;
        if (MathF.Abs(ParamFloatMap[param] - value) <= SmallestChange && !force) return;
        ParamFloatMap[param] = value;
        ApplyFloatParam(param, value);
    }

    public bool GetBool(int param) => Has(ParamBoolMap, param, "BoolMap") && ParamBoolMap[param];
    public int GetInt(int param) => Has(ParamIntMap, param, "IntMap") ? ParamIntMap[param] : -1;
    public float GetFloat(int param) => Has(ParamFloatMap, param, "FloatMap") ? ParamFloatMap[param] : 0;

    public void SetTrigger(int param)
    {
        if (IsCtrlReady()) ApplyTriggerParam(param);
    }

    public void ResetTrigger(int param)
    {
        if (IsCtrlReady()) ResetTriggerParam(param);
    }

    protected void FillParamIds()
    {
        ParamBoolMap.Clear();
        ParamIntMap.Clear();
        ParamFloatMap.Clear();
        ParamIdList.Clear();
        ParamIdList.AddRange(paramIds);
    }

    /// <summary>
    /// Returns whether the model needs no animation, as it is far from the followed character and not on the screen. A dead player can look at
    /// far places. Null while no character is followed. Heights do not count.
    /// </summary>
    protected bool? IsFar()
    {
        if (BattleEngine.Current?.GetFocusedCharacter()?.Actor.Live() is not { } followed) return null;
        return ((Placement.Position - followed.Placement.Position) with { Y = 0 }).SquareLength > CullRangeSqr
            && Object.Get<CharacterActor>() is not { IsRendering: true };
    }

    void SetBool(ANIM_PARAM param, bool value) => SetBool((int)param, value, true);
    void SetInt(ANIM_PARAM param, int value) => SetInt((int)param, value, true);
    void SetFloat(ANIM_PARAM param, float value) => SetFloat((int)param, value, true);

    void Clear(ANIM_PARAM trigger, ANIM_PARAM state)
    {
        ResetTrigger((int)trigger);
        SetBool(state, false);
    }

    static int[] Numbers(params ANIM_PARAM[] all) => Array.ConvertAll(all, static param => (int)param);

    static bool Has<T>(Dictionary<int, T> map, int param, string name)
    {
        if (map.ContainsKey(param)) return true;
        MDebug.LogError($"AnimParam: [{(ANIM_PARAM)param}] is not in {name}");
        return false;
    }
}
