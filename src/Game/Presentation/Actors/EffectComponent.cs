using System.Collections.Generic;

namespace DravGame;

/// <summary>Plays a character's effect cues, and limits the number of hit effects that play at once.</summary>
public partial class EffectComponent : CharComponent
{
    const int ImpactLimit = 3;

    readonly CmtMgr cmtMgr = new();
    readonly List<Cinematic> allHitImpacts = [];
    readonly Queue<Cinematic> tmp = new(8);
    readonly CinematicInfo.EndFunc hitImpactCallback;
    Cinematic? regainEffect;

    public EffectComponent(Character owner) : base(owner, ComponentType.Effect) => hitImpactCallback = OnHitImpactFinish;

    static EffectComponent() => Framework.StaticState.OnReset(static () => EnableUIEffect = true);

    public static bool EnableUIEffect { get; set; } = true;

    public Cinematic? PlayCmt(int id) => PlayCmt(id, GetRelatedSkinId());

    public Cinematic? PlayCmt(int id, int skinId) => id < 1 ? null : cmtMgr.PlayCMT(id, new CinematicInfo { Owner = Owner }, skinId);

    /// <param name="forceRelease">True ends the cue at once; false lets it play to its end.</param>
    public void StopCmt(Cinematic? info, bool forceRelease)
    {
        if (info is not null) cmtMgr.RemoveCmt(info, forceRelease);
    }

    /// <summary>Lets a cue fade out, unless it has ended already.</summary>
    public void EndCmt(Cinematic cue)
    {
        if (cmtMgr.Plays(cue)) cue.End();
    }

    /// <summary>Returns the id of the character's skin, or 0 without a skin.</summary>
    public int GetRelatedSkinId() => Owner?.Info?.SkinInfo?.ID ?? 0;

    public void PlayIoLevelUp()
    {
        if (EnableUIEffect) PlayCmt(GameConst.CmtLevelUp);
    }

    /// <summary>
    /// Plays the cues for a character whom flowers bind to the ground: a flower flies there from the caster, and petals scatter around the feet.
    /// </summary>
    public void PlayFlower(Character caster)
    {
        const int Petals = 160302, Ground = 160203;
        if (Owner.Actor.Live()?.GetHangPoint(eHangPoint.RootChest, 0) is { } chest)
            cmtMgr.PlayCMT(Petals, new CinematicInfo { Owner = Owner, BuffCaster = caster, TargetPos = chest.Placement.Position }, GetRelatedSkinId());
        PlayCmt(Ground);
    }

    /// <summary>Plays a hit effect. When too many of its kind are playing, the oldest one ends.</summary>
    public Cinematic? PlayHitCmt(int id, CinematicInfo info, int skinId)
    {
        tmp.Clear();
        foreach (Cinematic impact in allHitImpacts)
            if (impact.Info.ID == id) tmp.Enqueue(impact);
        int limit = (int?)TableAIConstantScriptable.Get()?.GetData(GameConst.MaxHitCmtConstKey)?.Value.ToInt ?? ImpactLimit;
        // Releasing a cue calls OnHitImpactFinish, which removes it from the list.
        while (tmp.Count > 0 && tmp.Count >= limit) tmp.Dequeue().Release();
        tmp.Clear();

        info.CmtEndFunc = hitImpactCallback;
        var played = cmtMgr.PlayCMT(id, info, skinId);
        if (played is not null) allHitImpacts.Add(played);
        return played;
    }

    public void OnHitImpactFinish(Cinematic cinematic) => allHitImpacts.Remove(cinematic);

    /// <summary>Plays a cue while the main weapon refills.</summary>
    public void PlayMainWeaponRegain(int cmtID)
    {
        if (regainEffect is { } running && running.Info.ID != cmtID) StopMainWeaponRegion();
        regainEffect ??= PlayCmt(cmtID);
        ShowRefilling(true);
    }

    public void StopMainWeaponRegion()
    {
        StopCmt(regainEffect, true);
        regainEffect = null;
        ShowRefilling(false);
    }

    void ShowRefilling(bool isRefilling)
    {
        if (Owner.Actor.Live()?.Object.Get<FigureMotion>() is { } motion) motion.IsRefilling = isRefilling;
    }

    /// <summary>Lets all cues fade out that end with the character.</summary>
    public void EndAll()
    {
        cmtMgr.EndAll();
        regainEffect = null;
    }

    public override void OnDestroy() => EndAll();
}
