/*
 * Switches a gun's mark between a picture and a countdown as battle events arrive, both drawn
 * through Show. The camp in served outlasts the capture event, so the picture can be chosen again
 * when the viewed hero changes. Events reach the mark only between OnEnabled and OnDisabled.
 */
using System.Globalization;
using DravGame;
using Engine.Ui;
using Engine.Visuals;

namespace SmallMap;

/// <summary>Mark of the gun that both sides can capture. It shows which side owns the gun, or the seconds until the gun can be captured.</summary>
public sealed class TurretIndicator : BaseIndicator
{
    public const int TurretCharacterID = 10036;

    const int OursText = 424;

    public Image Img_Icon = null!;
    public Text ChargeLeftTime = null!;
    public Sprite? Normal_Sprite, MyOccupy_Sprite, EnemyOccupy_Sprite;

    Vec3 place;

    /// <summary>Camp for which the gun fires; null for none.</summary>
    int? served;

    /// <summary>
    /// Built on first use and then kept, so Register and Unregister act on the same set of
    /// handlers.
    /// </summary>
    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.TurretEnterCharge, ShowCharge },
        { BattleEvents.TurretChargeLeftTime, ShowCharge },
        { BattleEvents.TurretEnterNeutral, () => Show(null, Normal_Sprite) },
        { BattleEvents.TurretEnterOccuped, OnTaken },
        { BattleEvents.InBattleMainPlayerSwitch, _ => ShowServed() },
    };

    public void Init(SmallMapMgr smallMapMgr, Character owner)
    {
        (SmallMapManager, place) = (smallMapMgr, owner.Position.vec3);
        PutAt(place);
    }

    public override void OnEnabled() => Heard.Register();
    public override void OnDisabled() => Heard.Unregister();

    public override void Copy(BaseIndicator source)
    {
        if (source is not TurretIndicator gun) return;
        (SmallMapManager, place, served) = (gun.SmallMapManager, gun.place, gun.served);
        PutAt(place);
    }

    void ShowCharge(int left)
    {
        // Without this, a change of the viewed hero during the countdown would make ShowServed put
        // the picture back.
        served = null;
        Show(left);
    }

    void OnTaken(int camp)
    {
        if (BattleEngine.Current?.GetFocusedCharacter() is not { } viewer)
        {
            MDebug.LogError("BattleEngine.GetFocusedCharacter is null!");
            return;
        }
        served = camp;
        // Needs served set first. If camp 2 takes the gun, a viewer of camp 1 gets
        // EnemyOccupy_Sprite.
        ShowServed();
        // The mark's copy on the large map hears the event too, so only the small map's mark
        // triggers the tip.
        if (viewer.Camp == camp && !IsInBigMap) BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Team_OccpyFort, OursText);
    }

    void ShowServed()
    {
        if (served is { } camp && BattleEngine.Current?.GetFocusedCharacter() is { } viewer)
            Show(null, viewer.Camp == camp ? MyOccupy_Sprite : EnemyOccupy_Sprite);
    }

    /// <summary>
    /// Null seconds select the picture; 0 still counts as a countdown. A null picture keeps the
    /// current sprite.
    /// </summary>
    void Show(int? seconds, Sprite? picture = null)
    {
        Img_Icon.Object.Active = seconds is null;
        Img_Icon.Sprite = picture ?? Img_Icon.Sprite;
        ChargeLeftTime.Object.Active = seconds is not null;
        ChargeLeftTime.Content = seconds?.ToString(CultureInfo.InvariantCulture) ?? "";
    }
}
