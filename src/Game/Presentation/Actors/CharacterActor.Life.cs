using DravGame.Skill;
using Pellmar;

namespace DravGame;

// Shows a character's birth, death and revival.
public partial class CharacterActor
{
    /// <summary>Template of the mark above a character who dies by a hit on the head. The mark removes itself.</summary>
    const string HeadMark = "Prefabs/HeadMark.prefab";

    /// <summary>Cue that plays while a team-mate revives the character.</summary>
    Cinematic? revivingCinematic;

    TableSkin? Skin => owner?.Info.SkinInfo;

    public virtual void OnSpawn(bool playSpawnFx)
    {
        if (playSpawnFx) PlayCmt(Skin?.BirthCmt);
    }

    public virtual void DoDead(bool isCritical)
    {
        ShowFog();
        SkillEffect.ShowWithShot(() => Fall(isCritical));
    }

    void Fall(bool isCritical)
    {
        // By the time the shot arrives, the character may have been revived already, and the model may be destroyed or belong to another character.
        if (IsDestroyed || owner is not { Alive: false }) return;
        // What lies on the ground around a summon tells where it still works.
        if (owner.Type != CharacterType.Player) owner.EffectComp.EndAll();
        // The carrier of a buff that acts at a place is never seen, nor is its end.
        if (owner.Type == CharacterType.Virtual) return;
        PlayCmt(Skin?.DeadCmt);
        if (isCritical && IsVisible && TemplateHelper.InstantiateAndReset(HeadMark, CmtMgr.GetRoot().Placement) is { } mark)
            mark.Placement.Position = GetHangPoint(eHangPoint.Headshot, 0)!.Placement.Position;
        if (owner.AnimComp.AnimCtrl is not { } animation) return;
        animation.SetBool((int)ANIM_PARAM.IsAlive, false, false);
        animation.SetInt((int)ANIM_PARAM.DeadType, isCritical ? 1 : 0, false);
    }

    public virtual void OnRevive()
    {
        if (this.owner is not { } owner) return;
        Placement.Forward = owner.FaceDirection.vec3;
        PlayCmt(Skin?.RebirthCmt);
        ShowFog();
    }

    public void OnStartReviving() => revivingCinematic = PlayCmt(GameConst.BeRevivedStartCmtId);

    public void OnStopReviving()
    {
        owner?.EffectComp.StopCmt(revivingCinematic, true);
        revivingCinematic = null;
    }

    public void OnSuccessReviving() => PlayCmt(GameConst.BeRevivedSuccessCmtId);

    Cinematic? PlayCmt(int? id) => owner?.EffectComp.PlayCmt(id ?? 0);

    /// <summary>Shows or hides the fog of war if the screen follows this character: in team matches a dead player sees the whole map.</summary>
    public void ShowFog()
    {
        if (owner is not { IsMainChar: true, Engine.Mode: LevelMode.Team or LevelMode.Rank } followed) return;
        if (FOWSystem.instance.Live()?.DisplayQuad.Live() is { } quad) quad.Active = followed.Alive;
    }
}
