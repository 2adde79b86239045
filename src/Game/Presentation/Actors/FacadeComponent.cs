using System;

namespace DravGame;

/// <summary>
/// Decides what the viewer sees of a character: all, a shimmer, or nothing. The rules are looked at in the logic
/// frame, yet nothing of the match reads what comes of it.
/// </summary>
public partial class FacadeComponent(Character owner) : CharComponent(owner, ComponentType.Facade)
{
    const int inGrassSoundCmtPath = 10000014;

    /// <summary>Of who is made transparent by a state; in grass all of it is gone.</summary>
    const float StateStrength = 0.8f;

    public bool SameCamp, IsVisible, IsForceVisible, IsTransparent;

    /// <summary>An enemy in the viewer's own patch.</summary>
    public bool IsInSameGrass;

    public float TransparentStrength;

    Cinematic? inGrassSoundCmt;
    character_DistortionTransition[] distortionTrans = [];
    character_flashred? flashRed;

    /// <summary>How far the fade has come; 1 is see-through.</summary>
    public float DistortionTransiton => distortionTrans.Length > 0 ? distortionTrans[0].Transition : 1;

    public static void PreLoad() => CmtMgr.Preload(inGrassSoundCmtPath, 0, 4, 0);

    public override void Init()
    {
        if (Owner?.Actor.Live() is not { } actor) return;
        distortionTrans = [.. actor.Object.All<character_DistortionTransition>()];
        foreach (var transition in distortionTrans) transition.Init(Owner.IsMainChar);
        flashRed = actor.Object.Get<character_flashred>();
        actor.Hid = false;
    }

    public override void Update(VFixedPoint dt)
    {
        Character? viewer = Owner.Engine.GetFocusedCharacter();
        if (viewer is null) MDebug.LogError("While Engine Focused Character Is Null!!");
        SameCamp = Owner.SameCamp(viewer);
        IsVisible = Owner.IsVisible;
        IsForceVisible = Owner.IsForceVisible;
        IsTransparent = IsInSameGrass = false;
        TransparentStrength = 1;
        if (Owner.IsStatsActive(CharacterStateType.Expose)) return;

        if (SameCamp && Owner.IsInGrass) IsTransparent = true;
        else if (SameCamp) TurnTransparent(Owner.IsStatsActive(CharacterStateType.Transparent));
        else if (!Owner.IsInGrass) TurnTransparent(IsTransparentByViewerAspect(viewer));
        else
        {
            IsTransparent = true;
            IsInSameGrass = viewer is { IsInGrass: true } && viewer.GrassID == Owner.GrassID;
            if (!IsInSameGrass || IsTransparentByViewerAspect(viewer)) IsVisible = false;
        }
    }

    public bool IsTransparentByViewerAspect(Character? viewer) =>
        Owner.IsStatsActive(CharacterStateType.Transparent) && viewer?.IsStatsActive(CharacterStateType.AntiTransparent) != true;

    public override void AffectActor(CharacterActor actor, float dt)
    {
        if (Owner.Engine.State is BattleEngine.EState.Stop or BattleEngine.EState.End) return;
        // The match gives shields no logic frame.
        if (Owner.Type == CharacterType.Shield) Update(VFixedPoint.Zero);
        bool hasFaded = IsTransparent && !SameCamp && !IsInSameGrass && MathF.Abs(DistortionTransiton - 1) <= 0.001f;
        actor.IsVisible = IsVisible && !hasFaded;

        bool isGrassShown = Owner.grassBuffState?.enableGrassCmt == true, isInGrass = Owner.IsInGrass;
        SetTransparent(isGrassShown && IsTransparent, isInGrass, IsInSameGrass);
        SetTransparentStrength(TransparentStrength);
        if (isInGrass) inGrassSoundCmt ??= Owner.EffectComp.PlayCmt(inGrassSoundCmtPath);
        else StopGrassSound();
        Owner.HudComp.SetHeadUiInGrass(isInGrass && IsTransparent && isGrassShown && !IsForceVisible);
    }

    /// <summary>Fades out or in. In grass it is gone at once.</summary>
    public void SetTransparent(bool enable, bool inGrass, bool isInSameGrass)
    {
        if (distortionTrans.Length == 0 || distortionTrans[0].OnEnable == enable) return;
        foreach (var transition in distortionTrans)
        {
            transition.OnEnable = enable;
            if (enable && (inGrass || isInSameGrass)) transition.Transition = 1;
        }
    }

    public void SetTransparentStrength(float strength)
    {
        foreach (var transition in distortionTrans) transition.Strength = strength;
    }

    /// <summary>Makes the body glow.</summary>
    public void SetShaderEmissionMultiplier(float multiplier)
    {
        foreach (var transition in distortionTrans)
            if (transition.OriginalMesh.Live() is { } body) body.OwnMaterial.Values.Floats["_Emission_Multiplier"] = multiplier;
    }

    public void BeginFlashRed() => flashRed.Live()?.BeginFlashRed();

    /// <summary>Those that stand where their template put them have nothing to follow.</summary>
    public void UpdateLogicPos() { }

    public override void Clear() => StopGrassSound();

    void TurnTransparent(bool isTransparent)
    {
        IsTransparent = isTransparent;
        if (isTransparent) TransparentStrength = StateStrength;
    }

    void StopGrassSound()
    {
        Owner.EffectComp.StopCmt(inGrassSoundCmt, true);
        inGrassSoundCmt = null;
    }
}
