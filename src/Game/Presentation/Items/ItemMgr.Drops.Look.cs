namespace DravGame;

// Shows how dropped items fly to the ground.
public sealed partial class ItemMgr
{
    /// <summary>Plays the flight of a dropped item, and shows the item when it has landed.</summary>
    void FireDropFx(Character from, Item item)
    {
        if (item.Info.DropCmt <= 0 || item.Actor.Live() is null || Engine.GetFocusedCharacter() is not { } viewer) return;
        if (viewer.Position.XZSqrDistance(from.Position) >= viewer.VRange * viewer.VRange) return;
        item.SetActorVisible(false);
        var flight = new CinematicInfo { Owner = from, TargetPos = item.Pos.vec3, CmtEndFunc = _ => item.SetActorVisible(true) };
        if (CmtMgr.PlayCMT(item.Info.DropCmt, flight, 0) is null) item.SetActorVisible(true);
    }
}
