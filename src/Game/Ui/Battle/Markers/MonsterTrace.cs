using System;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the distance to a monster until the monster dies.</summary>
public sealed class MonsterTrace : SceneComponent
{
    public Image Arrow = null!;
    public Text Distance = null!;

    Character? owner;

    public void Init(Character owner) => this.owner = owner;

    /// <summary>Stops showing the distance to the monster. A display that came from a pool returns there.</summary>
    public void Release()
    {
        owner = null;
        Object.Get<PoolCtrl>()?.Release();
    }

    public override void OnFrame()
    {
        if (owner is null) return;
        if (!owner.IsLiving || owner.Actor.Live() is not { } model
            || BattleEngine.Current?.GetFocusedCharacter()?.Actor.Live() is not { } viewer)
        {
            Release();
            return;
        }
        Arrow.Object.Active = Distance.Object.Active = true;
        float way = Vec3.Distance(viewer.Placement.Position, model.Placement.Position);
        Distance.Content = MathF.Round(way).ToString(CultureInfo.InvariantCulture) + "m";
        if (Placement is RectPlacement own) own.AnchoredPosition = Vec2.Zero;
    }
}
