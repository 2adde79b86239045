using DravGame.Framework;

namespace DravGame.Skill;

public sealed partial class BuffInstance
{
    const float HudInterval = 0.5f; // seconds
    const int PopupPoolSize = 3;

    /// <summary>Game time at which a text about any buff last appeared over a character, in seconds.</summary>
    static float lastHUDTime;

    static BuffInstance() => StaticState.OnReset(static () => lastHUDTime = 0);

    /// <summary>
    /// Shows a short text over the carrier of the buff, if the player's hero carries or has caused it. After a text no other one appears for half a second,
    /// except in the same frame.
    /// </summary>
    void FireHUD()
    {
        if (Info.BuffInfoID <= 0 || !Engine.NeedPlayPresentation || Target.Actor.Live() is not { } actor) return;
        float passed = Clock.GameTime - lastHUDTime;
        if (passed is not 0 and < HudInterval || !IsMainCharInvolved()) return;
        lastHUDTime = Clock.GameTime;
        string template = Info.BuffInfoPopup == "" ? "Prefabs/UI/Canvas-Buff" : Info.BuffInfoPopup;
        var popup = PoolManager.Instance.Create<AddBuffUI>(template, null, actor.Placement.Position, Quat.Identity,
            MapDataPresentation.Instance.RootPopup, PopupPoolSize);
        if (popup is null) return;
        popup.Text = StringMgr.GetStrByID(eStringTypeEnum.Skill, Info.BuffInfoID);
        popup.Actor = actor.Placement;
    }

    bool IsMainCharInvolved() =>
        Target.IsMainChar || FromCharacter is { IsMainChar: true } caster && !caster.IsStatsActive(CharacterStateType.Blind);
}
