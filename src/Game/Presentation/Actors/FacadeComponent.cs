using System;
using DravGame.CharacterScript;

namespace DravGame;

/// <summary>
/// Decides what the viewer sees of a character: all, a shimmer, or nothing. The rules are applied in the logic frame, but the match
/// never reads the result.
/// </summary>
public partial class FacadeComponent(Character owner) : CharComponent(owner, ComponentType.Facade)
{
    const int inGrassSoundCmtPath = 10000014;

    /// <summary>Factor on the shimmer and the opacity of models that fade because of the state "Transparent". For models that fade in grass it is 1.</summary>
    const float StateStrength = 0.8f;

    public bool SameCamp, IsVisible, IsForceVisible, IsTransparent;

    /// <summary>True for an enemy in the same patch of grass as the character that the camera follows.</summary>
    public bool IsInSameGrass;

    public float TransparentStrength;

    /// <summary>Character who carries this one: others see both or neither. Null for most characters.</summary>
    public Character? Carrier;

    /// <summary>The hero that the view followed when the visibility was last updated; null before the first update.</summary>
    Character? viewer;

    Cinematic? inGrassSoundCmt;
    character_DistortionTransition[] distortionTrans = [];
    character_flashred? flashRed;

    /// <summary>Progress of the model's fade; 1 for fully transparent.</summary>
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
        viewer = Owner.Engine.GetFocusedCharacter();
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
        // Shields and sleeping characters get no logic frame in the match, so their visibility is updated here. A sleeping hero may be watched.
        bool getsNoLogicFrame = Owner is { Type: CharacterType.Shield, Alive: true } || Owner.IsSleep;
        // After a viewer has changed heroes, the next logic frame comes several pictures later. Until then, the new hero itself could be missing.
        bool hasNewViewer = viewer is not null && viewer != Owner.Engine.GetFocusedCharacter();
        if (getsNoLogicFrame || hasNewViewer) Update(VFixedPoint.Zero);
        // A carried shield is seen with its carrier. While it folds up it has none any more, and stays as it was.
        if ((Owner is Shield { IsStatic: false } shield ? shield.SummonOwner : Carrier)?.Actor is { } carrier) IsVisible = carrier.IsVisible;
        bool hasFaded = IsTransparent && !SameCamp && !IsInSameGrass && MathF.Abs(DistortionTransiton - 1) <= 0.001f;
        actor.IsVisible = IsVisible && !hasFaded;

        bool isGrassShown = Owner.grassBuffState?.enableGrassCmt == true, isInGrass = Owner.IsInGrass;
        SetTransparent(isGrassShown && IsTransparent, isInGrass, IsInSameGrass);
        SetTransparentStrength(TransparentStrength);
        if (isInGrass) inGrassSoundCmt ??= Owner.EffectComp.PlayCmt(inGrassSoundCmtPath);
        else StopGrassSound();
        Owner.HudComp.SetHeadUiInGrass(isInGrass && IsTransparent && isGrassShown && !IsForceVisible);
    }

    /// <summary>Starts to fade the model out or in. In grass the model disappears at once.</summary>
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

    /// <summary>Sets how strongly the character's body glows: 0 for not at all; 1 doubles its brightness.</summary>
    public void SetShaderEmissionMultiplier(float multiplier)
    {
        foreach (var transition in distortionTrans)
            if (transition.OriginalMesh.Live() is { } body) body.OwnMaterial.Values.Floats["_Emission_Multiplier"] = multiplier;
    }

    public void BeginFlashRed() => flashRed.Live()?.BeginFlashRed();

    /// <summary>Does nothing: barrels, for which it is called, stay where their template has put them.</summary>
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
