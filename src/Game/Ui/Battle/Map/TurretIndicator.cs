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

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.TurretEnterCharge, left => Show(left) },
        { BattleEvents.TurretChargeLeftTime, left => Show(left) },
        { BattleEvents.TurretEnterNeutral, () => Show(null, Normal_Sprite) },
        { BattleEvents.TurretEnterOccuped, OnTaken },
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
        (SmallMapManager, place) = (gun.SmallMapManager, gun.place);
        PutAt(place);
    }

    void OnTaken(int camp)
    {
        if (BattleEngine.Current?.GetFocusedCharacter() is not { } viewer)
        {
            MDebug.LogError("BattleEngine.GetFocusedCharacter is null!");
            return;
        }
        bool isOurs = viewer.Camp == camp;
        Show(null, isOurs ? MyOccupy_Sprite : EnemyOccupy_Sprite);
        if (isOurs && !IsInBigMap) BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Team_OccpyFort, OursText);
    }

    void Show(int? seconds, Sprite? picture = null)
    {
        Img_Icon.Object.Active = seconds is null;
        Img_Icon.Sprite = picture ?? Img_Icon.Sprite;
        ChargeLeftTime.Object.Active = seconds is not null;
        ChargeLeftTime.Content = seconds?.ToString(CultureInfo.InvariantCulture) ?? "";
    }
}
